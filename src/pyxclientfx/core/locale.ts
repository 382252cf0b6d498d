import { host } from './hostFunctions';

/** The host's tag that was read last, and what `localeTag` made of it. */
let known: { tag?: string; locale?: string } = {};

/**
 * The language by whose rules texts are sorted and numbers written, or undefined for the device's. Some systems write it
 * as "de_AT" or "de_AT.UTF-8", which the script engine would refuse with an exception.
 */
export function localeTag(): string | undefined {
  const tag = host.__PYXCLIENTFXJS_LOCALE;
  if (tag !== known.tag) known = { tag, locale: toLocale(tag) };
  return known.locale;
}

function toLocale(tag: unknown): string | undefined {
  if (typeof tag !== 'string') return undefined;
  const locale = tag.replace(/[.@].*/, '').replace(/_/g, '-');
  try {
    'a'.localeCompare('b', locale);
    return locale || undefined;
  } catch {
    return undefined;
  }
}

/** Whether the user's language is English, in which some formats and orders are fixed. */
export function isEnglish(): boolean {
  return /^en\b/.test(localeTag() ?? 'en');
}

/** Writes a number in the user's language: "1.5" with a comma where that is the decimal sign. */
export function withDecimalSign(number: string): string {
  return hasDecimalComma() ? number.replace('.', ',') : number;
}

/** Input methods for Chinese and Japanese can write "12.5" in letters of full width, which follow in the same order. */
const FULL_WIDTH = /[\uff01-\uff5e]/g;
const FULL_WIDTH_OFFSET = 0xfee0;
const MINUS_SIGN = /\u2212/g;
/**
 * A number with its thousands apart, if that is beyond doubt, as in "1.234,5", "1,234,567" and "1 234": "1,234" could have
 * a decimal sign.
 */
const GROUPED = /^\s*[+-]?\d{1,3}(?:(?:\s\d{3})+|([.,])\d{3}(?:(?:\1\d{3})+|(?=(?!\1)[.,])))(?!\d)/;
const SEPARATORS = /[\s.,]/g;
const ONLY_COMMA = /^([^,]*),(?=[^,]*$)/;
/** In a language with a decimal point, "1,500" is a whole number with a separator, and "1,5" cannot be one. */
const NO_SEPARATOR = /(\d),(?=(?:\d{1,2}|\d{4,})(?:\D|$))/;

export function withNormalWidth(typed: string): string {
  return typed.replace(FULL_WIDTH, (letter) => String.fromCharCode(letter.charCodeAt(0) - FULL_WIDTH_OFFSET));
}

/**
 * Rewrites a number of the user's language with a decimal point, without separators, and in letters of normal width.
 * Other text may follow it.
 */
export function normalizeNumber(text: string): string {
  const plain = withNormalWidth(text)
    .replace(MINUS_SIGN, '-')
    .replace(GROUPED, (number) => number.replace(SEPARATORS, ''));
  return hasDecimalComma() ? plain.replace(ONLY_COMMA, '$1.') : plain;
}

/** Normalizes a number that the user has finished. A comma can then be the decimal sign in English too. */
export function withDecimalPoint(typed: string): string {
  return normalizeNumber(typed).replace(NO_SEPARATOR, '$1.');
}

/** Reads the number at the start of what a user typed, or NaN. Where nothing may follow it, use `readTypedNumber`. */
export function parseDecimal(text: string): number {
  return Number.parseFloat(withDecimalPoint(text));
}

function hasDecimalComma(): boolean {
  return (1.5).toLocaleString(localeTag()).includes(',');
}
