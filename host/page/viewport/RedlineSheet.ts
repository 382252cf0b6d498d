import type { Redline } from '../../engine/view/Redline';
import { pageTexts } from '../strings';
import { SVG } from './decorations';

/** Covers a viewport with the picture that the user is marking up. */
export class RedlineSheet {
  readonly element = document.createElement('div');
  readonly #picture = document.createElement('img');
  readonly #strokes = document.createElementNS(SVG, 'svg');
  #shown: Redline | null = null;

  constructor() {
    this.element.className = 'redline';
    this.#picture.alt = pageTexts.pictureToMarkUp;
    this.#picture.draggable = false;
    this.#strokes.ariaHidden = 'true';
    this.element.append(this.#picture, this.#strokes);
  }

  paint(redline: Redline | null): void {
    this.element.hidden = !redline;
    if (redline !== this.#shown) this.#showPicture(redline);
    if (redline) this.#strokes.innerHTML = redline.markup;
  }

  #showPicture(redline: Redline | null): void {
    this.#shown = redline;
    this.#picture.removeAttribute('src');
    if (!redline) return;
    const { url, width, height } = redline.picture;
    this.#picture.src = url;
    this.#strokes.setAttribute('viewBox', `0 0 ${width} ${height}`);
  }
}
