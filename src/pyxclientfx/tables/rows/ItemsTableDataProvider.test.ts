/*
 * Checks the in-memory row provider through its public calls: sorting by column type, tie-breaking
 * along secondary columns, and the text filter. Each test builds columns and rows with
 * `providerOf`, applies a sort or filter, and compares the resulting order as indices into the
 * original rows. Those indices stay the same however the listing changes, so they show which rows
 * are listed and where.
 */
import { beforeAll, expect, test } from 'vitest';
import { column, providerOf, rowOf } from '../../../../test/data/tableData';
import { SortDirection } from '../../core/enums';
import { registerStandardConverters } from '../../properties/converters/TypeConverterManager';
import { TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import { recordOf } from './cells';
import type { ItemsTableDataProvider } from './ItemsTableDataProvider';

const { TEXT, DATE, BOOLEAN, ICON } = TABLE_COLUMN_TYPE;

// Sorting gets its comparison from `TypeConverterManager`, so the converters have to be registered
// before the first sort.
beforeAll(registerStandardConverters);

/**
 * Turns each listed position back into the row's index among all rows.
 */
async function listing(provider: ItemsTableDataProvider) {
  return Array.from({ length: await provider.Count }, (_, position) =>
    provider.GetRowIndexFromFilteredRowIndex(position),
  );
}

test.each([
  ['texts', TEXT, ['b', undefined, 'C', 'a'], [1, 3, 0, 2]],
  ['dates', DATE, [new Date(2025, 0, 1), new Date(2024, 5, 1), null], [2, 1, 0]],
  ['booleans', BOOLEAN, [true, false], [1, 0]],
  ['properties, by their converter', 'int', [10, 9, 100], [1, 0, 2]],
])('sorts %s in both directions, with missing values first', async (_name, type, values, order) => {
  const { provider } = providerOf(
    [column('A', type)],
    values.map((value) => [value]),
  );
  provider.Sort(0, SortDirection.Ascending);
  expect(await listing(provider)).toEqual(order);
  provider.Sort(0, SortDirection.Descending);
  // An exact reversal can be expected only because no two values in a case are equal. Tied rows
  // would keep their relative order in both directions, since the array sort is stable.
  expect(await listing(provider)).toEqual([...order].reverse());
});

test('ties follow the chain of secondary columns in the same direction, and a circular chain ends', async () => {
  const columns = [
    column('A', ICON, { secondarySortColumn: 1 }),
    column('B', TEXT, { secondarySortColumn: 2, sortIgnoreCase: true }),
    column('C', 'int', { secondarySortColumn: 0 }),
  ];
  // Column A is an icon column and ties everywhere. Descending by B puts 'y' first and the row
  // without cells last, while 'X' and 'x' tie without case. Column C then puts 2 before 1, which
  // gives 2, 1, 0, 3. C points back to A, which is already in the chain, so the chain stops there.
  const { provider, rows } = providerOf(columns, [[0, 'X', 1], [0, 'x', 2], [0, 'y', 0], []]);
  provider.Sort(0, SortDirection.Descending);
  expect(await listing(provider)).toEqual([2, 1, 0, 3]);
  expect(provider.SortDispatcher(rows[0], rows[1], 0, SortDirection.Ascending)).toBeLessThan(0);
});

test('the text filter searches text values and the shown text of properties, also in added rows', async () => {
  const columns = [column('A'), column('B', 'text'), column('C', BOOLEAN)];
  const { provider, rows } = providerOf(columns, [['xABCy'], ['', 'abc'], ['', 'other'], [12, '', 'abc'], []]);
  // The record's display text replaces its value in the search, so row 1 no longer matches
  // although its value is 'abc'. Row 2 matches for the opposite reason.
  recordOf(rows[1].GetCell(1))!.DisplayValue = 'hidden';
  recordOf(rows[2].GetCell(1))!.DisplayValue = 'abc';
  // A cell's own `displayValue` is shown in the table but isn't searched, so row 3 stays out.
  rows[3].GetCell(0)!.displayValue = 'abc';
  provider.ApplyFilter('abc', true);
  expect(await listing(provider)).toEqual([2]);
  provider.ApplyFilter('abc', false);
  // Both calls return the index among all rows, even for 'no', which the filter keeps out of the
  // listing.
  expect([provider.AddRow(rowOf(columns, ['no'])), provider.AddRow(rowOf(columns, ['Abc']))]).toEqual([5, 6]);
  // Three of the seven rows are listed, so position 3 is past the end.
  expect([await listing(provider), await provider.UnfilteredCount, await provider.GetRow(3)]).toEqual([
    [0, 2, 6],
    7,
    undefined,
  ]);
});
