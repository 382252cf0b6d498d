/*
 * Checks the search query model together with the editor helpers that rearrange conditions and
 * store picked values. Conditions are built in memory, passed through the real functions, and
 * compared by their stored form, label or order. Some cases depend on state outside the query,
 * namely the process time zone and the language on the host object, so they set it before the call
 * under test. Tables of cases hold the edge conditions, with the expected result as the last
 * column.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { host as hostFunctions } from '../../../pyxclientfx/core/hostFunctions';
import { findGroup, gather, moveQuery } from '../editor/rearrange';
import { findPickedEntry, storePickedEntry } from '../editor/valueEditors';
import { convertDate } from './convertDate';
import { findCorrection } from './findCorrection';
import { comparisonsFor, createOperator } from './operators';
import { Query } from './Query';
import { groupOf, QueryGroup, queriesOf } from './QueryGroup';
import { PrimitiveTypeStringToEnum, QxPrimitiveType } from './QxPrimitiveType';
import { readStoredGroups } from './readStoredGroups';

afterEach(() => {
  // Puts back the `TZ` that the date cases replace, so no later test runs in their zone.
  vi.unstubAllEnvs();
});

test('a copy of a group keeps the stored form, shares nothing and drops the template mark', () => {
  const query = new Query();
  query.SelectQuery();
  const group = groupOf(query);
  const stored = JSON.stringify(group);
  // The mark is set after `stored` was taken, so the copy can match that text only if it has
  // dropped the mark.
  query.SetFromTemplate(true);
  const copy = new QueryGroup(group);
  // JSON text follows the order in which fields were created, so this also fails if the copy has
  // the right fields in another order.
  expect(JSON.stringify(copy)).toBe(stored);
  expect(Object.keys(copy.queries[0]).join(' ')).toBe(
    'm_id m_displayLabel m_selected m_fromTemplate Condition Operator QxClass QxProperty PropertyValue ClassIndex PropertyIndex',
  );
  expect(query.GetQueryId()).toMatch(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/);
  // Writing to the copy must leave the original's null in place, which shows that the nested
  // record is not shared.
  copy.queries[0].PropertyValue.Value = 'changed';
  expect(query.PropertyValue.Value).toBeNull();
});

test('a label has one line for each condition, and no value after a null test', () => {
  const [first, second] = [new Query(), new Query()];
  for (const query of [first, second]) {
    query.QxClass.DisplayLabel = 'Pipe';
    query.QxProperty.DisplayLabel = 'Size';
    query.PropertyValue.DisplayValue = '5';
  }
  // The display value '5' stays on the second condition, so its absence from the label comes from
  // the operator alone.
  second.Operator = createOperator('IS NOT NULL');
  expect(groupOf(first, second).GetDisplayLabel()).toBe('Pipe.Size = 5 \nAnd Pipe.Size Has a Value');
});

// The empty array for 'double' counts as standard values and removes the order comparisons. The
// last row differs from the first only in its capital D, and must yield a type without a list:
// null would give the comparisons for any type.
test.each([
  ['dateTime', null, '< <= = >= > IS NULL IS NOT NULL'],
  ['AuthorityIssuedCode', null, '= != Like Contains IS NULL IS NOT NULL'],
  ['point2d', null, '= !='],
  ['double', [], '= != IS NULL IS NOT NULL'],
  ['DateTime', null, undefined],
])('the comparisons for the type %s with the standard values %j', (name, values, expected) => {
  const operators = comparisonsFor(PrimitiveTypeStringToEnum(name), values);
  expect(operators?.map(({ LogicalValue }) => LogicalValue).join(' ')).toBe(expected);
});

// A text without a zone is taken as universal time. Read as local time, 10:00 in Helsinki would
// become 08:00Z in January, and midnight in Chicago 06:00Z.
test.each([
  ['Europe/Helsinki', '2020-01-05T10:00', true, '2020-01-05T10:00:00.000Z'],
  ['America/Chicago', '2020-01-05', true, '2020-01-05T00:00:00.000Z'],
  ['America/Chicago', '2020-01-05T10:00:00Z', false, '2020-01-05T10:00:00.000Z'],
  ['UTC', 'soon', true, undefined],
])('in the zone %s, the date %s keeps its clock reading', (zone, text, isUserInput, expected) => {
  vi.stubEnv('TZ', zone);
  const query = new Query();
  query.QxProperty.QxPrimitiveType = QxPrimitiveType.DateTime;
  // The old `DateValue` shows that a text which is no date, such as 'soon', clears the field
  // instead of leaving a stale date.
  Object.assign(query.PropertyValue, { Value: text, DateValue: 'from before' });
  convertDate(query, isUserInput);
  expect(query.PropertyValue.DateValue).toBe(expected);
});

/** "a bc" is a group of one condition and a group of two. */
const parse = (text: string) =>
  text.split(' ').map((ids) => groupOf(...Array.from(ids, (m_id) => Object.assign(new Query(), { m_id }))));
