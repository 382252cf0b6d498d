import { withDecimalPoint } from '../locale';
import { readPlainNumber } from './readTypedNumber';

const METRES = new Map(
  Object.entries({
    ...{ mm: 0.001, cm: 0.01, dm: 0.1, m: 1, km: 1000, in: 0.0254, ft: 0.3048, yd: 0.9144 },
    // As Russians write them.
    ...{ мм: 0.001, см: 0.01, дм: 0.1, м: 1, км: 1000, дюйм: 0.0254, фут: 0.3048 },
  }),
);
const SYMBOLS = new Map(
  Object.entries({
    ...{ millimetre: 'mm', centimetre: 'cm', decimetre: 'dm', metre: 'm', kilometre: 'km' },
    ...{ inch: 'in', foot: 'ft', feet: 'ft', yard: 'yd' },
  }),
);
const UNIT = /[a-zа-я]+$/i;
/** Such as `20' 6"`, `20'-6 1/2"` or `6"`. */
const FEET_AND_INCHES = /^(?=.*\d.*['"])([+-]?)(?:([\d.]+)')?[\s-]*(?:([\d.]+)(?:[\s-]+|(?="|$)))?(?:(\d+)\/(\d+))?"?$/;
const INCHES_PER_FOOT = 12;

/**
 * Returns the metres that a user typed, or NaN if the text is no length. It has the decimal sign of their language or a
 * point, and any unit of length, also as "inches", and feet with inches. A number alone is in the given unit, such as
 * "mm". The host's function of this name accepts the same texts.
 */
export function readTypedLength(text: string, unit: string): number {
  const plain = withMarks(withDecimalPoint(text));
  const [, sign, feet = 0, inches = 0, part = 0, whole = 1] = FEET_AND_INCHES.exec(plain) ?? [];
  if (sign === undefined) return readPlainNumber(plain.replace(UNIT, '')) * metresOf(UNIT.exec(plain)?.[0] ?? unit);
  const size = Number(feet) * INCHES_PER_FOOT + Number(inches) + Number(part) / Number(whole);
  // A foot has no more inches: these are the digits of a group, as in "1'23" for "1'234".
  const isGrouped = Number(feet) > 0 && Number(inches) >= INCHES_PER_FOOT;
  return Number.isFinite(size) && !isGrouped ? (sign === '-' ? -size : size) * metresOf('in') : Number.NaN;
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

function metresOf(unit: string): number {
  return METRES.get(unit.toLowerCase()) ?? Number.NaN;
}
