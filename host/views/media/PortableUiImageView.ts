import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { ImageViewMethods } from '../../../src/pyxclientfx/images/ImageView';
import type { Picture } from '../../platform/Picture';
import { PortableUiFile } from './PortableUiFile';

/** How a picture fills a view with another aspect ratio: stretched, cropped, or fitted with margins. */
export type ImageStretch = 'stretch' | 'fill' | 'fit';

/** A picture in its own colours. */
export class PortableUiImageView extends PortableUiFile implements NativeViewOf<ImageViewMethods> {
  stretch: ImageStretch = 'fit';

  View_GetBitmap(): Picture | null {
    return this.picture;
  }

  View_SetBitmap(picture: Picture | null): void {
    this.show(picture);
  }

  setImageBitmap(picture: Picture | null): void {
    this.show(picture);
  }

  View_CancelPendingTask(): void {
    this.cancelLoad();
  }

  View_StretchImage(): void {
    this.#setStretch('stretch');
  }

  View_FillImage(): void {
    this.#setStretch('fill');
  }

  View_FitImage(): void {
    this.#setStretch('fit');
  }

  #setStretch(stretch: ImageStretch): void {
    this.stretch = stretch;
    this.looksChanged();
  }
}
