import { sprintf } from 'sprintf-js';
import { language } from './language';
import { numberTexts } from './strings';

/** Sorts names as the user's language does, and "Pump 2" before "Pump 10". */
export const compareNames = new Intl.Collator(language.locale, { numeric: true }).compare;

const counts = new Intl.NumberFormat(language.locale);

/** Writes a whole number with the separators of the user's language. */
export function formatCount(count: number): string {
  return counts.format(count);
}

const hasDecimalComma = (1.5).toLocaleString(language.locale).includes(',');
const hasGroupsOfTwo = /^1.00.000$/.test((100_000).toLocaleString(language.locale));

/** Writes a number in the user's language: "1.5" with a comma where that is the decimal sign. */
export function withDecimalSign(number: string): string {
  return hasDecimalComma ? number.replace('.', ',') : number;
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
const SEPARATORS = /[\s.,'’]/g;
/**
 * One to three digits, a mark that is not the language's decimal sign, and three digits: thousands, or a fraction. A
 * decimal sign after them tells nothing until digits follow: a pasted text may have the end of its sentence.
 */
const AMBIGUOUS = hasDecimalComma
  ? /(?<![\d.,])((?:^-)?[1-9]\d{0,2})\.(\d{3})(?![\d.]|,\d)/
  : /(?<![\d.,])((?:^-)?[1-9]\d{0,2}),(\d{3})(?![\d,]|\.\d)/;

function withoutGroups(typed: string): string {
  return typed
    .replace(FULL_WIDTH, (letter) => String.fromCharCode(letter.charCodeAt(0) - FULL_WIDTH_OFFSET))
    .replace(MINUS_SIGN, '-')
    .replace(GROUPED, (number) => number.replace(SEPARATORS, ''))
    .replace(GROUPS_OF_TWO, (number) => (hasGroupsOfTwo ? number.replace(SEPARATORS, '') : number))
    .trim();
}

/** Returns what to type instead of a number such as "1.500" in German, or null for a text without such a number. */
export function explainAmbiguity(typed: string): string | null {
  const [, start, end] = AMBIGUOUS.exec(withoutGroups(typed)) ?? [];
  const fraction = withDecimalSign(String(Number(`${start}.${end}`)));
  return start ? sprintf(numberTexts.enterOneOfTwo, start + end, fraction) : null;
}

/**
 * Returns what a user typed with a point as the decimal sign, and in letters of normal width. A number that can mean two
 * things gets a comma, so that nothing reads it.
 */
export function withDecimalPoint(typed: string): string {
  const plain = withoutGroups(typed);
  return plain.replace(/[.,]/g, AMBIGUOUS.test(plain) ? ',' : '.');
}
