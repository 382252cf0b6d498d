import { isUnfinishedNumber, withDecimalPoint } from '../../../pyxclientfx/core/locale';
import { readTypedLength } from '../../../pyxclientfx/core/typed/readTypedLength';
import { RuleUiHelper } from '../RuleUiHelper';
import type { PrimitiveValue } from '../values';

export interface ValueType {
  propertyType?: string;
  /** The unit of a number. */
  unit?: string;
}

const NUMERIC = /^(int|double)$/i;
/** Almost any text may still become a value of these types. */
const FREELY_TYPED = /^(dateTime|point[23]d)$/i;
/**
 * The start of a number that is still being typed, such as "-", "2," or "1e". "2.10.1" is none, but without its second
 * point it would be another number, so it stays until the user has finished.
 */
const UNFINISHED_NUMBER = /^\s*[+-]?(\d*([.,]\d+)*[.,]?|(\d+[.,]?\d*|[.,]\d+)e[+-]?)$/i;
/** With one of these at its end, the start of a length is a length: "20 ft 6" and "1/". */
const ENDS_OF_LENGTHS = ['', 'in', '"', '/2"', '2"'];
/** They can become a unit. */
const LAST_LETTERS = /\p{L}+$/u;
const SIGNIFICANT_DIGITS = 12;

/** Returns null for a text that is not a value of the type. A length may have any unit, and is returned in its own. */
export function readTypedValue(text: string, { propertyType = '', unit = '' }: ValueType): PrimitiveValue | null {
  // Blanks would convert to 0.
  if (text === '' || (NUMERIC.test(propertyType) && !text.trim())) return null;
  const value = RuleUiHelper.StringToPrimitiveType(text, propertyType) ?? null;
  if (!NUMERIC.test(propertyType) || !Number.isNaN(value)) return value;
  const length = readLengthIn(unit, text);
  return Number.isNaN(length) ? null : length;
}

/** Returns the length that a user typed, in any unit, as a number of this one. NaN if either is no length. */
function readLengthIn(unit: string, text: string): number {
  return Number((readTypedLength(text, unit) / metresOf(unit)).toPrecision(SIGNIFICANT_DIGITS));
}

/** Whether the user may be about to type a value of the type. */
export function isUnfinishedValue(text: string, { propertyType = '', unit = '' }: ValueType): boolean {
  if (text === '' || FREELY_TYPED.test(propertyType)) return true;
  if (!NUMERIC.test(propertyType)) return false;
  if (isUnfinishedNumber(text) || UNFINISHED_NUMBER.test(withDecimalPoint(text))) return true;
  const isLength = (typed: string) => !Number.isNaN(readTypedLength(typed, unit));
  return !Number.isNaN(metresOf(unit)) && ENDS_OF_LENGTHS.some((end) => isLength(text.replace(LAST_LETTERS, '') + end));
}

/** Returns NaN for a unit of any other kind. */
function metresOf(unit: string): number {
  return readTypedLength('1', unit);
}
