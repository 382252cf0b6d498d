/*
 * Drives a table through a running host and checks sorting, filtering, cell display, selection by
 * keys, cell editing and the filter dialog. A test shows a small table with `ShownTable.show`,
 * presses headers, cells, keys or dialog buttons, and then reads back the visible lines, the
 * selection or the stored values. The host is started once and shared by all tests. Counts and
 * rows arrive through promises, so a step whose effect is read afterwards is awaited, or followed
 * by `host.settle()`.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import { column, providerOf } from '../../../test/data/tableData';
import { findViews, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { tapText, visibleTexts } from '../../../test/visibleTexts';
import { retype } from '../../../test/widgets/propertyEditors';
import { ShownTable } from '../../../test/widgets/shownTable';
import { CheckBoxControl } from '../controls/CheckBoxControl';
import { SelectionMode } from '../core/enums';
import { Promise } from '../core/Promise';
import { findFocusedEditor, PropertyEditor } from '../properties/editors/PropertyEditor';
import { TextInputView } from '../text/TextInputView';
import { ColorScheme } from '../theming/ColorScheme';
import { TABLE_COLUMN_TYPE } from './columns/ColumnDescription';
import { ColumnFilteringDialog } from './dialogs/ColumnFilteringDialog';
import { isChecked } from './dialogs/checkBoxes';
import { recordOf } from './rows/cells';

const { TEXT, DATE, BOOLEAN } = TABLE_COLUMN_TYPE;

/**
 * Assigned in `beforeAll`, so code that runs while the tests are being declared must not read it.
 * The callbacks in the tables of cases take it when they run.
 */
let host: Host;
beforeAll(() => {
  host = startFramework();
});

/**
 * The tags stand in the order b, c, a, so that unsorted (bca), ascending (abc) and descending
 * (cba) listings all differ. The bolts 8, 4, 12 would come out as 12, 4, 8 if they were sorted as
 * text.
 */
function showValves() {
  const columns = [column('Tag'), column('Service', 'text'), column('Bolts', 'int')];
  return ShownTable.show(host, columns, [
    ['b', 'Water', 8],
    ['c', 'Air', 4],
    ['a', 'Water', 12],
  ]);
}

/**
 * Takes the first character of each line, which is the tag only while Tag is the first displayed
 * column and its values have one letter.
 */
async function tags(shown: ShownTable) {
  return (await shown.lines()).map((line) => line[0]).join('');
}

