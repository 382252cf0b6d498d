import { withDecimalSign } from '../../language/formats';
import type { LengthUnit, Property, PropertyValue } from '../model/types';
import { formatLength, lengthStep } from '../units/formatLength';
import { readLengthPower, shownUnit, unitText } from '../units/lengthUnits';
import { propertyTexts } from './strings';

const DECIMALS = 3;
/** A value below 1 keeps this many digits, so that it never shows as 0. */
const SIGNIFICANT_DIGITS = 4;
const MIDNIGHT = /T00:00(:00(\.0+)?)?Z?$/;

/** Formats a value with its unit. If the user has chosen a unit, lengths, areas and volumes are converted to it. */
export function formatPropertyValue({ type, unit }: Property, value: PropertyValue, chosen: LengthUnit | null): string {
  if (typeof value === 'boolean') return value ? propertyTexts.true : propertyTexts.false;
  if (typeof value === 'string') return type === 'dateTime' ? value.replace(MIDNIGHT, '').replace('T', ' ') : value;
  // Whole numbers, such as nominal sizes, are names rather than measurements.
  const converted = chosen && type === 'double' ? convert(value, unit, chosen) : null;
  return converted ?? `${roundedText(value)} ${unitText(unit)}`.trimEnd();
}

/** Returns the worth of the last digit that `formatPropertyValue` shows of a value, in the property's own unit. */
export function shownStep({ type, unit }: Property, value: number, chosen: LengthUnit | null): number {
  const stored = type === 'double' ? readLengthPower(unit) : null;
  if (!stored || !chosen) return roundingStep(value);
  if (stored.power === 1) return lengthStep(chosen) / stored.metres;
  const factor = (stored.metres / shownUnit(stored, chosen).metres) ** stored.power;
  return roundingStep(value * factor) / factor;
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
  const rounded = Number(Math.abs(value) < 1 ? value.toPrecision(SIGNIFICANT_DIGITS) : value.toFixed(DECIMALS));
  return withDecimalSign(String(rounded));
}

function roundingStep(value: number): number {
  const size = Math.abs(value);
  return 10 ** (size < 1 ? Math.floor(Math.log10(size)) + 1 - SIGNIFICANT_DIGITS : -DECIMALS);
}
