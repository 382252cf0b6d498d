import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { PropertyValue } from '../../../src/app/search/query/records';
import { withDecimalPoint } from '../../language/formats';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit, Property } from '../model/types';
import { impliedUnit } from './readNumber';
import { searchableProperties } from './searchCriteria';

const MIDNIGHT_OR_ZONE = /(T00:00:00)?\.000Z$/;
const COMPARISONS = ['<', '<=', '=', '!=', '>=', '>'];

/**
 * Returns a search in which each typed length, area and volume names the unit in which it is read now, numbers have a
 * decimal point, and dates begin with the year. Stored like this, the search means the same in any unit and language.
 */
export function withUnits(model: OpenModel, groups: QueryGroupRecord[], chosen: LengthUnit | null): QueryGroupRecord[] {
  const properties = new Map(searchableProperties(model).map((property) => [property.name, property]));
  const withUnit = (query: QueryRecord): QueryRecord => {
    const { QxProperty, Operator, PropertyValue } = query;
    const property = properties.get(QxProperty.QxPropertyName);
    if (!property || typeof PropertyValue.Value !== 'string' || !COMPARISONS.includes(Operator.LogicalValue))
      return query;
    const text = textToStore(property, PropertyValue, chosen);
    if (text === PropertyValue.Value) return query;
    return { ...query, PropertyValue: { ...PropertyValue, Value: text, DisplayValue: text } };
  };
  return groups.map((group) => ({ ...group, queries: group.queries.map(withUnit) }));
}

function textToStore(property: Property, { Value, DateValue }: PropertyValue, chosen: LengthUnit | null): string {
  const typed = String(Value);
  if (property.type === 'dateTime')
    return DateValue ? DateValue.replace(MIDNIGHT_OR_ZONE, '').replace('T', ' ') : typed;
  if (property.type !== 'int' && property.type !== 'double') return typed;
  const unit = impliedUnit(property, typed, chosen);
  return `${withDecimalPoint(typed).trim()} ${unit ?? ''}`.trim();
}