describe('sorting and the text filter', () => {
  test('a header sorts, reverses and remembers its direction, whichever columns are hidden or moved', async () => {
    const shown = await showValves();
    const chevrons = () => shown.table.DisplayedColumns.map((each) => each.m_sortIconView!.IsVisible());
    shown.toggleColumn('Service');
    // With Service hidden, display index 1 is Bolts, whose `ColumnIndex` is still 2. Ascending
    // bolts are 4, 8, 12, which gives the tags c, b, a.
    await shown.clickHeader(1);
    expect(await tags(shown)).toBe('cba');
    await shown.clickHeader(1);
    await shown.clickHeader(0);
    expect(chevrons()).toEqual([true, false]);
    shown.toggleColumn('Service');
    // The columns are now Tag, Bolts, Service. The sort mark must stay with Tag, although the
    // other two changed places.
    shown.table.ReorderColumn(2, 1);
    expect(chevrons()).toEqual([true, false, false]);
    // Bolts was left descending when Tag took over the sort. Returning to it keeps that direction,
    // so the numbers run 12, 8, 4 and not 4, 8, 12.
    await shown.clickHeader(1);
    expect((await shown.lines()).map((line) => line.split(' ')[1])).toEqual(['12', '8', '4']);
  });

  test('a sort keeps the selected positions, automatically, and a row is found where it is listed', async () => {
    const shown = await showValves();
    const { table, rows } = shown;
    await shown.click(0);
    // The spy is installed after the click, so it records just the selection that the sort causes.
    const onSelected = vi.spyOn(table, 'OnItemSelected');
    await shown.clickHeader(0);
    // Position 0 held b when it was clicked. Sorted by tag it holds a, which is `rows[2]`, and the
    // event reports that row as selected automatically.
    expect(onSelected.mock.calls.map(([item, , index, isAutomatic]) => [item, index, isAutomatic])).toEqual([
      [rows[2], 0, true],
    ]);
    // `rows[1]` is c, listed last after the sort, so its id is 2 and not its original index 1.
    table.SelectItem(rows[1], true);
    expect(table.GetSelectedItemIds()).toEqual([2]);
  });

  test('a filter keeps the sort, and a selected row that it hides comes back unselected', async () => {
    const shown = await showValves();
    await shown.clickHeader(0);
    await shown.click(2);
    shown.table.ApplyFilter('water');
    // The same text with another case rule changes nothing. If it were applied, lower-case "water"
    // would match no row, because the cells say "Water".
    shown.table.ApplyFilter('water', true);
    expect(await tags(shown)).toBe('ab');
    shown.table.ApplyFilter('  ');
    expect([await tags(shown), shown.selected]).toEqual(['abc', []]);
  });

  test('applying the filters again keeps the text filter and its case rule', async () => {
    const shown = await showValves();
    // With case respected, "A" occurs only in "Air". If the second pass lost the case rule, the a
    // in "Water" would match as well and all three rows would be listed.
    shown.table.ApplyFilter('A', true);
    shown.table.RefreshTable(true, true);
    expect(await tags(shown)).toBe('c');
  });

  test('the count of an earlier reload is dropped', async () => {
    const shown = await showValves();
    let deliver = (_count: number) => {};
    // Only the next read of `Count` gets this pending promise. The reload that the filter causes
    // reads the real count, which is 1.
    vi.spyOn(shown.table.GetDataProvider()!, 'Count', 'get').mockReturnValueOnce(
      new Promise((resolve) => {
        deliver = resolve;
      }),
    );
    shown.table.ReloadTable();
    shown.table.ApplyFilter('Air');
    await host.settle();
    // The old count of 3 arrives after the newer one. If it were accepted, the list would have two
    // positions with no row behind them.
    deliver(3);
    await host.settle();
    expect(shown.table.m_listView.GetItemCount()).toBe(1);
  });
});

describe('rows', () => {
  test('cells show their values by type, and a missing cell is empty', async () => {
    const columns = [column('A', BOOLEAN), column('B', DATE), column('C', 'float'), column('D', 'boolean')];
    // The second row has one cell and the third has none, so the remaining columns must show empty
    // text instead of failing.
    const shown = await ShownTable.show(host, columns, [[true, new Date(2024, 2, 5), 3, false], [false], []]);
    // A display value takes the place of the text made from the value, so this cell shows "Never"
    // and not "False".
    shown.rows[1].GetCell(0)!.displayValue = 'Never';
    shown.table.ReloadTable();
    expect(await shown.lines()).toEqual([expect.stringMatching(/^True .*24 3\.0 False$/), 'Never', '']);
  });

  test("a cell's colours win over the row's, and don't stay on a reused view", async () => {
    const shown = await showValves();
    const { table, rows } = shown;
    // A colour of 0 counts as not set. The text colour therefore falls back from the cell to the
    // row, while the background comes from the cell.
    rows[0].colors = { foreColor: 0x111111ff, backColor: 0 };
    rows[0].GetCell(0)!.colors = { foreColor: 0, backColor: 0x222222ff };
    table.SetTableBackgroundColor(1, 2, 3);
    table.SetAlternateRowColors(true);
    await host.settle();
    const text = () => table._GetRowView(0)!.m_rowCells[0].m_textView!;
    expect([text().GetTextColor(), text().GetBackgroundColor()]).toEqual([0x111111ff, 0x222222ff]);
    // Position 0 falls through to the table's background, 1, 2, 3 packed as 0x010203ff. Position 1
    // is odd, and there the alternate colour goes before the table's.
    const backgrounds = [0, 1].map((position) => table._GetRowView(position)!.GetBackgroundColor());
    expect(backgrounds).toEqual([0x010203ff, ColorScheme.Current.TableRowAlternateBackgroundColor]);
    // Sorting puts row a, which has no colours of its own, at position 0. The colours of b must be
    // gone from that position.
    await shown.clickHeader(0);
    expect([text().GetTextColor(), text().GetBackgroundColor()]).toEqual([
      ColorScheme.Current.TableRowForegroundColor,
      ColorScheme.Transparent,
    ]);
  });

  test('on a tablet Multiple toggles, Extended ignores Shift, and a long press on an editable cell reaches its row', async () => {
    const shown = await showValves();
    await shown.click(0);
    await shown.click(2, 0, { shift: true });
    shown.table.SetSelectionMode(SelectionMode.Multiple);
    // Position 2 is selected beforehand. The taps switch 0 on, 1 on and 0 off again, leaving 1 and
    // 2. Had Shift selected the range 0 to 2, the same taps would leave 0 and 2.
    for (const position of [0, 1, 0]) await shown.click(position);
    expect(shown.selected).toEqual([1, 2]);
    const onLongPressed = vi.spyOn(shown.table, 'OnItemLongPressed');
    host.input.longPress(shown.cell(1, 2));
    expect(onLongPressed).toHaveBeenCalledWith(shown.rows[1], shown.table._GetRowView(1), 1);
  });
});

