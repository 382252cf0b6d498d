import type { QueryRecord } from '../../../src/app/search/query/Query';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { OpenModel } from '../model/OpenModel';
import type { Property } from '../model/types';
import { BLANKS } from '../properties/blanks';
import { compareValue } from './compareValue';
import { findLists } from './findLists';
import { joinSql, NEVER, type Sql, sql } from './Sql';
import { ANY_TEXT, ELEMENT_LABEL, searchableProperties } from './searchCriteria';
import { membersOf } from './sharedProperties';

const NOT_CHOSEN = -1;
/** A pattern for all texts but those that are empty or blank. */
const ANY_LETTER = `*[^${BLANKS}]*`;
const ALWAYS = sql`1`;
const VALUES_OF_ELEMENT = sql`SELECT 1 FROM propertyValue WHERE elementId = element.id`;

/**
 * Turns a search as it is stored into a test of a row of the table `element`. A group is a pair of parentheses, which joins the group
 * before it as its first condition says; And binds more tightly than Or. Classes and properties are found by name,
 * because ids differ between models. Throws an error for the user to read if a value does not suit its property.
 */
export function compileSearch(model: OpenModel, groups: QueryGroupRecord[]): Sql {
  const properties = new Map(searchableProperties(model).map((property) => [property.name, property]));

  const testClass = ({ QxClass: { QxClassId, QxSchemaName, QxClassName } }: QueryRecord): Sql => {
    if (!QxClassName) return QxClassId === NOT_CHOSEN ? NEVER : ALWAYS;
    const ids = model.classIdsOf(QxSchemaName, QxClassName);
    return isOneOf(sql`classId`, ids);
  };
  const testCondition = (query: QueryRecord): Sql => {
    const name = query.QxProperty.QxPropertyName;
    return name ? sql`${testClass(query)} AND ${testProperty(model, properties.get(name), query)}` : testClass(query);
  };

  const filled = groups.filter(({ queries }) => queries.length > 0);
  return chain(filled.map(({ queries }) => [queries[0], chain(queries.map((query) => [query, testCondition(query)]))]));
}

/** Joins each test to the one before it, as its condition says. */
function chain(tests: [QueryRecord, Sql][]): Sql {
  if (tests.length === 0) return NEVER;
  return joinSql(
    tests.map(([{ Condition }, test], index) => {
      if (index === 0) return sql`(${test})`;
      return Condition.LogicalValue === 'Or' ? sql` OR (${test})` : sql` AND (${test})`;
    }),
  );
}

/** The empty text counts as no value. An element without a value passes no test but "IS NULL". */
function testProperty(model: OpenModel, property: Property | undefined, { Operator, PropertyValue }: QueryRecord): Sql {
  const operator = Operator.LogicalValue;
  if (!property) return operator === 'IS NULL' ? ALWAYS : NEVER;
  const hasValue = someValue(property, () => ALWAYS);
  if (operator === 'IS NULL') return sql`NOT ${hasValue}`;
  if (operator === 'IS NOT NULL') return hasValue;
  const isNegated = operator === '!=';
  const positive = isNegated ? '=' : operator;
  // Nobody knows all texts of an element whole, so a part of one is enough.
  const findsParts = property === ANY_TEXT && positive === '=' && PropertyValue.Value;
  const comparison = findsParts ? 'Contains' : positive;
  const lists = comparison === '=' ? findLists(model, property, PropertyValue) : null;
  const matches = someValue(property, (column, member) =>
    lists ? isOneOf(column, lists) : compareValue(column, member, comparison, PropertyValue),
  );
  return isNegated ? sql`${hasValue} AND NOT ${matches}` : matches;
}

/** Whether the element has a value of the property that passes the test. */
function someValue(property: Property, test: (column: Sql, member: Property) => Sql): Sql {
  const inLabel = () => sql`(label GLOB ${ANY_LETTER} AND ${test(sql`label`, property)})`;
  const inValues = (which: Sql, member = property) =>
    sql`EXISTS (${VALUES_OF_ELEMENT} AND ${which} AND value GLOB ${ANY_LETTER} AND ${test(sql`value`, member)})`;
  if (property === ELEMENT_LABEL) return inLabel();
  if (property === ANY_TEXT) return sql`(${inLabel()} OR ${inValues(sql`typeof(value) = 'text'`)})`;
  // Members of the same unit are compared alike. One look-up for all is faster than one for each.
  const members = membersOf(property);
  const tests = [...new Set(members.map(({ unit }) => unit))].map((unit) => {
    const alike = members.filter((member) => member.unit === unit);
    const ids = alike.map(({ id }) => id);
    return inValues(isOneOf(sql`propertyId`, ids), alike[0]);
  });
  return sql`(${joinSql(tests, ' OR ')})`;
}

function isOneOf(column: Sql, values: readonly (string | number)[]): Sql {
  const list = values.map((value) => sql`${value}`);
  return list.length > 0 ? sql`${column} IN (${joinSql(list, ', ')})` : NEVER;
}
