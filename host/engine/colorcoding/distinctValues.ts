import type { DistinctValue, DistinctValues, PropertyRequest, ValueRange } from '../../../src/app/colorcoding/messages';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { formatPropertyValue, shownStep } from '../properties/formatPropertyValue';
import { searchableProperties } from '../search/searchCriteria';
import { COMPARED_DIGITS, compareKeys, type Key, PropertyValues } from './PropertyValues';

/** Measurements with more values than this are sorted into `RANGE_COUNT` ranges. */
const MAX_SINGLE_VALUES = 20;
const RANGE_COUNT = 10;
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
    DisplayLabel: `${withoutBrackets(QxProperty.DisplayLabel)} [${withoutBrackets(ClassLabel)}]`,
    ClassLabel,
  };
}

/** The scripts split the display label at its square brackets, and an imported label such as "Width [mm] net" has some. */
function withoutBrackets(label: string): string {
  return label.replaceAll('[', '(').replaceAll(']', ')');
}

/** Maps each of the ascending keys to what the scripts get for it. The keys of one range share one object. */
function offerValues(property: Property, keys: Key[], chosenUnit: LengthUnit | null): Map<Key, DistinctValue> {
  if (property.type === 'dateTime') return groupBy(keys as number[], secondOf);
  if (property.type !== 'double') return new Map(keys.map((key) => [key, key]));
  const numbers = keys as number[];
  const format = (number: number) => formatPropertyValue(property, number, chosenUnit);
  if (new Set(numbers.map(format)).size > MAX_SINGLE_VALUES) return groupBy(numbers, roundRanges(numbers, format));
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

/**
 * Each range holds about as many of the ascending numbers as the others, so that one outlier does not push all the rest
 * into a single range. The limits are as round as that allows.
 */
function roundRanges(numbers: number[], format: (number: number) => string): (number: number) => ValueRange {
  const marks = Array.from(
    { length: RANGE_COUNT },
    (_, index) => numbers[Math.round((index * (numbers.length - 1)) / (RANGE_COUNT - 1))],
  );
  const [first, last] = [marks[0], marks[RANGE_COUNT - 1]];
  const edges = [first - (marks[1] - first), ...marks, last + (last - marks[RANGE_COUNT - 2])];
  const limits = edges.slice(1).map((edge, index) => roundestBetween(edges[index], edge));
  return (number) => {
    const above = limits.findIndex((limit) => limit > number);
    const [Minimum, UpperLimit] = [limits[above - 1], limits[above]];
    return { ActualValue: `${format(Minimum)} – ${format(UpperLimit)}`, Minimum, UpperLimit };
  };
}

/** Returns the number with the fewest digits that is above `low` and at most `high`. */
function roundestBetween(low: number, high: number): number {
  const magnitude = Math.ceil(Math.log10(Math.max(Math.abs(low), Math.abs(high))));
  for (let exponent = magnitude; exponent > magnitude - COMPARED_DIGITS; exponent--) {
    const candidate = Number(`${Math.floor(high / 10 ** exponent)}e${exponent}`);
    if (candidate > low && candidate <= high) return candidate;
  }
  return high;
}
