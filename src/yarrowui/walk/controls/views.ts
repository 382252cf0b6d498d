/*
 * Builds an image view of a given size from a resource name; the caller places it and adds it to a
 * parent.
 */
import { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';

export function createImage(resourceName: string, width: number, height: number): ImageView {
  const image = new ImageView();
  image.SetPath(new ResourcePath(resourceName));
  image.SetDimensions(width, height);
  return image;
}
