import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { PropertyValue } from '../../../src/app/search/query/records';
import { withDecimalPoint } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { unitText } from '../units/lengthUnits';
import { impliedUnit, requireClear } from './readNumber';
import { searchableProperties } from './searchCriteria';

const MIDNIGHT_OR_ZONE = /(T00:00:00)?\.000Z$/;
const COMPARISONS = ['<', '<=', '=', '!=', '>=', '>'];

/**
 * Returns a search as it is stored, so that it means the same in any unit and language: each typed length, area and
 * volume names the unit in which the settings have it read, numbers have a decimal point, and dates begin with the year.
 * Throws if a number can mean two things.
 */
export function toStoredSearch(
  model: OpenModel,
  groups: QueryGroupRecord[],
  chosen: LengthUnit | null,
): QueryGroupRecord[] {
  return changeTypedValues(model, groups, (property, value, typed) => {
    const text = textToStore(property, typed, value.DateValue, chosen);
    return text === value.Value ? value : { ...value, Value: text, DisplayValue: text };
  });
}

/** Returns a search whose description names those units, too. */
export function withShownUnits(
  model: OpenModel,
  groups: QueryGroupRecord[],
  chosen: LengthUnit | null,
): QueryGroupRecord[] {
  return changeTypedValues(model, groups, (property, value, typed) => {
    const unit = impliedUnit(property, typed, chosen);
    return unit ? { ...value, DisplayValue: `${typed} ${unitText(unit)}` } : value;
  });
}

function changeTypedValues(
  model: OpenModel,
  groups: QueryGroupRecord[],
  change: (property: Property, value: PropertyValue, typed: string) => PropertyValue,
): QueryGroupRecord[] {
  const properties = new Map(searchableProperties(model).map((property) => [property.name, property]));
  const changeQuery = (query: QueryRecord): QueryRecord => {
    const { QxProperty, Operator, PropertyValue } = query;
    const property = properties.get(QxProperty.QxPropertyName);
    const { Value } = PropertyValue;
    if (!property || typeof Value !== 'string' || !COMPARISONS.includes(Operator.LogicalValue)) return query;
    return { ...query, PropertyValue: change(property, PropertyValue, Value.trim()) };
  };
  return groups.map((group) => ({ ...group, queries: group.queries.map(changeQuery) }));
}

function textToStore(
  property: Property,
  typed: string,
  date: PropertyValue['DateValue'],
  chosen: LengthUnit | null,
): string {
  if (property.type === 'dateTime') return date ? date.replace(MIDNIGHT_OR_ZONE, '').replace('T', ' ') : typed;
  if (property.type !== 'int' && property.type !== 'double') return typed;
  requireClear(property, typed);
  return `${withDecimalPoint(typed)} ${impliedUnit(property, typed, chosen) ?? ''}`.trim();
}
