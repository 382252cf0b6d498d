import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import type { View } from '../../../pyxclientfx/views/View';

export function createImage(resourceName: string, width: number, height: number): ImageView {
  const image = new ImageView();
  image.SetPath(new ResourcePath(resourceName));
  image.SetDimensions(width, height);
  return image;
}

/** Sets the views' own visibility, whatever that of their ancestors is. */
export function setShown(isShown: boolean, ...views: (View | undefined)[]): void {
  for (const view of views) {
    if (isShown) view?.Show();
    else view?.Hide();
  }
}