/**
 * The reverse of `parse`: each group becomes a word made of its conditions' ids.
 */
const print = (groups: QueryGroup[]) => groups.map(({ queries }) => queries.map((q) => q.m_id).join('')).join(' ');

// A step crosses a group border before it enters another group: 'b' moving up from 'bc' first
// stands alone between 'a' and 'c'. A lone condition passes a whole group at once, as 'a' passes
// 'bc'. At either end of the search nothing changes.
test.each([
  ['a bc', 'a', -1, 'a bc'],
  ['a bc', 'a', 1, 'bc a'],
  ['a bc', 'b', -1, 'a b c'],
  ['a bc', 'b', 1, 'a cb'],
  ['abc d', 'c', 1, 'ab c d'],
  ['ab c', 'c', 1, 'ab c'],
] as const)('in "%s", moving %s by %d gives "%s"', (before, id, step, after) => {
  const groups = parse(before);
  moveQuery(groups, id, step);
  expect(print(groups)).toBe(after);
});

test('conditions are grouped in the order of ticking, at the place of the first', () => {
  const groups = parse('a b c');
  const [a, , c] = queriesOf(groups);
  // 'c' was ticked first, so the new group stands at its place behind 'b' and lists 'c' before
  // 'a'.
  gather(groups, [c, a], findGroup(groups, c.GetQueryId()));
  expect(print(groups)).toBe('b ca');
});

// Decimal points change to the language's sign only in numbers. A comma already there leaves the
// text alone, and in English '2,125' can then mean 2125 or 2.125, which brings the correction.
// Dates with points are read with the day first whatever the language: '1.6.2025' becomes
// 2025-06-01, without its midnight time. Slashes or a leading year of four digits keep a date as
// it is.
test.each<
  [language: string, type: keyof typeof QxPrimitiveType, stored: string, typed: string, correction: string | null]
>([
  ['de', 'Double', '2.125 m', '2,125 m', null],
  ['de', 'Double', `20' 6.125"`, `20' 6,125"`, null],
  ['en', 'Double', '2.125 m', '2.125 m', null],
  ['de', 'String', '2.125', '2.125', null],
  // Earlier versions stored what had been typed.
  ['de', 'Double', '2,5', '2,5', null],
  ['en', 'Double', '2,125', '2,125', 'Size: Enter 2125 or 2.125'],
  ['en-US', 'DateTime', '1.6.2025', '2025-06-01', null],
  ['en-US', 'DateTime', '13.06.25 10:30', '2025-06-13 10:30:00', null],
  ['en-US', 'DateTime', '6/1/2025', '6/1/2025', null],
  ['ko', 'DateTime', '2025. 6. 1.', '2025. 6. 1.', null],
])('in the language "%s", a stored %s of "%s" is shown as "%s"', (language, type, Value, typed, correction) => {
  // The language must be set before `readStoredGroups` runs, because that call puts in the decimal
  // sign.
  hostFunctions.__PYXCLIENTFXJS_LOCALE = language;
  const query = new Query();
  Object.assign(query.QxProperty, { DisplayLabel: 'Size', QxPrimitiveType: QxPrimitiveType[type] });
  query.PropertyValue.Value = Value;
  const groups = readStoredGroups([groupOf(query)]);
  expect([groups[0].queries[0].PropertyValue.Value, findCorrection(groups)]).toEqual([typed, correction]);
  hostFunctions.__PYXCLIENTFXJS_LOCALE = undefined;
});

test('a value that was picked from a list is no typed number, and keeps its place there', () => {
  hostFunctions.__PYXCLIENTFXJS_LOCALE = 'de';
  const query = new Query();
  const entries = [0.5, 1.125].map((Value) => ({ DisplayLabel: `DN ${Value}`, Value }));
  Object.assign(query.QxProperty, { QxPrimitiveType: QxPrimitiveType.Double, StandardValues: entries });
  // The property has standard values, so `isPicked` holds: the German decimal comma is not applied
  // and no correction is sought. The entry must still be found at position 1.
  storePickedEntry(query.PropertyValue, entries[1], 1);
  const groups = readStoredGroups([groupOf(query)]);
  expect([findCorrection(groups), findPickedEntry(entries, groups[0].queries[0].PropertyValue)]).toEqual([null, 1]);
  hostFunctions.__PYXCLIENTFXJS_LOCALE = undefined;
});
