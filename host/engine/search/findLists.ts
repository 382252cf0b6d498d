import type { PropertyValue } from '../../../src/app/search/query/records';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { readMeasures } from '../properties/formatPropertyValue';
import { readPlainQuantity } from '../units/readTypedLength';
import { readNumber } from './readNumber';
import { membersOf } from './sharedProperties';

export function isListOfMeasures(items: readonly string[]): boolean {
  return items.length > 1 && items.every(readPlainQuantity);
}

/**
 * Returns the model's lists of measurements that are shown like that of a stored condition, as the database has them.
 * Returns null if the condition or the property has no such list.
 */
export function findLists({ database }: OpenModel, property: Property, value: PropertyValue): string[] | null {
  const items = String(value.Value ?? '').split(', ');
  if (property.type !== 'string' || !property.unit || !isListOfMeasures(items)) return null;
  const ranges = items.map((Value) => readNumber({ ...property, type: 'double' }, { ...value, Value }));
  const isAlike = (numbers: number[] | null) =>
    numbers?.length === ranges.length && ranges.every(([low, high], i) => low <= numbers[i] && numbers[i] <= high);
  const ids = membersOf(property).map(({ id }) => id);
  return database
    .column<string>('SELECT DISTINCT value FROM propertyValue WHERE propertyId IN (SELECT value FROM json_each(?))', [
      JSON.stringify(ids),
    ])
    .filter((list) => isAlike(readMeasures(property, list)));
}
