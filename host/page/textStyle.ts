import type { TextStyle } from '../views/Face';

const FAMILY = 'Roboto, "Segoe UI", "Helvetica Neue", Arial, "Liberation Sans", sans-serif';

/** The CSS font of a text. Measured and painted texts both take it from here, so that they agree. */
export function fontOf({ size, isBold, isItalic, family = FAMILY }: TextStyle): string {
  return `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size}px/1.2 ${family}`;
}

/** How texts break into lines, measured or painted. */
export const LINE_BREAKS = 'white-space:pre-wrap;overflow-wrap:anywhere;';

/** The start of a word that begins with a hyphen. */
const HYPHENATED_START = /((?<=^|\s)-\p{L})/u;

/** Shows a text in an element. By itself, the browser would leave the first hyphen of "-Class-" at the end of a line. */
export function fillText(element: Element, text: string): void {
  const parts = text.split(HYPHENATED_START);
  element.replaceChildren(...parts.map((part, index) => (index % 2 === 1 ? createUnbroken(part) : part)));
}

function createUnbroken(text: string): Element {
  const span = document.createElement('span');
  span.style.whiteSpace = 'nowrap';
  span.textContent = text;
  return span;
}
