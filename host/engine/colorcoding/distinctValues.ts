import type { DistinctValue, DistinctValues, PropertyRequest, ValueRange } from '../../../src/app/colorcoding/messages';
import type { StandardValue } from '../../../src/app/search/query/records';
import { compareNames } from '../../language/formats';
import { formatDate } from '../../platform/formatDate';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import { shownAlike } from '../properties/shownAlike';
import { searchableProperties } from '../search/searchCriteria';
import { factorBetween, membersOf } from '../search/sharedProperties';
import { readLengthPower, shownUnit, unitText } from '../units/lengthUnits';
import { roundDigits } from '../units/values';
import { compareKeys, type Key, PropertyValues } from './PropertyValues';
import { roundRanges } from './roundRanges';
import { colorCodingTexts } from './strings';

/** Numbers with more values than this are sorted into ranges. So many colours are still easy to tell apart. */
const MAX_SINGLE_VALUES = 12;
/** Keeps the range of a huge number from being rounded to nothing. */
const LEAST_RELATIVE_WIDTH = 1e-9;
/** More than what the conversion of a number and its rounding can change. */
const ROUNDING = 1e-11;
const MS_PER_SECOND = 1000;
const SHORT_DATE = 1;
const LONG_TIME = 2;
const NO_TIME = 0;
const TIME_LENGTH = 'yyyy-mm-ddThh:mm:ss'.length;

/** The values of one property in one class. Numbers are multiplied by `factor` to get them in the unit of the list. */
interface Source {
  className: string;
  schema: string;
  property: Property;
  keys: readonly Key[];
  factor: number;
}

/** Lists the values of a property in one class or in all. `chosenUnit` is the unit in which the user reads lengths. */
export function distinctValues(
  model: OpenModel,
  request: PropertyRequest,
  chosenUnit: LengthUnit | null,
): DistinctValues {
  const { QxProperty, ClassLabel } = request;
  const property = searchableProperties(model).find(({ name }) => name === QxProperty.QxPropertyName);
  if (!property) throw new Error(colorCodingTexts.modelHasNoSuchProperty);
  const sources = findSources(model, property, request);
  const keysOf = ({ keys, factor }: Source) => keys.map((key) => convert(key, factor));
  const keys = [...new Set(sources.flatMap(keysOf))].sort(property.type === 'string' ? compareTexts : compareKeys);
  const format = (key: Key) => formatPropertyValue(property, key, chosenUnit);
  const isScale = isNumeric(property) && new Set(keys.map(format)).size > MAX_SINGLE_VALUES;
  const offered = isScale
    ? groupBy(keys as number[], namedRanges(property, keys as number[], chosenUnit))
    : offerValues(property, keys, chosenUnit);
  return {
    PropertySet: sources.map((source) => ({
      QxClassName: source.className,
      QxSchemaName: source.schema,
      QxPropertyName: source.property.name,
    })),
    // Rules are made in the order in which values first occur, so the first class lists all: the legend is then sorted.
    DistinctValuesSet: sources.map((source, index) => {
      const values = new Set((index === 0 ? keys : keysOf(source)).map((key) => offered.get(key)!));
      return [...values].map((value) => convertRange(value, 1 / source.factor));
    }),
    // The scripts know ranges of decimal numbers only.
    QxPrimitiveTypeName: isScale ? 'double' : property.type,
    ...(isScale && { IsScale: true }),
    StandardValues: listLabels(property, keys, chosenUnit),
    DisplayLabel: `${withoutBrackets(QxProperty.DisplayLabel)} [${withoutBrackets(ClassLabel)}]`,
    ClassLabel,
  };
}

/** One source for each class and each property that has values there. */
function findSources(
  model: OpenModel,
  property: Property,
  { AllClasses, QxClassName = '', QxSchemaName = '' }: PropertyRequest,
): Source[] {
  const chosen = model.classIdsOf(QxSchemaName, QxClassName);
  const classes = model.classes().filter(({ id }) => AllClasses || chosen.includes(id));
  return membersOf(property).flatMap((member) => {
    const values = new PropertyValues(model, member);
    const factor = factorBetween(member, property);
    return classes.flatMap(({ id, schema, name }) => {
      const keys = values.keysOf(id);
      return keys.length > 0 ? { className: name, schema, property: member, keys, factor } : [];
    });
  });
}

/** People expect "Type 2" before "Type 10". */
function compareTexts(a: Key, b: Key): number {
  return compareNames(String(a), String(b));
}

function convert(key: Key, factor: number): Key {
  return factor === 1 ? key : Number(key) * factor;
}