describe('arrow keys', () => {
  const { Single, Multiple, Extended, UserSingle } = SelectionMode;

  // A case gives the mode, the keys and the selected positions at the end. A plus sign before a
  // key means that Shift is held. Position 0 is clicked first and position 2 is disabled, so
  // moving down goes 0, 1, 3, 4 and then stays at 4. In the fourth case, Up from 3 skips 2 and
  // selects 1 alone.
  test.each<[string, SelectionMode, string, number[]]>([
    ['skip a disabled row and stop at the end', Extended, 'Down Down Down Down', [4]],
    ['extend the selection with Shift', Extended, '+Down +Down', [0, 1, 3]],
    ['shrink it again', Multiple, '+Down +Down +Up', [0, 1]],
    ['leave a range from its inside', Extended, '+Down +Down Up', [1]],
    ['ignore Shift in Single mode', Single, '+Down', [1]],
    ['ignore Shift in UserSingle mode', UserSingle, '+Down', [1]],
  ])('%s', async (_name, mode, keys, selected) => {
    const shown = await ShownTable.show(host, [column('Tag')], [['a'], ['b'], ['c'], ['d'], ['e']]);
    shown.rows[2].isDisabled = true;
    shown.table.SetSelectionMode(mode);
    await shown.click(0);
    for (const key of keys.split(' ')) host.keyboard.press(key.replace('+', ''), { shift: key.startsWith('+') });
    await host.settle();
    expect(shown.selected).toEqual(selected);
  });
});

