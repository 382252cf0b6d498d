/** SQLite ignores the case of English letters only. */
export function casesOf(character: string): string[] {
  return [...new Set([character, lowerCaseOf(character), upperCaseOf(character)])];
}

/** Returns the same text for all that a search takes as equal. */
export function foldCase(text: string): string {
  return Array.from(text, (character) => lowerCaseOf(upperCaseOf(character))).join('');
}

function lowerCaseOf(character: string): string {
  return orSame(character, character.toLowerCase());
}

function upperCaseOf(character: string): string {
  return orSame(character, character.toUpperCase());
}

/** The other case of a few letters, such as "ß", is longer. Such letters stay as they are. */
function orSame(character: string, otherCase: string): string {
  return otherCase.length === character.length ? otherCase : character;
}
