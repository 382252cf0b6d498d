import type { RawValue } from '../../../src/app/search/query/records';
import type { OpenModel } from '../model/OpenModel';
import type { Id, LengthUnit, Property } from '../model/types';
import { formatPropertyValue, readMeasures } from '../properties/formatPropertyValue';
import { shownAlike } from '../properties/shownAlike';
import { sql } from './Sql';
import { readStoredTime } from './storedTimes';

/** Keeps the lowest and the highest value within a tolerance, whatever the last digits of the sum. */
const ROUNDING = 1 + 1e-12;

/**
 * Returns an element's value in a form that a search finds again, or the empty text if it has none. Where several numbers
 * are shown like it, the value is the middle between them, and those within the tolerance are what the search finds.
 */
export function rawValueOf(
  model: OpenModel,
  id: Id,
  propertyName: string,
  chosen: LengthUnit | null,
): { Value: RawValue; Tolerance?: number; InOwnUnits?: boolean } {
  const found = model.valuesOf(id).find(({ name }) => name === propertyName);
  if (!found) return { Value: '' };
  const { type, value } = found;
  const InOwnUnits = !chosen;
  if (type === 'double' && typeof value === 'number') {
    return { ...middleOf(rangeLike(model, found, value, chosen)), InOwnUnits };
  }
  if (type === 'dateTime' && readStoredTime(String(value))) {
    return { Value: timeOf(formatPropertyValue(found, value, chosen)) };
  }
  return { Value: value, ...(readMeasures(found, String(value)) && { InOwnUnits }) };
}

/** The lowest and the highest number of the model that are shown like the given one. */
function rangeLike({ database }: OpenModel, property: Property, value: number, chosen: LengthUnit | null) {
  const [low, high] = shownAlike(property, value, chosen);
  const { text, parameters } = sql`
    SELECT min(value) AS low, max(value) AS high FROM propertyValue
    WHERE propertyId = ${property.id} AND value BETWEEN ${low} AND ${high}`;
  return database.all<{ low: number; high: number }>(text, parameters)[0];
}

function middleOf({ low, high }: { low: number; high: number }) {
  return low === high ? { Value: low } : { Value: (low + high) / 2, Tolerance: ((high - low) / 2) * ROUNDING };
}

/** A date that is shown alone stands for midnight here, because a search takes one for the whole day. */
function timeOf(shown: string): string {
  return shown.includes(':') ? shown.replace(' ', 'T') : `${shown}T00:00:00`;
}
