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
 * A number with its thousands apart, if that is beyond doubt, as in "1 234", "1'234", "1,234,567" and "1.234,5": "1,234"
 * could have a decimal sign, and `5'100"` is a slip in feet and inches.
 */
const GROUPED =
  /^\s*[+-]?[1-9]\d{0,2}(?:(?:\s\d{3})+|(?:['’]\d{3})+(?!['’"”″])|([.,])\d{3}(?:(?:\1\d{3})+|(?=(?!\1)[.,]\d)))(?!\d)/;
/** As in India: "1,50,000" is 150000. */
const GROUPS_OF_TWO = /^\s*[+-]?\d{1,2}(?:,\d{2})+,\d{3}(?!\d)/;
/** Whoever types this elsewhere keeps it, too, until they have finished: without a comma, it would be another number. */
const GROUP_OF_TWO_BEGUN = /^[+-]?\d{1,2}(?:,\d{2})+(?:\d|,\d{0,2})$/;
/** The beginning of a number with its thousands apart, but also "1.5". */
const GROUP_BEGUN = /^[+-]?\d{1,3}(?:[\s.,'’]\d{3})*[\s.,'’]\d{0,2}$/;
const SEPARATORS = /[\s.,'’]/g;
/**
 * One to three digits, a mark that is not the language's decimal sign, and three digits: thousands, or a fraction. A
 * decimal sign after them tells nothing until digits follow: a pasted text may have the end of its sentence.
 */
const AMBIGUOUS = {
  inCommaLanguages: /(?<![\d.,])((?:^-)?[1-9]\d{0,2})\.(\d{3})(?![\d.]|,\d)/,
  inPointLanguages: /(?<![\d.,])((?:^-)?[1-9]\d{0,2}),(\d{3})(?![\d,]|\.\d)/,
};

export function withNormalWidth(typed: string): string {
  return typed.replace(FULL_WIDTH, (letter) => String.fromCharCode(letter.charCodeAt(0) - FULL_WIDTH_OFFSET));
}

function withoutGroups(typed: string): string {
  return withNormalWidth(typed)
    .replace(MINUS_SIGN, '-')
    .replace(GROUPED, (number) => number.replace(SEPARATORS, ''))
    .replace(GROUPS_OF_TWO, (number) => (hasGroupsOfTwo() ? number.replace(SEPARATORS, '') : number))
    .trim();
}

/**
 * Returns what a user may have meant by a number such as "1.500" in German or "1,500" in English, each as they would
 * type it beyond doubt: "1500" and "1,5". Returns null for a text without such a number.
 */
export function findMeanings(typed: string): [whole: string, fraction: string] | null {
  const pattern = hasDecimalComma() ? AMBIGUOUS.inCommaLanguages : AMBIGUOUS.inPointLanguages;
  const [, start, end] = pattern.exec(withoutGroups(typed)) ?? [];
  return start ? [start + end, withDecimalSign(String(Number(`${start}.${end}`)))] : null;
}

/**
 * Whether a text that is not a clear number can become one while the user types on: "1,234" and "1 5" begin "1,234.5" and
 * "1 500".
 */
export function isUnfinishedNumber(typed: string): boolean {
  const text = withNormalWidth(typed).trim();
  const isBegun = () => GROUP_BEGUN.test(text) || GROUP_OF_TWO_BEGUN.test(text);
  return findMeanings(typed) !== null || (isBegun() && Number.isNaN(Number(withDecimalPoint(typed))));
}

/**
 * Rewrites a typed number with a decimal point, without separators, and in letters of normal width. Other text may follow
 * it. A number that can mean two things gets a comma, so that nothing reads it.
 */
export function withDecimalPoint(typed: string): string {
  const isClear = findMeanings(typed) === null;
  return withoutGroups(typed).replace(/[.,]/g, isClear ? '.' : ',');
}

/** Reads the number at the start of what a user typed, or NaN. Where nothing may follow it, use `readTypedNumber`. */
export function parseDecimal(text: string): number {
  return findMeanings(text) ? Number.NaN : Number.parseFloat(withDecimalPoint(text));
}

function hasDecimalComma(): boolean {
  return (1.5).toLocaleString(localeTag()).includes(',');
}

function hasGroupsOfTwo(): boolean {
  return /^1.00.000$/.test((100_000).toLocaleString(localeTag()));
}
