import type { Size, TextStyle } from '../views/Face';
import { fillText, fontOf, LINE_BREAKS } from './textStyle';

/** Measures texts as the page shows them: single lines on a canvas, wrapping texts in an element of the page. */
export class TextMeasurer {
  readonly #canvas = document.createElement('canvas').getContext('2d')!;
  readonly #paragraph = document.createElement('div');

  constructor() {
    this.#paragraph.className = 'measure';
    document.body.append(this.#paragraph);
  }

  measure(text: string, style: TextStyle, maxWidth = Number.POSITIVE_INFINITY): Size {
    const font = fontOf(style);
    if (!text.includes('\n')) {
      this.#canvas.font = font;
      const { width } = this.#canvas.measureText(text);
      if (width <= maxWidth) return { width, height: style.size * 1.2 };
    }
    return this.#measureLines(text, font, maxWidth);
  }

  #measureLines(text: string, font: string, maxWidth: number): Size {
    const limit = Number.isFinite(maxWidth) ? `max-width:${Math.max(0, maxWidth)}px;` : '';
    this.#paragraph.style.cssText = `font:${font};${LINE_BREAKS}${limit}`;
    // The browser gives a trailing empty line no height.
    fillText(this.#paragraph, text.endsWith('\n') ? `${text} ` : text);
    const { width, height } = this.#paragraph.getBoundingClientRect();
    return { width, height };
  }
}
