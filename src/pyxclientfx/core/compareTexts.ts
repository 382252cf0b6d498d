/** Compares texts by their character codes, so that every host and every language sorts alike. */
export function compareTexts(a: string, b: string): number {
  return Number(a > b) - Number(a < b);
}
