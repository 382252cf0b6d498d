/*
 * Shows a picture that has an address as the CSS background of the element, and a picture's pixels
 * as a canvas inside it. The background text comes from placed, which icons and buttons use too;
 * there, pixels without an address are turned into a data URL.
 */
import type { Picture } from '../../../platform/Picture';
import { type ImageStretch, PortableUiImageView } from '../../../views/media/PortableUiImageView';
import { drawLayers } from '../../files/loadPicture';
import { painter } from '../painter';

const SIZES: Record<ImageStretch, string> = { stretch: '100% 100%', fill: 'cover', fit: 'contain' };
const OBJECT_FITS: Record<ImageStretch, string> = { stretch: 'fill', fill: 'cover', fit: 'contain' };

/**
 * The canvas from which each element's copy was drawn. It is compared by identity, so repainting
 * with the same canvas draws no new copy.
 */
const shownPixels = new WeakMap<Element, HTMLCanvasElement>();

/** A picture as the background or the mask of an element. */
export function placed({ url, pixels }: Picture, stretch: ImageStretch = 'fit'): string {
  // JSON.stringify quotes and escapes the address, so a bracket or quote in it can't end the url()
  // early.
  return `url(${JSON.stringify(url || pixels?.toDataURL())}) center / ${SIZES[stretch]} no-repeat`;
}

export default painter(PortableUiImageView, {
  create: () => document.createElement('div'),
  paint({ picture, stretch }, element) {
    element.style.background = picture?.url ? placed(picture, stretch) : '';
    showPixels(element, picture?.pixels, stretch);
  },
});

/** Several views can show the same photo, so each has a copy. */
function showPixels(element: HTMLElement, pixels: HTMLCanvasElement | undefined, stretch: ImageStretch): void {
  if (shownPixels.get(element) !== pixels) {
    element.replaceChildren(...(pixels ? [drawLayers([pixels])] : []));
    if (pixels) shownPixels.set(element, pixels);
    else shownPixels.delete(element);
  }
  // The stretch can change while the pixels stay the same, so the style is set at each paint.
  const copy = element.firstElementChild as HTMLElement | null;
  if (copy) copy.style.cssText = `display:block;width:100%;height:100%;object-fit:${OBJECT_FITS[stretch]}`;
}
