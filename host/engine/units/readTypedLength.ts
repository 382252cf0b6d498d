import { explainAmbiguity, withDecimalPoint } from '../../language/formats';
import type { LengthUnit } from '../model/types';
import { readLengthPower } from './lengthUnits';
import { lengthTexts } from './strings';
import { lengthFieldUnit, parsePlainValue } from './values';

const SYMBOLS = new Map(
  Object.entries({
    ...{ millimetre: 'mm', centimetre: 'cm', decimetre: 'dm', metre: 'm', kilometre: 'km' },
    ...{ inch: 'in', foot: 'ft', feet: 'ft', yard: 'yd' },
  }),
);
const NUMBER_AND_UNIT = /^([+-]?(?:\d+\.?\d*|\.\d+))(?:e([+-]?\d+))?\s*([^,]*)$/i;
const SUM_AND_UNIT = /^(.*\d\S*?)\s*([a-zа-я]*)$/i;
/** Such as `20' 6"`, `20'-6 1/2"` or `6"`. */
const FEET_AND_INCHES = /^(?=.*\d.*['"])([+-]?)(?:([\d.]+)')?[\s-]*(?:([\d.]+)(?:[\s-]+|(?="|$)))?(?:(\d+)\/(\d+))?"?$/;
const INCHES_PER_FOOT = 12;

/** A number with its unit, as it was typed. */
export interface Quantity {
  number: number;
  /** The worth of the last digit that was typed. */
  step: number;
  /** Empty if none was typed. */
  unit: string;
  /** Whether it was typed as in `20' 6"`. The number is in inches then. */
  isFeetAndInches?: boolean;
}

/**
 * Returns the metres that a user typed, or NaN if the text is no length. It has the decimal sign of their language or a
 * point, and any unit of length, also as "inches", and feet with inches. A number alone is in the given unit. The scripts'
 * function of this name accepts the same texts.
 */
export function readTypedLength(text: string, unit: LengthUnit): number {
  return metresOf(readQuantity(text), unit);
}

/**
 * Like `readTypedLength`, but also takes what can be typed into the fields of the virtual mouse: calculations, and "6:3"
 * for 6 feet 3 inches.
 */
export function readLengthOrSum(text: string, unit: LengthUnit): number {
  const length = readTypedLength(text, unit);
  const [, sum, symbol] = SUM_AND_UNIT.exec(withMarks(withDecimalPoint(text))) ?? [];
  if (!Number.isNaN(length) || !sum) return length;
  const typedUnit = { symbol: symbol.toLowerCase() || unit.symbol, metres: readTypedLength(`1${symbol}`, unit) };
  try {
    return parsePlainValue(sum, lengthFieldUnit(typedUnit));
  } catch {
    return Number.NaN;
  }
}

/** Returns what to tell the user about a text that is no length. */
export function explainRefusal(text: string): string {
  return explainAmbiguity(text) ?? lengthTexts.needsLength;
}

/** Returns NaN if the quantity is no length. */
export function metresOf(typed: Quantity | null, unit: LengthUnit): number {
  if (!typed) return Number.NaN;
  if (!typed.unit) return typed.number * unit.metres;
  const length = readLengthPower(typed.unit.toLowerCase());
  return length?.power === 1 ? typed.number * length.metres : Number.NaN;
}

/** Returns null for a text that does not begin with a clear number. Feet and inches are returned as inches. */
export function readQuantity(text: string): Quantity | null {
  return readPlainQuantity(withDecimalPoint(text));
}

/** Reads a quantity with a decimal point, whatever the user's language. */
export function readPlainQuantity(plain: string): Quantity | null {
  const text = withMarks(plain);
  return readFeetAndInches(text) ?? readDecimal(text);
}

/** Keyboards of phones type curved marks, and some users write "20 ft 6 in", "20 feet 6 inches" or "6 1/2 in". */
function withMarks(text: string): string {
  return text
    .replace(/[a-z]+/gi, symbolOf)
    .replace(/^([^a-z]+?)\s*ft([^a-z]*\d[^a-z]*?)\s*in$/i, `$1'$2"`)
    .replace(/^([^a-z]*\/\d+)\s*in$/i, '$1"')
    .replace(/[’′]/g, "'")
    .replace(/[”″]|''/g, '"');
}

/** Returns the symbol of a unit whose name is written out. Other words are returned unchanged. */
function symbolOf(word: string): string {
  const name = word.toLowerCase().replace('meter', 'metre');
  return SYMBOLS.get(name.replace(/(?<=inch)es$|s$/, '')) ?? word;
}

function readFeetAndInches(text: string): Quantity | null {
  const [, sign, feet = 0, inches = 0, part = 0, whole = 1] = FEET_AND_INCHES.exec(text) ?? [];
  const size = Number(feet) * INCHES_PER_FOOT + Number(inches) + Number(part) / Number(whole);
  // A foot has no more inches: these are the digits of a group, as in "1'23" for "1'234".
  const isGrouped = Number(feet) > 0 && Number(inches) >= INCHES_PER_FOOT;
  if (sign === undefined || isGrouped || !Number.isFinite(size)) return null;
  return { number: sign === '-' ? -size : size, step: stepOf(String(inches)), unit: 'in', isFeetAndInches: true };
}

function readDecimal(text: string): Quantity | null {
  const [, digits, exponent = '0', unit] = NUMBER_AND_UNIT.exec(text) ?? [];
  const number = Number(`${digits}e${exponent}`);
  return Number.isFinite(number) ? { number, step: stepOf(digits) * 10 ** Number(exponent), unit } : null;
}

function stepOf(digits: string): number {
  return 10 ** -(digits.split('.')[1]?.length ?? 0);
}
