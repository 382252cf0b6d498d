import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { PropertyValue } from '../../../src/app/search/query/records';
import { explainAmbiguity, withDecimalPoint } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { formatPropertyValue } from '../properties/formatPropertyValue';
import { SETTABLE_LENGTH_UNITS } from '../settings/appSettings';
import { unitText } from '../units/lengthUnits';
import { readPlainQuantity } from '../units/readTypedLength';
import { isListOfMeasures } from './findLists';
import { impliedUnit } from './readNumber';
import { searchableProperties } from './searchCriteria';
import { readStoredTime } from './storedTimes';

const COMPARISONS = ['<', '<=', '=', '!=', '>=', '>'];
/** The type of a value that was picked from a list. */
const PICKED = 1;
const DAY_LENGTH = 'yyyy-mm-dd'.length;
const MOST_NUMBERS_IN_DAY = 3;

/**
 * Returns a search as it is stored and run, so that it means the same in any unit and language: each length, area and
 * volume names its unit, numbers have a decimal point, and dates begin with the year. `chosen` is the unit in which the
 * user reads lengths, if it is not each property's own. Throws if a number can mean two things.
 */
export function toStoredSearch(
  model: OpenModel,
  groups: QueryGroupRecord[],
  chosen: LengthUnit | null,
): QueryGroupRecord[] {
  return changeValues(model, groups, (property, value) => {
    const stored = toStoredValue(property, value, chosen);
    return stored.Value === value.Value ? stored : { ...stored, DisplayValue: String(stored.Value) };
  });
}

export function toStoredValue(property: Property, value: PropertyValue, chosen: LengthUnit | null): PropertyValue {
  const { type, unit } = property;
  if (type === 'dateTime') return { ...value, Value: timeToStore(value) };
  if (type === 'string' && unit) return listToStore(value, chosen);
  // What was picked from a list is the same text in every language.
  if ((type !== 'int' && type !== 'double') || value.ValueType === PICKED) return value;
  return (typeof value.Value === 'number' ? similarToStore : numberToStore)(property, value, chosen);
}

/** Returns a search whose description names the units of typed numbers, too. */
export function withShownUnits(
  model: OpenModel,
  groups: QueryGroupRecord[],
  chosen: LengthUnit | null,
): QueryGroupRecord[] {
  return changeValues(model, groups, (property, value) => {
    const unit = typeof value.Value === 'string' && impliedUnit(property, value.Value.trim(), chosen);
    return unit ? { ...value, DisplayValue: `${value.Value} ${unitText(unit)}` } : value;
  });
}

function changeValues(
  model: OpenModel,
  groups: QueryGroupRecord[],
  change: (property: Property, value: PropertyValue) => PropertyValue,
): QueryGroupRecord[] {
  const properties = new Map(searchableProperties(model).map((property) => [property.name, property]));
  const changeQuery = (query: QueryRecord): QueryRecord => {
    const property = properties.get(query.QxProperty.QxPropertyName);
    if (!property || !COMPARISONS.includes(query.Operator.LogicalValue)) return query;
    return { ...query, PropertyValue: change(property, query.PropertyValue) };
  };
  return groups.map((group) => ({ ...group, queries: group.queries.map(changeQuery) }));
}

/**
 * A number alone is read as the user sees numbers now. A text that names its unit means the same for everybody, and is
 * rounded as the settings have that unit shown.
 */
function numberToStore(property: Property, value: PropertyValue, chosen: LengthUnit | null): PropertyValue {
  const typed = String(value.Value ?? '').trim();
  const explanation = explainAmbiguity(typed);
  if (explanation) throw new Error(`${property.label}: ${explanation}`);
  const unit = impliedUnit(property, typed, chosen);
  const text = `${withDecimalPoint(typed)} ${unit ?? ''}`.trim();
  return { ...value, Value: text, InOwnUnits: value.InOwnUnits ?? (unit !== null && !chosen) };
}

/** Find Similar sends a raw value and how it was shown, perhaps before the unit was changed. */
function similarToStore(property: Property, value: PropertyValue, chosen: LengthUnit | null): PropertyValue {
  const { Value, DisplayValue, InOwnUnits } = value;
  const textIn = (unit: LengthUnit | null) => formatPropertyValue(property, Number(Value), unit);
  const units = InOwnUnits ? [null] : [...(InOwnUnits === false ? [] : [chosen, null]), ...SETTABLE_LENGTH_UNITS];
  const [unit = chosen] = units.filter((each) => textIn(each) === DisplayValue);
  return { ...value, Value: withDecimalPoint(textIn(unit)), InOwnUnits: !unit };
}

/** A list of measurements is read as it was shown. Find Similar sends it without its unit, too. */
function listToStore(value: PropertyValue, chosen: LengthUnit | null): PropertyValue {
  const items = String(value.DisplayValue || value.Value).split(', ');
  const plain = items.map((item) => (explainAmbiguity(item) ? item : withDecimalPoint(item)));
  if (!isListOfMeasures(plain)) return value;
  const namesUnits = plain.some((item) => readPlainQuantity(item)?.unit);
  return { ...value, Value: plain.join(', '), InOwnUnits: value.InOwnUnits ?? !(namesUnits || chosen) };
}

/** A date without a time stands for the whole day. */
function timeToStore({ Value, DateValue }: PropertyValue): string {
  const typed = String(Value ?? '').trim();
  if (!DateValue || readStoredTime(typed)) return typed;
  const hasTime = (typed.match(/\d+/g) ?? []).length > MOST_NUMBERS_IN_DAY;
  return hasTime ? DateValue.replace('T', ' ').replace(/(\.\d+)?Z$/, '') : DateValue.slice(0, DAY_LENGTH);
}
