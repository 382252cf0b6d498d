/** Shown instead of each character of a masked text. */
const MASK = '\u25CF';

export function maskText(text: string): string {
  return MASK.repeat(text.length);
}

/**
 * Returns the real text after one edit of a masked field. The field shows mask characters for the unchanged text, and
 * the newly typed or pasted text just before the caret. The new text replaced one character of `held` for each mask
 * character that is missing.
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

/** For a field that reports no caret: it stands after the new text, or at the end if the edit was a deletion. */
export function guessCaret(shown: string): number {
  let caret = shown.length;
  while (caret > 0 && shown[caret - 1] === MASK) caret--;
  return caret || shown.length;
}

// For a field that reports no caret, each mask is followed by an invisible mark, which tells the masks apart.

const MARKS = Array.from({ length: 14 }, (_, i) => String.fromCharCode(0xfe00 + i));
const ANY_MARK = `${MARKS[0]}-${MARKS.at(-1)}`;
const STRAY_MARKS = new RegExp(`[${ANY_MARK}]`, 'g');
/** With the text that was entered between the two, because a caret may stand there. */
const MASK_WITH_MARK = new RegExp(`${MASK}([^${MASK}${ANY_MARK}]*)([${ANY_MARK}]?)`, 'g');

export function maskWithMarks(text: string): string {
  return Array.from({ length: text.length }, (_, i) => MASK + MARKS[i % MARKS.length]).join('');
}

/** Whether a field has dropped the marks and kept the masks. */
export function hasLostMarks(shown: string): boolean {
  return shown.includes(MASK) && !MARKS.some((mark) => shown.includes(mark));
}

/** Returns the real text after any edit, however many masks it has removed in one place (fewer than there are marks). */
export function followMarkedEdit(held: string, shown: string): string {
  let next = 0;
  const text = shown.replace(MASK_WITH_MARK, (_, entered: string, mark: string) => {
    const split = entered && (held[next] ?? '') + entered;
    // Some fields delete the mark first.
    if (!mark) return split;
    while (MARKS[next % MARKS.length] !== mark) next++;
    const kept = held[next++] ?? '';
    return split || kept;
  });
  return text.replace(STRAY_MARKS, '');
}

function unmaskedLengthBefore(shown: string, caret: number): number {
  let start = caret;
  while (start > 0 && shown[start - 1] !== MASK) start--;
  return caret - start;
}

/** Replaces the mask characters with the characters of `held`, in order. This is exact if none was deleted. */
function fillMasks(held: string, shown: string): string {
  let next = 0;
  return shown.replaceAll(MASK, () => held[next++] ?? '');
}
