import type { LengthUnit, Property, PropertyValue } from '../model/types';
import { formatLength } from '../settings/formatLength';

const METRES = new Map(
  Object.entries({ mm: 0.001, cm: 0.01, dm: 0.1, m: 1, km: 1000, in: 0.0254, ft: 0.3048, yd: 0.9144 }),
);
const POWERS = new Map(Object.entries({ '': 1, '²': 2, '³': 3 }));
const LENGTH_POWER = /^([a-z]+)([²³]?)$/;
const DECIMALS = 3;
/** A value below 1 keeps this many digits, so that it never shows as 0. */
const SIGNIFICANT_DIGITS = 4;
const MIDNIGHT = /T00:00(:00(\.0+)?)?Z?$/;

/** Formats a value with its unit. If the user has chosen a unit, lengths, areas and volumes are converted to it. */
export function formatPropertyValue({ type, unit }: Property, value: PropertyValue, chosen: LengthUnit | null): string {
  if (typeof value === 'boolean') return value ? 'True' : 'False';
  if (typeof value === 'string') return type === 'dateTime' ? value.replace(MIDNIGHT, '').replace('T', ' ') : value;
  // Whole numbers, such as nominal sizes, are names rather than measurements.
  const converted = chosen && type === 'double' ? convert(value, unit, chosen) : null;
  return converted ?? `${round(value)} ${unit}`.trimEnd();
}

function convert(value: number, unit: string, chosen: LengthUnit): string | null {
  const [, symbol = '', exponent = ''] = LENGTH_POWER.exec(unit) ?? [];
  const metres = METRES.get(symbol);
  if (metres === undefined) return null;
  if (exponent === '') return formatLength(value * metres, chosen);
  return `${round(value * (metres / chosen.metres) ** POWERS.get(exponent)!)} ${chosen.symbol}${exponent}`;
}

function round(value: number): number {
  return Number(Math.abs(value) < 1 ? value.toPrecision(SIGNIFICANT_DIGITS) : value.toFixed(DECIMALS));
}
