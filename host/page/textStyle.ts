import type { TextStyle } from '../views/Face';

const FAMILY = 'Roboto, "Segoe UI", "Helvetica Neue", Arial, "Liberation Sans", sans-serif';

/** The CSS font of a text. Measured and painted texts both take it from here, so that they agree. */
export function fontOf({ size, isBold, isItalic, family = FAMILY }: TextStyle): string {
  return `${isItalic ? 'italic ' : ''}${isBold ? 'bold ' : ''}${size}px/1.2 ${family}`;
}

/** How texts break into lines, measured or painted. */
export const LINE_BREAKS = 'white-space:pre-wrap;overflow-wrap:anywhere;';
