import type { Summary } from './readElementData';
import type { SchemaChange } from './readSchemaChange';

const DIGITS = 8;
/** Sums that should be 0 often miss it by this much. */
const NOTHING = 1e-12;
/** Numbers within a text, so that splitting by it puts them at the odd places. */
const NUMBERS = /(-?\d+(?:\.\d+)?(?:e[+-]?\d+)?)/i;
/** With more digits than anybody types. */
const CALCULATED = /\.\d{7}/;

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
    aValues.every(([key, value], i) => key === bValues[i][0] && isSameValue(value, bValues[i][1]))
  );
}

function isSameValue(a: string | number, b: string | number): boolean {
  if (a === b) return true;
  if (typeof a === 'number' && typeof b === 'number') return isSameNumber(a, b);
  const [aParts, bParts] = [a, b].map((text) => String(text).split(NUMBERS));
  return (
    aParts.length === bParts.length &&
    aParts.every((part, i) => {
      const other = bParts[i];
      const isNumber = i % 2 === 1 && (CALCULATED.test(part) || CALCULATED.test(other));
      return part === other || (isNumber && isSameNumber(Number(part), Number(other)));
    })
  );
}

/** Whether two numbers agree in their first digits. */
function isSameNumber(a: number, b: number): boolean {
  const size = Math.max(Math.abs(a), Math.abs(b));
  const lastDigit = 10 ** (Math.floor(Math.log10(size)) + 1 - DIGITS);
  // A little less than one, because numbers that were typed with so many digits may differ in the last.
  return Math.abs(a - b) < Math.max(0.9 * lastDigit, NOTHING);
}

/** A share of colour may be rounded to either side. */
function isSameColor(a: number, b: number): boolean {
  return [0, 8, 16, 24].every((shift) => Math.abs(((a >>> shift) & 0xff) - ((b >>> shift) & 0xff)) <= 1);
}
