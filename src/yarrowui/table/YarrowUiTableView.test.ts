/*
 * Drives the table through taps and keys on a started library and checks the texts, highlight,
 * check states and hook calls that result. `show` builds a table with mocked hooks, fills it and
 * returns helpers that read rows by position and reported taps by index. The tests share one
 * library and one root view, so each table is removed after its test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startLibrary } from '../../../test/startLibrary';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { getCheckBox, type IconCell } from './tableCells';
import { DefaultColorScheme, TABLE_COLUMN_TYPE, type TableColumn } from './tableTypes';
import { type TableRowView, YarrowUiTableView } from './YarrowUiTableView';

const { TEXT, DATE, BOOLEAN, ICON, BUTTON, LINK } = TABLE_COLUMN_TYPE;
const host = startLibrary();

type Item = Record<string, unknown>;

function show(types: Record<string, TableColumn['type']>, items: Item[], enableCellPresses = false) {
  const columns = Object.entries(types).map(([key, type]) => ({ key, type, title: key, width: 120 }));
  const table = new YarrowUiTableView<Item>(columns, null, null, enableCellPresses);
  // The table does not highlight a tapped row by itself, so the mock calls `SelectItem` as a
  // caller's hook would.
  table.OnRowTap = vi.fn((item) => table.SelectItem(item));
  table.OnLinkTap = vi.fn();
  table.FitInView(rootView());
  table.SetItems(items);
  table.Show();
  host.run();
  const row = (position: number) => table.grid.GetItemView(position) as TableRowView;
  // The third argument of `OnRowTap` is the index in `items`, not the position on screen.
  const tappedIndexes = () => vi.mocked(table.OnRowTap).mock.calls.map(([, , index]) => index);
  return { table, row, tappedIndexes };
}

const named = (...names: unknown[]) => names.map((name) => ({ name }));

afterEach(() => rootView().RemoveAllViews());

it('shows each column type, also for missing values and values that are not text', () => {
  const { row } = show({ name: TEXT, on: DATE, closed: BOOLEAN, Synced: ICON }, [
    { name: 42, on: '2021-03-05T12:00:00Z', closed: 1, IdNumber: 7 },
    { IdNumber: 8, LocalEdit: true },
    { name: null, on: null },
  ]);
  const rows = [0, 1, 2].map(row);
  // The first record gives '42' from a number and 'Yes' from 1. In the others the missing or null
  // name and date leave no text, and the missing `closed` reads as 'No'.
  expect(rows.map((view) => visibleTexts(host, view))).toEqual([
    ['42', expect.stringContaining('21'), 'Yes'],
    ['No'],
    ['No'],
  ]);
  // The first record has an `IdNumber` and no `LocalEdit`, so its icon is hidden. The second is
  // edited locally and the third has no `IdNumber`, so both show it.
  expect(rows.map(({ rowCells }) => (rowCells[3] as IconCell).icon.IsVisible())).toEqual([false, true, true]);
});

it('filters by text columns only, follows added records, and clears on a blank text', () => {
  const { table } = show({ name: TEXT, closed: BOOLEAN }, named(null, 'xNOx', 5, 'other'));
  table.ApplyFilter('No');
  table.AddItemToFront({ name: 'north' });
  table.AddItem({ name: 'south' });
  // Each `closed` cell reads 'No', yet only the names count: 'north' and 'xNOx' contain "no" in
  // some case, and 'south' does not.
  expect(table.filteredItems).toEqual(named('north', 'xNOx'));
  table.ReplaceItemAt(0, { name: 'west' });
  expect(table.filteredItems).toEqual(named('xNOx'));
  table.ApplyFilter(' ');
  // The four first records plus two added ones make 6; the replacement did not change the count.
  expect([table.filteredItems, table.grid.GetItemCount()]).toEqual([undefined, 6]);
});

it("reports a newly selected row by the record's index, and highlights it on request", () => {
  const { table, row, tappedIndexes } = show({ name: TEXT }, named('a', 'b1', 'b2'));
  table.ApplyFilter('b');
  tapText(host, 'b1');
  // The row is still the list's selected one, so this second tap is not reported.
  tapText(host, 'b1');
  // Applying the same text again changes nothing, so the highlight on 'b1' survives.
  table.ApplyFilter('b');
  expect(row(0).GetBackgroundColor()).toBe(DefaultColorScheme.TableRowSelectedCellColor);

  // Frees the selection, so the next tap on 'b1' is reported again: index 1, then 1 once more,
  // then 2 for the Down key.
  table.DeselectSelectedItem();
  tapText(host, 'b1');
  table.grid.SetFocus();
  host.keyboard.press('Down');
  expect([tappedIndexes(), table.GetSelectedItem()]).toEqual([[1, 1, 2], { name: 'b2' }]);
});

it('keeps a tap on a link from the row, until the reused cell has no link', () => {
  const { table, row, tappedIndexes } = show({ link: LINK }, [{ link: { Link: 'https://a.example', Label: 'Open' } }]);
  tapText(host, 'Open');
  expect(tappedIndexes()).toEqual([]);
  // A link without a label is incomplete, so the reused cell drops its old target and the tap
  // below reaches the row.
  table.ReplaceItemAt(0, { link: { Link: 'https://b.example' } });
  host.run();
  host.input.tap(row(0).rowCells[0]);
  expect(tappedIndexes()).toEqual([0]);
  expect(table.OnLinkTap).toHaveBeenCalledExactlyOnceWith('https://a.example');
});

it('reports cells instead of rows and links in cell-press mode', () => {
  const item = { name: 'a', link: { Link: 'https://a.example', Label: 'Open' } };
  // The empty first record puts the tapped one at index 1, which tells the index apart from the
  // column numbers 0 and 1.
  const { table, tappedIndexes } = show({ name: TEXT, link: LINK }, [{}, item], true);
  const presses: unknown[] = [];
  table.OnCellPressGesture = (...press) => presses.push(press);
  tapText(host, 'a');
  tapText(host, 'Open');
  expect([presses, tappedIndexes()]).toEqual([
    [
      [item, 1, 0],
      [item, 1, 1],
    ],
    [],
  ]);
  expect(table.OnLinkTap).not.toHaveBeenCalled();
});

it('keeps the check-all box in step with the rows', () => {
  const { table, row } = show({ check: BUTTON, name: TEXT }, named('a', 'b', 'c'));
  const state = () => [
    table.AllItemsChecked,
    table.CheckedItemsCount,
    table
      .GetCheckedItems()
      .map(({ name }) => name)
      .join(''),
  ];
  host.input.tap(table.CheckAllButton!);
  host.run();
  // Unchecking the second of three checked rows leaves 'a' and 'c', a count of 2 and a cleared
  // check-all box; the next tap brings the count back to 3 and sets the box again.
  host.input.tap(getCheckBox(row(1).rowCells[0])!);
  expect(state()).toEqual([false, 2, 'ac']);
  host.input.tap(getCheckBox(row(1).rowCells[0])!);
  expect(state()).toEqual([true, 3, 'abc']);
  table.SetItems([]);
  // With no records the box is disabled, so the tap must not turn `AllItemsChecked` on.
  host.input.tap(table.CheckAllButton!);
  expect(state()).toEqual([false, 0, '']);
});

it('selects rows by keys after a tap, and also while the focus is on a link', () => {
  const link = { Link: 'there', Label: 'Go' };
  const { row, tappedIndexes } = show({ name: TEXT, link: LINK }, [...named('A', 'B', 'C'), { name: 'D', link }]);
  tapText(host, 'A');
  host.keyboard.press('Down');
  // The focus is now on the link in row D. End is passed on to the list, which selects index 3 and
  // takes the focus, so Up then moves to 2.
  row(3).rowCells[1].SetFocus();
  for (const key of ['End', 'Up']) host.keyboard.press(key);
  expect(tappedIndexes()).toEqual([0, 1, 3, 2]);
});

it('presses cells by keys in cell-press mode', () => {
  const { table, row } = show({ name: TEXT, isClosed: BOOLEAN }, named('A', 'B'), true);
  table.OnCellPressGesture = vi.fn();
  row(0).rowCells[0].SetFocus();
  // From row 0, column 0, Down and Right lead to row 1, column 1, where Enter presses.
  for (const key of ['Down', 'Right', 'Enter']) host.keyboard.press(key);
  expect(table.OnCellPressGesture).toHaveBeenCalledExactlyOnceWith(table.items[1], 1, 1);
});
