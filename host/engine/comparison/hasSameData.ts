import type { Summary, SummaryValue } from './readElementData';
import type { SchemaChange } from './readSchemaChange';

/** Numbers within a text, so that splitting by it puts them at the odd places. */
const NUMBERS = /(-?\d+(?:\.\d+)?(?:e[+-]?\d+)?)/i;
/** With more digits than anybody types. */
const CALCULATED = /\.\d{7}/;
/** Many programs write so many digits, or so many decimals, and leave out zeros at the end. */
const USUAL_DIGITS = 6;
/** The share of a number by which it may change when it is converted to another unit. */
const CONVERSION = 1e-14;
/** The share of a number by which single precision may change it. */
const SINGLE = 2 ** -24;

/** Compares the summaries of two elements as `readElementData` writes them. */
export function hasSameData(first: string, second: string, schemaChange: SchemaChange | null): boolean {
  if (first === second) return true;
  const [a, b]: Summary[] = [JSON.parse(first), JSON.parse(second)];
  const [aColors, bColors] = [a[3], b[3]];
  const [aValues, bValues] = schemaChange?.withoutNewAttributes(a[4], b[4]) ?? [a[4], b[4]];
  const isSameClass = (a[1] === b[1] && a[2] === b[2]) || schemaChange?.isSameClass(a[1], b[1]);
  // A nameless element is called after its category.
  const isSameLabel = a[0] === b[0] || (a[0] === a[2] && b[0] === b[2]);
  return (
    Boolean(isSameClass && isSameLabel) &&
    aColors.length === bColors.length &&
    aColors.every((color, i) => isSameColor(color, bColors[i])) &&
    aValues.length === bValues.length &&
    aValues.every((value, i) => isSameValue(value, bValues[i]))
  );
}

function isSameValue([key, a, aUnit = 1]: SummaryValue, [otherKey, b, bUnit = 1]: SummaryValue): boolean {
  if (key !== otherKey) return false;
  if (a === b && aUnit === bUnit) return true;
  const areNumbers = typeof a === 'number' || aUnit !== bUnit;
  // A property with several numbers has them in one text.
  const [aParts, bParts] = [a, b].map((value) => String(value).split(NUMBERS));
  return (
    aParts.length === bParts.length &&
    aParts.every((part, i) => {
      const other = bParts[i];
      const isNumber = i % 2 === 1 && (areNumbers || CALCULATED.test(part) || CALCULATED.test(other));
      return isNumber ? isSameNumber(Number(part), Number(other), aUnit, bUnit) : part === other;
    })
  );
}

/**
 * Whether two numbers, as their files have them, are one that another program has written in another unit, with fewer
 * digits or in single precision. Whole numbers are often article numbers, so each of their digits counts.
 */
function isSameNumber(a: number, b: number, aUnit: number, bUnit: number): boolean {
  const difference = Math.abs(a * aUnit - b * bUnit);
  if (difference <= (aUnit === bUnit ? 0 : CONVERSION * Math.abs(a * aUnit))) return true;
  if (Number.isInteger(a) && Number.isInteger(b)) return false;
  const [aDigits, bDigits] = [countDigits(a), countDigits(b)];
  const isRounded = (long: Digits, { kept }: Digits, unit: number) => {
    // Numbers with so many digits are calculated. A program with single precision rounds them before it writes them.
    const single = long.all > 12 ? SINGLE * Math.abs(a * aUnit) : 0;
    // A little more than half of the last digit, because half of it may be rounded either way.
    return (long.decimals >= USUAL_DIGITS || long.all > 10) && difference <= 0.51 * 10 ** -kept * unit + single;
  };
  return isRounded(aDigits, bDigits, bUnit) || isRounded(bDigits, aDigits, aUnit);
}

interface Digits {
  all: number;
  /** Below 0 if a whole number ends with zeros. */
  decimals: number;
  /** The decimals to which the number may have been rounded, with zeros that its program has left out. */
  kept: number;
}

function countDigits(number: number): Digits {
  const [mantissa, exponent] = number.toExponential().split('e');
  const { length } = mantissa.split('.')[1] ?? '';
  const all = number === 0 ? 0 : length + 1;
  const decimals = length - Number(exponent);
  return { all, decimals, kept: decimals + Math.max(0, USUAL_DIGITS - Math.max(all, decimals)) };
}

/** A share of colour may be rounded to either side. */
function isSameColor(a: number, b: number): boolean {
  return [0, 8, 16, 24].every((shift) => Math.abs(((a >>> shift) & 0xff) - ((b >>> shift) & 0xff)) <= 1);
}
