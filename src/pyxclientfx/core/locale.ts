import { host } from './hostFunctions';

/** The language by whose rules texts are sorted and numbers written, or undefined for the device's. */
export function localeTag(): string | undefined {
  return host.__PYXCLIENTFXJS_LOCALE;
}

/** Whether the user's language is English, in which some formats and orders are fixed. */
export function isEnglish(): boolean {
  return /^en\b/.test(localeTag() ?? 'en');
}

/** Writes a number in the user's language: "1.5" with a comma where that is the decimal sign. */
export function withDecimalSign(number: string): string {
  return hasDecimalComma() ? number.replace('.', ',') : number;
}

/** Reads the number at the start of what a user typed, or NaN. Digits may have full width, as in Japanese. */
export function parseDecimal(text: string): number {
  const plain = text.normalize('NFKC');
  return Number.parseFloat(hasDecimalComma() ? plain.replace(',', '.') : plain);
}

function hasDecimalComma(): boolean {
  return (1.5).toLocaleString(localeTag()).includes(',');
}
