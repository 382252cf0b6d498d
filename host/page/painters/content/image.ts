import type { Picture } from '../../../platform/Picture';
import { type ImageStretch, PortableUiImageView } from '../../../views/media/PortableUiImageView';
import { painter } from '../painter';

const SIZES: Record<ImageStretch, string> = { stretch: '100% 100%', fill: 'cover', fit: 'contain' };

/** A picture as the background or the mask of an element. */
export function placed(picture: Picture, stretch: ImageStretch = 'fit'): string {
  return `url(${JSON.stringify(picture.url)}) center / ${SIZES[stretch]} no-repeat`;
}

export default painter(PortableUiImageView, {
  create: () => document.createElement('div'),
  paint(view, element) {
    element.style.background = view.picture ? placed(view.picture, view.stretch) : '';
  },
});
