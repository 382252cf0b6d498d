import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';
import { impliedUnit } from './readNumber';
import { searchableProperties } from './searchCriteria';

const COMPARISONS = ['<', '<=', '=', '!=', '>=', '>'];

/**
 * Returns a search in which each typed length, area and volume names the unit in which it is read now. Stored like
 * this, the search means the same after the user has chosen another unit.
 */
export function withUnits(model: OpenModel, groups: QueryGroupRecord[], chosen: LengthUnit | null): QueryGroupRecord[] {
  const properties = new Map(searchableProperties(model).map((property) => [property.name, property]));
  const withUnit = (query: QueryRecord): QueryRecord => {
    const { QxProperty, Operator, PropertyValue } = query;
    const property = properties.get(QxProperty.QxPropertyName);
    if (!property || typeof PropertyValue.Value !== 'string' || !COMPARISONS.includes(Operator.LogicalValue))
      return query;
    const typed = PropertyValue.Value.trim();
    const unit = impliedUnit(property, typed, chosen);
    if (!unit) return query;
    const text = `${typed} ${unit}`;
    return { ...query, PropertyValue: { ...PropertyValue, Value: text, DisplayValue: text } };
  };
  return groups.map((group) => ({ ...group, queries: group.queries.map(withUnit) }));
}