/** Both limits are moved down a little, so that no value falls out of its range by rounding. */
function convertRange(value: DistinctValue, factor: number): DistinctValue {
  if (factor === 1 || typeof value !== 'object' || value === null) return value;
  const [Minimum, UpperLimit] = [value.Minimum, value.UpperLimit].map((limit) => {
    const converted = Number(limit) * factor;
    return converted - Math.abs(converted) * ROUNDING;
  });
  return { ...value, Minimum, UpperLimit };
}

/** The scripts split the display label at its square brackets, and an imported label such as "Width [mm] net" has some. */
function withoutBrackets(label: string): string {
  return label.replaceAll('[', '(').replaceAll(']', ')');
}

/** Lists of measurements are compared as they are stored, and named as they are shown. A date has no time at midnight. */
function listLabels(property: Property, keys: Key[], chosenUnit: LengthUnit | null): StandardValue[] | null {
  if (property.type === 'dateTime') {
    return (keys as number[]).map((key) => {
      const Value = clockText(key);
      const hasTime = formatPropertyValue(property, Value, null).includes(':');
      return { Value, DisplayLabel: formatDate(Value, SHORT_DATE, hasTime ? LONG_TIME : NO_TIME) };
    });
  }
  if (property.type !== 'string' || !property.unit) return null;
  return keys.map((Value) => ({ Value, DisplayLabel: formatPropertyValue(property, Value, chosenUnit) }));
}

function isNumeric({ type }: Property): boolean {
  return type === 'double' || type === 'int';
}

/** Maps each of the ascending keys to what the scripts get for it. The keys of one range share one object. */
function offerValues(property: Property, keys: Key[], chosenUnit: LengthUnit | null): Map<Key, DistinctValue> {
  if (property.type === 'dateTime') return groupBy(keys as number[], secondOf);
  if (property.type !== 'double') {
    // Of lists that look the same, the first stands for all, whatever the last digits of their numbers.
    const textOf = (key: Key) => formatPropertyValue(property, key, null);
    const firsts = new Map([...keys].reverse().map((key) => [textOf(key), key]));
    return new Map(keys.map((key) => [key, firsts.get(textOf(key))!]));
  }
  const numbers = keys as number[];
  const highest = new Map<string, number>();
  // Numbers that look the same are one value. Its range ends where the next one begins, at the latest.
  return groupBy(numbers, (number, index) => {
    const ActualValue = formatPropertyValue(property, number, chosenUnit);
    const justAbove = highest.get(ActualValue) ?? shownAlike(property, number, chosenUnit)[1];
    highest.set(ActualValue, justAbove);
    const UpperLimit = Math.min(
      Math.max(justAbove, number + (Math.abs(number) || 1) * LEAST_RELATIVE_WIDTH),
      numbers[index + 1] ?? Infinity,
    );
    return { ActualValue, Minimum: number, UpperLimit };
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
  return { ActualValue: clockText(time), Minimum: clockText(time), UpperLimit: clockText(time + 1) };
}

/** Without a zone, a time means what the clock shows, here as in the properties. */
function clockText(seconds: number): string {
  return new Date(seconds * MS_PER_SECOND).toISOString().slice(0, TIME_LENGTH);
}

/** The limits are round in the unit in which they are shown. */
function namedRanges(property: Property, numbers: number[], chosenUnit: LengthUnit | null) {
  const shown =
    property.type === 'double' && chosenUnit ? { ...property, unit: unitIn(property, chosenUnit) } : property;
  const factor = factorBetween(property, shown);
  const toShown = (number: number) => roundDigits(number * factor);
  const rangeOf = roundRanges(numbers.map(toShown));
  return (number: number): ValueRange => {
    const [low, high] = rangeOf(toShown(number));
    const format = (limit: number) => formatPropertyValue(property, limit / factor, chosenUnit);
    // A range of whole numbers is named by its last one.
    const last = property.type === 'int' ? high - 1 : high;
    const ActualValue = low === last ? format(low) : `${withoutUnit(format(low), shown)} – ${format(last)}`;
    return { ActualValue, Minimum: low / factor, UpperLimit: high / factor };
  };
}

function unitIn({ unit }: Property, chosen: LengthUnit): string {
  const stored = readLengthPower(unit);
  return stored ? shownUnit(stored, chosen).symbol + stored.exponent : unit;
}

function withoutUnit(text: string, { unit }: Property): string {
  const ending = ` ${unitText(unit)}`;
  return unit && text.endsWith(ending) ? text.slice(0, -ending.length) : text;
}
