/** Stands for each character of a masked text. */
const MASK = '\u25CF';

export function maskText(text: string): string {
  return MASK.repeat(text.length);
}

/**
 * The typed text after one edit of a field that shows masks. Between the masks that stay the field holds what was
 * just typed or pasted, ending at the caret; it took the place of as many held characters as are missing.
 */
export function followMaskedEdit(held: string, shown: string, caret: number): string {
  const maskCount = shown.split(MASK).length - 1;
  if (maskCount === 0) return shown;
  if (maskCount === held.length || caret < 0) return fillMasks(held, shown);
  const insertedLength = Math.max(unmaskedLengthBefore(shown, caret), shown.length - held.length);
  const start = Math.max(caret - insertedLength, 0);
  const replacedLength = held.length - (shown.length - insertedLength);
  return held.slice(0, start) + shown.slice(start, caret) + held.slice(start + replacedLength);
}

function unmaskedLengthBefore(shown: string, caret: number): number {
  let start = caret;
  while (start > 0 && shown[start - 1] !== MASK) start--;
  return caret - start;
}

/** The masks stand for the held characters in their order, as they do when none of these went. */
function fillMasks(held: string, shown: string): string {
  let next = 0;
  return shown.replaceAll(MASK, () => held[next++] ?? '');
}