describe('cell editing', () => {
  // The first press marks the cell and must not open an editor; the second one opens it. Starts
  // from a cell that is not marked yet, and leaves the new text typed but not committed.
  async function edit(shown: ShownTable, position: number, displayIndex: number, text: string) {
    await shown.click(position, displayIndex);
    expect(findViews(PropertyEditor)).toEqual([]);
    await shown.click(position, displayIndex);
    retype(host, findViews(TextInputView)[0], text);
  }

  test('the second press opens the editor, and a number is stored as a number', async () => {
    const shown = await showValves();
    // Bolts moves to the front, so it is edited at display index 0, yet its value is still read
    // from cell 2 below. Mixing up the two indexes would show here.
    shown.table.ReorderColumn(2, 0);
    await host.settle();
    await edit(shown, 1, 0, '10');
    host.keyboard.press('Enter');
    expect((await shown.lines())[1]).toBe('10 c Air');
    expect(recordOf(shown.rows[1].GetCell(2))!.Value).toBe(10);
    // Enter has closed the editor and the focus is back on the list, so Down goes on from the
    // edited row 1 to row 2.
    host.keyboard.press('Down');
    expect(shown.table.GetSelectedItemIds()).toEqual([2]);
  });

  // Several of these ways move or remove the edited cell. The commit has to come first, while its
  // row and column can still be named.
  test.each<[string, (shown: ShownTable) => unknown]>([
    ['another cell of the row is pressed', (shown) => shown.click(0, 2)],
    ['the row is scrolled away', ({ table }) => table.ScrollItemIntoView(90)],
    ['the table is sorted', ({ table }) => table.SortColumn(2)],
    ['a column is hidden', (shown) => shown.toggleColumn('Tag')],
    ['the table is destroyed', ({ table }) => rootView().RemoveView(table)],
  ])('typed text is committed once, and the editor closes, when %s', async (_name, leave) => {
    // The bolts fall from 0 to -99, so sorting them in ascending order turns the list round and
    // takes the edited row from position 0 to the end. A hundred rows also leave enough to scroll
    // the first one away.
    const values = Array.from({ length: 100 }, (_, row) => ['tag', 'Air', -row]);
    const shown = await ShownTable.show(
      host,
      [column('Tag'), column('Service', 'text'), column('Bolts', 'int')],
      values,
    );
    // Returning true keeps the value out of the record. The spy holds the record itself, so a
    // stored value would make the check below see "Oil" in place of "Air".
    const onChanged = vi.spyOn(shown.table, 'OnPropertyValueChanged').mockReturnValue(true);
    await edit(shown, 0, 1, 'Oil');
    await leave(shown);
    await host.settle();
    // One call is expected, with the position 0 and display index 1 that the cell had while it was
    // edited. Hiding Tag moves Service to index 0, but the reported index must still be 1.
    expect(onChanged.mock.calls).toEqual([[{ Value: 'Air' }, { Typename: 'text' }, 'Oil', 0, 1]]);
    expect(findViews(PropertyEditor)).toEqual([]);
  });

  test('Escape discards typed text and returns to the rows', async () => {
    const shown = await showValves();
    await edit(shown, 0, 2, '99');
    host.keyboard.press('Escape');
    expect([(await shown.lines())[0], findViews(PropertyEditor)]).toEqual(['b Water 8', []]);
    // Down has to reach the list and not a closed editor, so the selection moves from row 0 to row
    // 1.
    host.keyboard.press('Down');
    expect(shown.table.GetSelectedItemIds()).toEqual([1]);
  });

  test('a press on a read-only cell opens no editor, and leaves the cell that was pressed before marked', async () => {
    const shown = await showValves();
    recordOf(shown.rows[0].GetCell(1))!.IsReadonly = true;
    // Bolts is marked first, then the read-only Service cell is pressed twice. The second of these
    // presses would open an editor if the cell were editable.
    for (const displayIndex of [2, 1, 1]) await shown.click(0, displayIndex);
    expect(findViews(PropertyEditor)).toEqual([]);

    await shown.click(1, 2);
    // This press on the read-only cell must not take the mark away from the Bolts cell of row 1,
    // so the next press there counts as the second one and opens the editor.
    await shown.click(0, 1);
    await shown.click(1, 2);
    expect(findViews(PropertyEditor)).toHaveLength(1);
  });
});

