import type { DistinctValue, DistinctValues, PropertyRequest, ValueRange } from '../../../src/app/colorcoding/messages';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { formatPropertyValue, shownStep } from '../properties/formatPropertyValue';
import { searchableProperties } from '../search/searchCriteria';
import { compareKeys, type Key, PropertyValues } from './PropertyValues';

/** Measurements with more values than this are sorted into about `RANGE_COUNT` ranges of equal width. */
const MAX_SINGLE_VALUES = 20;
const RANGE_COUNT = 12;
const ROUND_WIDTHS = [1, 2, 5, 10];
/** Keeps the range of a huge number from being rounded to nothing. */
const LEAST_RELATIVE_WIDTH = 1e-9;
const MS_PER_SECOND = 1000;

/** Lists the values of a property in one class or in all. `chosenUnit` is the unit in which the user reads lengths. */
export function distinctValues(
  model: OpenModel,
  request: PropertyRequest,
  chosenUnit: LengthUnit | null,
): DistinctValues {
  const { QxProperty, ClassLabel, AllClasses, QxClassName, QxSchemaName } = request;
  const property = searchableProperties(model).find(({ name }) => name === QxProperty.QxPropertyName);
  if (!property) throw new Error('The model has no such property.');
  const values = new PropertyValues(model, property);
  const classes = model
    .classes()
    .filter(({ name, schema }) => AllClasses || (name === QxClassName && schema === QxSchemaName))
    .filter(({ id }) => values.keysOf(id).length > 0);
  const keys = [...new Set(classes.flatMap(({ id }) => values.keysOf(id)))].sort(compareKeys);
  const offered = offerValues(property, keys, chosenUnit);
  const listFor = (some: readonly Key[]) => [...new Set(some.map((key) => offered.get(key)!))];
  return {
    PropertySet: classes.map(({ name, schema }) => ({
      QxClassName: name,
      QxSchemaName: schema,
      QxPropertyName: property.name,
    })),
    // Rules are made in the order in which values first occur, so the first class lists all: the legend is then sorted.
    DistinctValuesSet: classes.map(({ id }, index) => listFor(index === 0 ? keys : values.keysOf(id))),
    QxPrimitiveTypeName: property.type,
    StandardValues: null,
    DisplayLabel: `${QxProperty.DisplayLabel} [${ClassLabel}]`,
    ClassLabel,
  };
}

/** Maps each of the ascending keys to what the scripts get for it. The keys of one range share one object. */
function offerValues(property: Property, keys: Key[], chosenUnit: LengthUnit | null): Map<Key, DistinctValue> {
  if (property.type === 'dateTime') return groupBy(keys as number[], secondOf);
  if (property.type !== 'double') return new Map(keys.map((key) => [key, key]));
  const numbers = keys as number[];
  const format = (number: number) => formatPropertyValue(property, number, chosenUnit);
  if (new Set(numbers.map(format)).size > MAX_SINGLE_VALUES) return groupBy(numbers, equalRanges(numbers, format));
  // Numbers that look the same are one value. Its range ends where the next one begins, at the latest.
  return groupBy(numbers, (number, index) => {
    const justAbove = number + (shownStep(property, number, chosenUnit) || 1) / 2;
    const UpperLimit = Math.min(
      Math.max(justAbove, number + Math.abs(number) * LEAST_RELATIVE_WIDTH),
      numbers[index + 1] ?? Infinity,
    );
    return { ActualValue: format(number), Minimum: number, UpperLimit };
  });
}

/** Ranges of the same name merge into one. */
function groupBy(numbers: number[], rangeOf: (number: number, index: number) => ValueRange): Map<Key, ValueRange> {
  const byName = new Map<Key, ValueRange>();
  return new Map(
    numbers.map((number, index) => {
      const range = rangeOf(number, index);
      const merged = byName.get(range.ActualValue) ?? range;
      merged.UpperLimit = range.UpperLimit;
      byName.set(range.ActualValue, merged);
      return [number, merged];
    }),
  );
}

function secondOf(time: number): ValueRange {
  const start = Math.floor(time / MS_PER_SECOND) * MS_PER_SECOND;
  const Minimum = new Date(start).toISOString();
  return { ActualValue: Minimum, Minimum, UpperLimit: new Date(start + MS_PER_SECOND).toISOString() };
}

function equalRanges(numbers: number[], format: (number: number) => string): (number: number) => ValueRange {
  const leastWidth = (numbers.at(-1)! - numbers[0]) / RANGE_COUNT;
  const magnitude = 10 ** Math.floor(Math.log10(leastWidth));
  const width = magnitude * (ROUND_WIDTHS.find((factor) => factor * magnitude >= leastWidth) ?? 10);
  // Rounding keeps 3 × 0.1 from becoming 0.30000000000000004, and 0.3 / 0.1 from falling short of 3.
  const round = (number: number) => Number(number.toPrecision(14));
  return (number) => {
    const index = Math.floor(round(number / width));
    const [Minimum, UpperLimit] = [round(index * width), round((index + 1) * width)];
    return { ActualValue: `${format(Minimum)} – ${format(UpperLimit)}`, Minimum, UpperLimit };
  };
}
