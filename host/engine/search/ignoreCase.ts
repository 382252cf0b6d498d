import { UNBREAKABLE_BLANKS } from '../properties/blanks';

const LAST_LETTER = 0x1ffff;

/** All forms of the letters that have several, by the one that stands for them. They are listed at the first use. */
let formsByLetter: Map<string, string[]> | undefined;

/** SQLite ignores the case of English letters only. */
export function casesOf(character: string): string[] {
  formsByLetter ??= listForms();
  return formsByLetter.get(foldLetter(character)) ?? [character];
}

/** Returns the same text for all that a search takes as equal. */
export function foldCase(text: string): string {
  return Array.from(text, foldLetter).join('');
}

function listForms(): Map<string, string[]> {
  const forms = new Map<string, string[]>();
  for (let code = 0; code <= LAST_LETTER; code++) {
    const letter = String.fromCodePoint(code);
    const folded = foldLetter(letter);
    if (folded !== letter) forms.set(folded, [...(forms.get(folded) ?? [folded]), letter]);
  }
  return forms;
}

/** The capitals of a few letters, such as "ß", are longer. These letters stay as they are. */
function foldLetter(letter: string): string {
  if (UNBREAKABLE_BLANKS.includes(letter)) return ' ';
  const capital = letter.toUpperCase();
  // The Turkish "İ" becomes an "i" with a second dot, which doesn't count.
  const [folded] = (capital.length === letter.length ? capital : letter).toLowerCase();
  return folded;
}
