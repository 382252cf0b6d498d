/*
 * Checks which cell values pass the filter of a table with a single column. The tests set
 * conditions or listed values on the column's filter, then send cells through the table's own
 * filter collection, so the way the parts are joined is covered too.
 */
import { beforeAll, expect, test } from 'vitest';
import { column, rowOf } from '../../../../test/data/tableData';
import { startFramework } from '../../../../test/startFramework';
import { TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import { TableView } from '../TableView';
import { FilterCompositionLogicalOperator, FilterOperator } from './FilterOperator';

const { TEXT, DATE, ICON } = TABLE_COLUMN_TYPE;

beforeAll(() => void startFramework());

/**
 * The returned function evaluates the filters anew at each call, so a test can change them between
 * two calls.
 */
function filterOn(type: TABLE_COLUMN_TYPE | string, filterCaseSensitive?: boolean) {
  const columns = [column('A', type, { filterCaseSensitive })];
  const table = new TableView(columns);
  table.SetColumnFilteringEnabled(true);
  const passing = (...values: unknown[]) =>
    values.filter((value) => table.FilterDescriptors!.EvaluateRow(rowOf(columns, [value])));
  return { filter: table.GetColumn(0)!.ColumnFilterDescriptor, passing };
}

// Each entry gives the column type, operator, filter value, cells and the cells that should pass.
// An operator that the converter doesn't support passes nothing, as IsLessThan does for text. An
// unset value with IsEqualTo makes the filter inactive, so both cells pass.
test.each([
  [TEXT, 'StartsWith', 'ab', ['ABC', 'cab', undefined], ['ABC']],
  [TEXT, 'IsEqualTo', 'ab', ['AB', 'ab'], ['ab']],
  [TEXT, 'IsContainedIn', 'abc', ['b', 'abcd'], ['b']],
  [TEXT, 'IsEmpty', 'UNSET', ['', 'a', undefined], ['', undefined]],
  [TEXT, 'IsEqualTo', 'UNSET', ['a', 'UNSET'], ['a', 'UNSET']],
  [TEXT, 'IsLessThan', 'z', ['a'], []],
  [TEXT, 'IsNotNull', 'UNSET', ['a'], []],
  [ICON, 'Contains', '1', [213, 5], [213]],
  ['int', 'IsGreaterThan', 9, [10, 9, undefined], [10]],
  ['int', 'StartsWith', 1, [10], []],
] as const)('in a column of type %s, %s %s', (type, operator, value, cells, passed) => {
  const { filter, passing } = filterOn(type);
  Object.assign(filter.FieldFilter.Filter1, { Operator: FilterOperator[operator], Value: value });
  expect(passing(...cells)).toEqual(passed);
});

test('a row must pass the listed values and the conditions, which are joined by And or Or', () => {
  const { filter, passing } = filterOn(TEXT, true);
  const { FieldFilter, DistinctFilter } = filter;
  const cells = ['ab', 'ac', 'cb', 'Ac'];
  FieldFilter.LogicalOperator = FilterCompositionLogicalOperator.Or;
  Object.assign(FieldFilter.Filter1, { Operator: FilterOperator.StartsWith, Value: 'a' });
  expect(passing(...cells)).toEqual(['ab', 'ac']);
  Object.assign(FieldFilter.Filter2, { Operator: FilterOperator.EndsWith, Value: 'b' });
  expect(passing(...cells)).toEqual(['ab', 'ac', 'cb']);
  // The second 'ab' is already listed and changes nothing. 'Ac' is listed but meets neither
  // condition, and 'ac' meets the first but isn't listed.
  for (const value of ['ab', 'cb', 'Ac', 'ab']) DistinctFilter.AddDistinctValue(value);
  expect([[...DistinctFilter.DistinctValues], passing(...cells)]).toEqual([
    ['ab', 'cb', 'Ac'],
    ['ab', 'cb'],
  ]);
  // Now 'cb' fails as well, since it doesn't start with 'a'.
  FieldFilter.LogicalOperator = FilterCompositionLogicalOperator.And;
  expect(passing(...cells)).toEqual(['ab']);
  filter.Member = 'no such column';
  expect([filter.IsActive, passing(...cells)]).toEqual([false, cells]);
});

test('listed values match as the converter compares: across kinds, by day, and by another operator', () => {
  const numbers = filterOn('int');
  // The text ' 12 ' is of another kind than the listed number, so the converter compares them
  // instead of the key lookup.
  for (const value of [12, null]) numbers.filter.DistinctFilter.AddDistinctValue(value);
  expect(numbers.passing(12, ' 12 ', 13, undefined)).toEqual([12, ' 12 ', undefined]);
  // The values listed before keep testing for equality. Only 20 is compared by the new operator,
  // which 21 passes and 20 itself doesn't.
  numbers.filter.DistinctFilter.DistinctValuesComparisonOperator = FilterOperator.IsGreaterThan;
  numbers.filter.DistinctFilter.AddDistinctValue(20);
  expect(numbers.passing(13, 20, 21)).toEqual([21]);

  const days = filterOn(DATE);
  const noon = new Date(2024, 2, 5, 12);
  days.filter.DistinctFilter.AddDistinctValue(new Date(2024, 2, 5));
  expect(days.passing(noon, new Date(2024, 2, 6))).toEqual([noon]);
  // Noon finds the entry that was added as midnight, because both fall on the same day.
  expect(days.filter.DistinctFilter.RemoveDistinctValue(noon)).toBe(true);
  expect(days.filter.IsActive).toBe(false);
});