describe('the filter dialog', () => {
  // Takes the column's key, which stays valid when columns are hidden or moved, and returns the
  // first dialog that is found.
  async function openDialog({ table }: ShownTable, key: string) {
    await host.settle();
    host.input.tap(table.GetColumnByKey(key)!.m_filterButton!);
    await host.settle();
    return findViews(ColumnFilteringDialog)[0];
  }
  const box = (label: string) => findViews(CheckBoxControl).find((each) => each.GetLabel() === label)!;

  test('it filters its own column while another is hidden, and works again after the filters were cleared', async () => {
    const shown = await showValves();
    const { table } = shown;
    for (const round of [0, 1]) {
      // Service is hidden in the first round and shown again in the second, so Bolts is filtered
      // at both display positions. Without 8, the rows c and a remain, in their unsorted order.
      shown.toggleColumn('Service');
      await openDialog(shown, 'Bolts');
      host.input.tap(box('8'));
      tapText(host, 'Filter');
      expect([round, await tags(shown), table.m_sortColumnIndex]).toEqual([round, 'ca', null]);
      expect(table.GetColumnByKey('Bolts')!.m_filterIconView!.GetColor()).toBe(
        ColorScheme.Current.TableFilterColumnActive,
      );
      table.ClearFilter();
    }
  });

  test('it shows the stored filter, and clearing brings the text filter back', async () => {
    const shown = await showValves();
    shown.table.ApplyFilter('water');
    await openDialog(shown, 'Tag');
    // After the two taps on "Select all" and the one on c, c is the only ticked value, as the
    // check after reopening confirms.
    for (const label of ['Select all', 'Select all', 'c']) host.input.tap(box(label));
    tapText(host, 'Filter');
    // Row c contains "Air" and not "water", so the column filter has replaced the text filter and
    // not narrowed it.
    expect(await tags(shown)).toBe('c');
    // Hiding and showing another column must not lose the filter that is stored for Tag.
    shown.toggleColumn('Bolts');
    shown.toggleColumn('Bolts');
    await openDialog(shown, 'Tag');
    expect(['a', 'b', 'c'].map((label) => isChecked(box(label)))).toEqual([false, false, true]);
    tapText(host, 'Clear filter');
    expect([await tags(shown), findViews(ColumnFilteringDialog)]).toEqual(['ba', []]);
  });

  test('conditions take text that is still being typed, also in a read-only column', async () => {
    const shown = await showValves();
    recordOf(shown.rows[0].GetCell(2))!.IsReadonly = true;
    const section = (await openDialog(shown, 'Bolts')).m_fieldFilters!;
    // The conditions are "less than 5" and "greater than 9", joined by Or below. Of 8, 4 and 12,
    // this keeps 4 and 12, the rows c and a. Nothing commits the typed texts before Filter is
    // pressed.
    for (const [index, [option, text]] of (
      [
        [2, '5'],
        [4, '9'],
      ] as const
    ).entries()) {
      host.input.tap(section.Conditions[index].ActiveBox);
      section.Conditions[index].OperatorDropDown.SelectOption(option);
      retype(host, findViews(TextInputView)[index], text);
    }
    section.LogicalDropDown.SelectOption(1);
    tapText(host, 'Filter');
    expect(await tags(shown)).toBe('ca');
    const texts = visibleTexts(host, (await openDialog(shown, 'Bolts')).m_fieldFilters!);
    expect(texts.slice(1)).toEqual(['Is less than', '5', 'Or', 'Is greater than', '9']);
  });

  test('the controls of a condition have accessible names', async () => {
    const dialog = await openDialog(await showValves(), 'Service');
    const { ActiveBox, OperatorDropDown, Editor, CaseButton } = dialog.m_fieldFilters!.Conditions[1];
    const controls = [ActiveBox, OperatorDropDown, ...findViews(TextInputView, Editor), CaseButton!];
    expect(controls.map((control) => control._Describe().name)).toEqual([
      'Second condition',
      'Second condition: Operator',
      'Second condition: Value',
      'Second condition: Match case',
    ]);
    // No button has closed this dialog, and `openDialog` takes the first one that it finds.
    dialog.Dismiss();
  });

  test('it opens with no disabled editor focused, and closing it changes nothing', async () => {
    const shown = await showValves();
    const dialog = await openDialog(shown, 'Service');
    expect(findFocusedEditor()).toBeNull();
    const [condition] = dialog.m_fieldFilters!.Conditions;
    // Its colours show that it is disabled.
    expect(host.nativeOf(condition.CaseButton!).opacity).toBe(1);
    // These presses change the dialog's controls. As Filter is not pressed, none of it may reach
    // the column's own descriptor, which is checked after the dialog is dismissed.
    for (const control of [box('Air'), condition.ActiveBox, condition.CaseButton!]) host.input.tap(control);
    condition.OperatorDropDown.SelectOption(8);
    expect(condition.Editor.IsVisible()).toBe(false);
    dialog.Dismiss();
    const { IsActive, FieldFilter } = shown.table.GetColumnByKey('Service')!.ColumnFilterDescriptor;
    expect([IsActive, FieldFilter.Filter1.IsCaseSensitive]).toEqual([false, false]);
  });

  test('with more values than it lists, Filter hides no row unless a value was unticked', async () => {
    // 7 and 2500 have no common factor, so each number from 0 to 2499 occurs exactly once, in
    // mixed order.
    const values = Array.from({ length: 2500 }, (_, row) => [(row * 7) % 2500]);
    const shown = await ShownTable.show(host, [column('N', 'int')], values);
    // The list of values is sorted and stops at 1000. If Filter took the listed values as the
    // allowed ones, 1500 rows would disappear.
    expect([...(await shown.table.GetColumn(0)!.GetDistinctValues())]).toEqual([...Array(1000).keys()]);
    await openDialog(shown, 'N');
    tapText(host, 'Filter');
    expect(await shown.table.GetDataProvider()!.Count).toBe(2500);
  });

  // A case gives the column, the rows, the expected height of the dialog and the labels in its
  // list of values. Two times on the same day must give a single label.
  test.each([
    ['a boolean column', column('A', BOOLEAN), [[true], [false], [true]], 310, ['False', 'True']],
    [
      'one day at two times',
      column('A', DATE),
      [[new Date(2024, 2, 5, 8)], [new Date(2024, 2, 5, 9)]],
      530,
      [expect.any(String)],
    ],
    ['no rows', column('A', 'enum'), [], 530, []],
    [
      'no cell and no section',
      column('A', TEXT, { showFieldFilters: false, showDistinctValueFilters: false }),
      [[]],
      90,
      [],
    ],
  ])('it opens and applies with %s', async (_name, description, values, height, labels) => {
    const shown = await ShownTable.show(host, [description], values);
    const dialog = await openDialog(shown, 'A');
    const list = dialog.m_distinctSection?.List;
    expect([dialog.GetHeight(), list ? visibleTexts(host, list) : []]).toEqual([height, labels]);
    expect(dialog.m_filterButton.GetBottomPosition()).toBeLessThan(dialog.GetBottomPosition());
    tapText(host, 'Filter');
    // No value was unticked, so every row must still be listed, and Filter must have closed the
    // dialog.
    expect([(await shown.lines()).length, dialog.__destroyed]).toEqual([values.length, true]);
  });

  test('new columns bring back the rows that a filter on the old ones hid', async () => {
    const shown = await showValves();
    await openDialog(shown, 'Bolts');
    host.input.tap(box('8'));
    tapText(host, 'Filter');
    expect(await tags(shown)).toBe('ca');
    shown.table.UpdateColumnDescriptions([column('Tag'), column('Bolts', 'int')]);
    // Row b was hidden by the filter on the old Bolts column. It comes back in its original place,
    // because no sort was set.
    expect(await tags(shown)).toBe('bca');
  });

  test('a new provider starts unfiltered and sorted', async () => {
    const shown = await showValves();
    await shown.clickHeader(0);
    // The value goes straight into the descriptor without being applied. If it survived the change
    // of provider, `ForceApplyFilter` would use it and list neither x nor y.
    shown.table.GetColumn(0)!.ColumnFilterDescriptor.DistinctFilter.AddDistinctValue('a');
    shown.table.SetDataProvider(providerOf(shown.table.ColumnDescriptions!, [['y'], ['x']]).provider);
    shown.table.ForceApplyFilter();
    expect(await tags(shown)).toBe('xy');
  });
});
