// Nobody sees the blanks at the ends of a text, nor whether a line may break at a blank. Texts that differ only in these
// count as the same.

/** Two of them are narrower or wider than others, as between the digits and the unit of a French number. */
export const UNBREAKABLE_BLANKS = '\u00a0\u2007\u202f';
export const BLANKS = ` \t\r\n\u3000${UNBREAKABLE_BLANKS}`;

const AT_ENDS = new RegExp(`^[${BLANKS}]+|[${BLANKS}]+$`, 'g');
const UNBREAKABLE = new RegExp(`[${UNBREAKABLE_BLANKS}]`, 'g');

/** Returns a text as everybody reads it. */
export function withPlainBlanks(text: string): string {
  return text.replace(AT_ENDS, '').replace(UNBREAKABLE, ' ');
}
