/*
 * Lays strokes, as SVG, over a photo. Each call of `paint` with a redline writes its strokes anew,
 * but the photo is replaced only when a different redline object comes in.
 */
import type { Redline } from '../../engine/view/Redline';
import { createPhoto } from '../files/loadPicture';
import { pageTexts } from '../strings';
import { SVG } from './decorations';

/** Covers a viewport with the picture that the user is marking up. */
export class RedlineSheet {
  readonly element = document.createElement('div');
  readonly #strokes = document.createElementNS(SVG, 'svg');
  #shown: Redline | null = null;
  #picture: HTMLCanvasElement | null = null;

  constructor() {
    this.element.className = 'redline';
    this.#strokes.ariaHidden = 'true';
    this.element.append(this.#strokes);
  }

  paint(redline: Redline | null): void {
    this.element.hidden = !redline;
    if (redline !== this.#shown) this.#showPicture(redline);
    if (redline) this.#strokes.innerHTML = redline.markup;
  }

  #showPicture(redline: Redline | null): void {
    this.#shown = redline;
    this.#picture?.remove();
    this.#picture = redline && createPhoto(redline.picture.url, pageTexts.pictureToMarkUp);
    if (!redline || !this.#picture) return;
    const { width, height } = redline.picture;
    // Goes in before the strokes, so that they stay later in the element than each new picture.
    this.element.prepend(this.#picture);
    // Strokes are in units of the picture's own width and height, so they scale with the sheet.
    this.#strokes.setAttribute('viewBox', `0 0 ${width} ${height}`);
  }
}
