import { sprintf } from 'sprintf-js';
import type { PropertyValue } from '../../../src/app/search/query/records';
import type { LengthUnit, Property } from '../model/types';
import { shownAlike } from '../properties/shownAlike';
import { readLengthPower, shownUnit } from '../units/lengthUnits';
import { type Quantity, readPlainQuantity, readQuantity } from '../units/readTypedLength';
import { searchTexts } from './strings';

/** Converted units leave rounding errors in the last digits. */
const RELATIVE_TOLERANCE = 1e-12;
/** Tells fewer digits from rounding errors. */
const CLEARLY_MORE = 1.1;
const FEET: LengthUnit = { symbol: 'ft', metres: 0.3048 };

/**
 * Returns the range of stored values that count as equal to the number of a stored condition: all that are shown like it.
 * If it has more digits than are shown, they count too.
 */
export function readNumber(property: Property, value: PropertyValue): [number, number] {
  const typed = readPlainQuantity(String(value.Value ?? ''));
  const factor = typed ? factorToStored(typed.unit, property) : Number.NaN;
  const number = (typed?.number ?? 0) * factor;
  if (!typed || !Number.isFinite(number)) throw new Error(sprintf(searchTexts.needsNumber, property.label));
  const isOwnUnit = factor === 1 && !typed.isFeetAndInches;
  // With and without that setting, the same number is shown with other digits.
  const settings: (LengthUnit | null)[] = isOwnUnit ? [null] : [];
  if (!isOwnUnit || !value.InOwnUnits) settings.push(settingFor(typed));
  const limits = settings.flatMap((setting) => shownAlike(property, number, setting));
  const [low, high] = [Math.min(...limits), Math.max(...limits)];
  const step = typed.step * factor;
  if (step * CLEARLY_MORE > high - low) return [low, high];
  const tolerance = step / 2 + Math.abs(number) * RELATIVE_TOLERANCE;
  return [number - tolerance, number + tolerance];
}

/** Returns the unit in which a text is read if it names none and the settings could change that unit, or else null. */
export function impliedUnit({ type, unit }: Property, text: string, chosen: LengthUnit | null): string | null {
  const stored = readLengthPower(unit);
  if (!stored || type !== 'double' || readQuantity(text)?.unit !== '') return null;
  return chosen ? shownUnit(stored, chosen).symbol + stored.exponent : unit;
}

/** Returns the unit of the settings with which lengths are shown as this one was typed. */
function settingFor({ unit, isFeetAndInches }: Quantity): LengthUnit | null {
  const typed = readLengthPower(unit.toLowerCase());
  if (isFeetAndInches || typed?.metres === FEET.metres) return FEET;
  return typed && { symbol: unit, metres: typed.metres };
}

/** Returns NaN if the typed unit does not suit the property. */
function factorToStored(typedUnit: string, { unit }: Property): number {
  // The reader may write the names of units in its own way.
  if (!typedUnit || typedUnit === readPlainQuantity(`1 ${unit}`)?.unit) return 1;
  const [typed, stored] = [typedUnit.toLowerCase(), unit].map(readLengthPower);
  return stored && typed?.power === stored.power ? (typed.metres / stored.metres) ** stored.power : Number.NaN;
}
