import { withDecimalSign } from '../../language/formats';
import type { LengthUnit, Property, PropertyValue } from '../model/types';
import { formatLength } from '../units/formatLength';
import { readLengthPower, shownUnit, unitText } from '../units/lengthUnits';
import { roundDigits } from '../units/values';
import { withPlainBlanks } from './blanks';
import { propertyTexts } from './strings';

const DECIMALS = 3;
/** A value below 1 keeps this many digits, so that it never shows as 0. */
const SIGNIFICANT_DIGITS = 4;
const MIDNIGHT = /T00:00(:00(\.0+)?)?Z?$/;

/** Formats a value with its unit. If the user has chosen a unit, lengths, areas and volumes are converted to it. */
export function formatPropertyValue(property: Property, value: PropertyValue, chosen: LengthUnit | null): string {
  const { type, unit } = property;
  if (typeof value === 'boolean') return value ? propertyTexts.true : propertyTexts.false;
  if (typeof value === 'string') {
    if (type === 'dateTime') return value.replace(MIDNIGHT, '').replace('T', ' ');
    const numbers = readMeasures(property, value);
    return (
      numbers?.map((number) => formatPropertyValue({ ...property, type: 'double' }, number, chosen)).join(', ') ??
      withPlainBlanks(value)
    );
  }
  // Whole numbers, such as nominal sizes, are names rather than measurements.
  const converted = chosen && type === 'double' ? convert(value, unit, chosen) : null;
  return converted ?? `${roundedText(value)} ${unitText(unit)}`.trimEnd();
}

/** Returns the numbers of a list of measurements: its property is a text such as "1.5, 2", but has a unit. */
export function readMeasures({ type, unit }: Property, value: string): number[] | null {
  const numbers = type === 'string' && unit ? value.split(', ').map(Number) : [];
  return numbers.length > 1 && !numbers.some(Number.isNaN) ? numbers : null;
}

function convert(value: number, unit: string, chosen: LengthUnit): string | null {
  const stored = readLengthPower(unit);
  if (!stored) return null;
  const { metres, power, exponent } = stored;
  if (power === 1) return formatLength(value * metres, chosen);
  const shown = shownUnit(stored, chosen);
  return `${roundedText(value * (metres / shown.metres) ** power)} ${unitText(shown.symbol + exponent)}`;
}

function roundedText(value: number): string {
  const exact = roundDigits(value);
  const rounded = Number(Math.abs(exact) < 1 ? exact.toPrecision(SIGNIFICANT_DIGITS) : exact.toFixed(DECIMALS));
  return withDecimalSign(String(rounded));
}
