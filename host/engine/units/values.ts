import { withDecimalPoint, withDecimalSign } from '../../language/formats';
import type { LengthUnit } from '../model/types';
import { RADIANS_PER_DEGREE } from '../view/camera';

/** A unit in which values are shown and typed. */
export interface FieldUnit {
  /** In metres or radians. */
  size: number;
  decimals: number;
  /** The sizes of the parts of "1:2:3", as shares of the unit. */
  parts: number[];
}

/** Degrees, minutes and seconds. */
export const ANGLE_UNIT: FieldUnit = { size: RADIANS_PER_DEGREE, decimals: 2, parts: [1, 1 / 60, 1 / 3600] };

const MILLIMETRE = 0.001;
const SIGNIFICANT_DIGITS = 12;
/** Keeps every number clear of the exponent notation, which cannot be typed. */
const LARGEST_VALUE = 1e12;
const MOST_PARTS = 3;
const NUMBER = /^(\d+\.?\d*|\.\d+)$/;

/** Lengths are shown to the millimetre. After a colon come inches for a length in feet, and otherwise millimetres. */
export function lengthFieldUnit({ symbol, metres }: LengthUnit): FieldUnit {
  const decimals = Math.max(1, Math.round(Math.log10(metres / MILLIMETRE)));
  return { size: metres, decimals, parts: [1, symbol === 'ft' ? 1 / 12 : MILLIMETRE / metres] };
}

/**
 * Drops the last digits, in which equal values can differ after a calculation or a conversion. A whole number keeps all its
 * digits: it may be that of an article.
 */
export function roundDigits(number: number): number {
  return Math.abs(number) < 10 ** SIGNIFICANT_DIGITS ? Number(number.toPrecision(SIGNIFICANT_DIGITS)) : number;
}

export function formatValue(value: number, { size, decimals }: FieldUnit): string {
  // Rounding first keeps a tiny negative value from showing as "-0.000".
  return withDecimalSign(Number(roundDigits(value / size).toFixed(decimals)).toFixed(decimals));
}

/** Returns the metres or radians that a user typed. Throws if the text is not a value. */
export function parseValue(text: string, unit: FieldUnit): number {
  return parsePlainValue(withDecimalPoint(text), unit);
}

/** Reads a value with decimal points, whatever the user's language. The sign of the first part holds for all parts. */
export function parsePlainValue(text: string, { size, parts }: FieldUnit): number {
  const numbers = evaluateParts(text);
  if (numbers.length > parts.length) throw new Error('The value has too many parts');
  const [first, ...smaller] = numbers.map((number, i) => number * parts[i]);
  const rest = smaller.reduce((sum, part) => sum + part, 0);
  return (isNegative(first) ? first - rest : first + rest) * size;
}

/**
 * Works out the arithmetic in each part of what was entered on the keypad, so that "6:3/4" becomes "6:0.75". The keypad
 * has only a point, which is the decimal sign in every language. The parts stay apart, because what they mean depends on
 * the field. Throws if the text is malformed.
 */
export function evaluate(text: string): string {
  const toText = (number: number) => {
    const digits = Math.abs(number).toLocaleString('en-US', {
      useGrouping: false,
      maximumSignificantDigits: SIGNIFICANT_DIGITS,
    });
    return withDecimalSign(isNegative(number) ? `-${digits}` : digits);
  };
  return text === '' ? '' : evaluateParts(text.replaceAll(',', '.')).map(toText).join(':');
}

/** True for -0 too: "-0:6" is minus six inches. */
function isNegative(number: number): boolean {
  return number < 0 || Object.is(number, -0);
}

function evaluateParts(text: string): number[] {
  const numbers = text.split(':').map((part) => (part === '' ? 0 : evaluateSum(part)));
  if (numbers.length > MOST_PARTS) throw new Error('The value has too many parts');
  if (!numbers.every((number) => Math.abs(number) < LARGEST_VALUE)) throw new Error('The value is out of range');
  return numbers;
}

/** Each term keeps the sign before it. */
function evaluateSum(text: string): number {
  const terms = text.split(/(?=[-+])/);
  return terms
    .map((term) => (term.startsWith('-') ? -1 : 1) * evaluateProduct(term.replace(/^[-+]/, '')))
    .reduce((sum, term) => sum + term);
}

function evaluateProduct(text: string): number {
  const [first, ...factors] = text.split(/(?=[*/])/);
  return factors.reduce((product, factor) => {
    const number = toNumber(factor.slice(1));
    return factor.startsWith('*') ? product * number : product / number;
  }, toNumber(first));
}

function toNumber(text: string): number {
  if (!NUMBER.test(text)) throw new Error('The value is malformed');
  return Number(text);
}
