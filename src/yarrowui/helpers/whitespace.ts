/**
 * Tests for whitespace: an empty or longer string is not a whitespace character, while an empty
 * text counts as blank.
 */
export function CharacterIsWhitespace(character: string): boolean {
  return /^\s$/.test(character);
}

export function StringIsEmptyOrAllWhitespace(text: string): boolean {
  return text.trim() === '';
}
