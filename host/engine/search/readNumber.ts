import { sprintf } from 'sprintf-js';
import type { RawValue } from '../../../src/app/search/query/records';
import { explainAmbiguity } from '../../language/formats';
import type { LengthUnit, Property } from '../model/types';
import { shownStep } from '../properties/formatPropertyValue';
import { readLengthPower, shownUnit } from '../units/lengthUnits';
import { readQuantity } from '../units/readTypedLength';
import { searchTexts } from './strings';

/** Converted units leave rounding errors in the last digits, which the user neither sees nor types. */
const RELATIVE_TOLERANCE = 1e-12;

/**
 * Returns the stored values that count as equal to a condition's number. A raw value is exact and in the property's own
 * unit. Typed text is read as the properties pane shows values: in that unit unless it names another, and rounded.
 */
export function readNumber(property: Property, value: RawValue, chosen: LengthUnit | null): [number, number] {
  if (typeof value === 'number') return around(value, 0);
  requireClear(property, String(value ?? ''));
  const typed = readQuantity(String(value ?? ''));
  const factor = typed ? factorToStored(typed.unit, property, chosen) : Number.NaN;
  const number = (typed?.number ?? 0) * factor;
  if (!typed || !Number.isFinite(number)) throw new Error(sprintf(searchTexts.needsNumber, property.label));
  return around(number, Math.min(typed.step * factor, shownStep(property, number, chosen)) / 2);
}

/** Throws what to type if a number can mean two things. */
export function requireClear({ label }: Property, text: string): void {
  const explanation = explainAmbiguity(text);
  if (explanation) throw new Error(`${label}: ${explanation}`);
}

/** Returns the unit in which a text is read if it names none and the settings could change that unit, or else null. */
export function impliedUnit({ type, unit }: Property, text: string, chosen: LengthUnit | null): string | null {
  const stored = readLengthPower(unit);
  if (!stored || type !== 'double' || readQuantity(text)?.unit !== '') return null;
  return chosen ? shownUnit(stored, chosen).symbol + stored.exponent : unit;
}

function around(number: number, rounding: number): [number, number] {
  const tolerance = rounding + Math.abs(number) * RELATIVE_TOLERANCE;
  return [number - tolerance, number + tolerance];
}

/** Returns NaN if the typed unit does not suit the property. */
function factorToStored(typedUnit: string, { type, unit }: Property, chosen: LengthUnit | null): number {
  const stored = readLengthPower(unit);
  if (!typedUnit) {
    if (!stored || !chosen || type !== 'double') return 1;
    return (shownUnit(stored, chosen).metres / stored.metres) ** stored.power;
  }
  if (typedUnit === unit) return 1;
  const typed = readLengthPower(typedUnit.toLowerCase());
  return stored && typed?.power === stored.power ? (typed.metres / stored.metres) ** stored.power : Number.NaN;
}
