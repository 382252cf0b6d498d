/*
 * Drives a real table in a started framework through pointer and keyboard input, then compares
 * what it shows with what its model and its selection hold. The cases go through columns, rows and
 * selection; nearly all build their own table with `show`, whose cell texts name their column and
 * row. Layout, row loading and list updates can finish later than the call that caused them, so
 * many tests wait for `host.settle()`, or for a helper such as `shown.lines()`, before they read
 * the result.
 */
import { beforeAll, describe, expect, test, vi } from 'vitest';
import type { Host } from '../../../host/createHost';
import { column } from '../../../test/data/tableData';
import { findViews, rootView } from '../../../test/screen';
import { startFramework } from '../../../test/startFramework';
import { tapText } from '../../../test/visibleTexts';
import { ShownTable } from '../../../test/widgets/shownTable';
import { CheckBoxControl } from '../controls/CheckBoxControl';
import { SelectionMode } from '../core/enums';
import { Promise } from '../core/Promise';
import { ContextMenu } from '../popups/menus/ContextMenu';
import { ColumnListDialog } from './dialogs/ColumnListDialog';
import { ColumnResizeSplitterControl } from './header/ColumnResizeSplitterControl';
import type { TableDataProvider } from './rows/TableDataProvider';
import { TableRowItem } from './rows/TableRowItem';

const DESKTOP = 3;

let host: Host;
// Must run before the first table is created: the table's field initialisers ask
// `isDesktopDevice()` whether columns can be resized by hand and whether splitters wait for the
// release.
beforeAll(() => {
  host = startFramework({ idiom: DESKTOP });
});

/**
 * One letter makes one column. `show('AB', 2)` gives the rows `a0 b0` and `a1 b1`, so a text that
 * turns up in the wrong place tells which column and row it came from.
 */
function show(keys = 'ABC', count = 8) {
  const columns = [...keys].map((key) => column(key));
  const values = Array.from({ length: count }, (_, row) => [...keys].map((key) => `${key.toLowerCase()}${row}`));
  return ShownTable.show(host, columns, values);
}

describe('columns', () => {
  // Reads the widths from the column model, not from the views, so a test that cares about the
  // cells has to check those separately.
  const widthsOf = ({ table }: ShownTable) => table.DisplayedColumns.map((each) => each.m_trueWidth);

  test('header cells leave room for the splitters, and a width reaches the header, the list and the cells', async () => {
    const shown = await show();
    const { table } = shown;
    // The columns are 100 wide and a splitter of 6 straddles each border. An outer cell gives up 3
    // for it, the middle one 3 on both sides: 97, 94, 97.
    expect(table.m_header!.m_views.map((view) => view.GetWidth())).toEqual([97, 6, 94, 6, 97, 6]);
    table.SetColumnWidth(1, 120.5);
    // There is no fourth column, so `IsColumnIndexValid` makes this call do nothing. The list's
    // width below would reveal a change.
    table.SetColumnWidth(3, 50);
    await host.settle();
    // 120.5 ends up as 121, so the list is 100 + 121 + 100 = 321 wide. The third header cell
    // starts 3 after its column's border at 221, which gives 224.
    expect([table.m_listView.GetWidth(), shown.cell(0, 1).GetWidth(), table.GetColumnLeftPosition(2)]).toEqual([
      321, 121, 224,
    ]);
  });

  test.each([
    ['delayed', true, 40, 140],
    ['delayed, too near to the left edge', true, -80, 100],
    ['delayed, released left of the table', true, -350, 100],
    ['immediate', false, 40, 140],
    ['immediate, stopped at the last accepted step', false, -80, 40],
  ])('a splitter resizes its column and leaves no line behind: %s', async (_name, isDelayed, distance, width) => {
    const shown = await show();
    // Set before the next call, because assigning this field rebuilds nothing.
    // `SetManualColumnResizing` rebuilds the header, and a splitter is told when it is created
    // whether it is delayed.
    shown.table.m_delayedColumnResizing = isDelayed;
    shown.table.SetManualColumnResizing(true);
    await host.settle();
    const children = shown.table.m_views.length;
    // A drag of -80 asks for a width of 20, which is refused. A delayed splitter has changed
    // nothing by then and the column stays at 100, while an immediate one has already applied its
    // earlier steps and stays at 40.
    host.input.drag(findViews(ColumnResizeSplitterControl)[2], distance, 0, 'mouse');
    expect([widthsOf(shown)[2], shown.table.m_views.length]).toEqual([width, children]);
  });

  test('proportional columns fill the table, also after one was hidden or the table was resized', async () => {
    const shown = await show();
    shown.table.SetProportionalColumnResizing(true);
    shown.table.SetWidth(300);
    await host.settle();
    shown.table.SetColumnWidth(1, 150);
    expect(widthsOf(shown)).toEqual([100, 129, 86]);
    shown.toggleColumn('A');
    // Hiding a column rebuilds the header, which returns B and C to their described widths of 100.
    // Fitting these equal widths to 300 gives 150 each, and the widths set by hand are gone.
    expect(widthsOf(shown)).toEqual([150, 150]);
    shown.table.SetWidth(500);
    // `UpdateLayout` fits the columns at once but puts off the list's update with a delay of 0, so
    // the cells follow only after settling.
    await host.settle();
    expect([widthsOf(shown), shown.cell(0).GetWidth()]).toEqual([[250, 250], 250]);
  });

  test('without headers the rows start at the top, and new columns still get their widths', async () => {
    const shown = await show();
    shown.table.SetShowColumnHeaders(false);
    shown.table.UpdateColumnDescriptions([column('B', undefined, { width: 70 })]);
    expect((await shown.lines())[0]).toBe('b0');
    expect([shown.table.m_listView.GetTopPosition(), shown.cell(0).GetWidth()]).toEqual([0, 70]);
  });

  test.each([
    ['to the right', 0, 230, 'B C A D'],
    ['to the left', 2, -220, 'C A B D'],
    ['beyond the left edge', 1, -200, 'B A C D'],
    ['not past a midpoint', 1, 70, 'A B C D'],
  ])('a header that is dragged %s', async (_name, from, distance, titles) => {
    const shown = await show('ABCD');
    const children = shown.table.m_views.length;
    // The centre of header A goes from about 50 to 280, past C's midpoint at 250 but not D's at
    // 350, so A lands third. B moved by 70 reaches 220, short of 250, and stays.
    host.input.drag(shown.table.FindColumnHeader(from)!, distance, 0, 'mouse');
    expect((await shown.lines())[0]).toBe(titles.toLowerCase().replace(/\w/g, '$&0'));
    // The child count shows that the drag's helper views are gone, and the null sort column that
    // the release did not also sort the table.
    expect([shown.titles, shown.table.m_views.length, shown.table.m_sortColumnIndex]).toEqual([titles, children, null]);
  });

  test('a header that is rebuilt during a drag takes its shadow and marker along', async () => {
    const { table } = await show();
    const children = table.m_views.length;
    host.input.down(table.FindColumnHeader(0)!, 'mouse');
    host.input.move({ x: 380, y: 10 }, 'mouse');
    // The two extra children are the shadow of the dragged header and the marker of its proposed
    // place.
    expect(table.m_views).toHaveLength(children + 2);
    table.SetupHeaderColumns();
    host.input.up(undefined, 'mouse');
    expect(table.m_views).toHaveLength(children);
  });

  test('hidden columns return to their places, in whatever order', async () => {
    const shown = await show('ABCDE');
    // Gives A D B C E. Each key toggled below occurs twice, so A, E and B are hidden and shown
    // again in a mixed order, and the moved D must keep its place.
    shown.table.ReorderColumn(3, 1);
    for (const key of 'AEBEAB') shown.toggleColumn(key);
    expect(shown.titles).toBe('A D B C E');
  });

  test('the menu of the header hides a column, even the last one, and shows all again', async () => {
    const shown = await show('A');
    const pick = (title: string) => {
      // x = 130 lies to the right of the only column, so the header row itself has to answer. That
      // also works once no column is left.
      host.input.secondaryDown({ x: 130, y: 10 });
      host.input.secondaryUp({ x: 130, y: 10 });
      const [menu] = findViews(ContextMenu);
      expect([menu.GetLeftPosition(), menu.GetTopPosition()]).toEqual([130, 10]);
      const index = shown.table.GenerateContextMenuItems().findIndex(({ Title }) => Title === title);
      host.input.click(menu.GetMenuContext()!.GetButton(index)!);
    };
    pick('A');
    expect(shown.titles).toBe('');
    pick('Show All');
    expect(shown.titles).toBe('A');
    pick('List...');
    expect([findViews(ContextMenu).length, findViews(ColumnListDialog).length]).toEqual([0, 1]);
  });

  test('the column dialog applies its choices by key, to columns that changed meanwhile', async () => {
    const shown = await show('ABCD');
    shown.table.DisplayListDialog();
    await host.settle();
    const boxes = findViews(CheckBoxControl);
    // Unticks A and D, while B is toggled twice and stays ticked. After the columns are replaced
    // by C, B, A, only A's choice still hides something. Applied by index, the choices would hide
    // C instead.
    for (const index of [0, 1, 1, 3]) host.input.click(boxes[index]);
    shown.table.UpdateColumnDescriptions([column('C'), column('B'), column('A')]);
    tapText(host, 'OK');
    expect(shown.titles).toBe('C B');
    shown.table.DisplayListDialog();
    // The table's `Lifetime` owns the dialog, so removing the table has to take the open dialog
    // along.
    rootView().RemoveView(shown.table);
    expect(rootView().m_views).toEqual([]);
  });
});

describe('rows', () => {
  test('a late or failed item paints nothing, and the batch still ends', async () => {
    const shown = await show();
    const { table, rows } = shown;
    const view = table._GetRowView(0)!;
    const onConfigured = vi.spyOn(table, 'OnItemsConfigured');
    let deliver = () => {};
    // The first request stays open until `deliver`, the second fails and the third reaches the
    // real method. `Promise` is the framework's own class, not the global one.
    vi.spyOn(table, '_GetItem')
      .mockReturnValueOnce(
        new Promise((resolve) => {
          deliver = () => resolve(rows[5]);
        }),
      )
      .mockReturnValueOnce(Promise.Reject('gone'));
    // One view is configured for three positions in a row, as when the list reuses it. Only the
    // last, 7, may paint; row 5 arrives after that and must be dropped.
    for (const position of [5, 6, 7]) table.ConfigureItemView(view, position);
    await host.settle();
    // Row 5 is still awaited, so the batch is open. The failed request for row 6 has to count as
    // finished, or the batch would never end.
    expect(onConfigured).not.toHaveBeenCalled();
    deliver();
    expect((await shown.lines())[0]).toBe('a7 b7 c7');
    expect(onConfigured).toHaveBeenCalledOnce();
  });

  test('row views that the list keeps for reuse follow a change of the columns', async () => {
    const shown = await show();
    // Only row 1 matches, so the list puts the other row views aside. Column A is hidden while
    // they are off the screen, and they must come back without its cell.
    shown.table.ApplyFilter('a1');
    await host.settle();
    shown.toggleColumn('A');
    shown.table.ClearFilter();
    expect((await shown.lines()).at(-1)).toBe('b7 c7');
  });
});

describe('selection', () => {
  const [shift, ctrl] = [{ shift: true }, { ctrl: true }];

  test.each([
    [
      'Shift extends from the last selected row',
      SelectionMode.Extended,
      [[3], [6, shift], [1, shift]],
      [1, 2, 3, 4, 5, 6],
    ],
    ['Shift without a selection', SelectionMode.Extended, [[2, shift]], [2]],
    ['Ctrl toggles', SelectionMode.Extended, [[1], [3, ctrl], [5, ctrl], [3, ctrl]], [1, 5]],
    ['Ctrl and Shift add a range', SelectionMode.Extended, [[0], [3, ctrl], [5, { ...ctrl, ...shift }]], [0, 3, 4, 5]],
    ['a selected row keeps the others', SelectionMode.Extended, [[1], [3, ctrl], [1]], [1, 3]],
    ['Single ignores the keys', SelectionMode.Single, [[1], [3, ctrl]], [3]],
    ['UserSingle ignores the keys', SelectionMode.UserSingle, [[1], [3, shift]], [3]],
    ['Multiple toggles once per click', SelectionMode.Multiple, [[1], [3], [4], [3]], [1, 4]],
  ] as const)('clicks: %s', async (_name, mode, clicks, selected) => {
    const shown = await show();
    shown.table.SetSelectionMode(mode);
    for (const [position, keys] of clicks) await shown.click(position, 0, keys);
    expect(shown.selected).toEqual(selected);
    // The ids come latest first, hence the sort. It compares them as text, which is fine for the
    // single digits used here.
    expect(shown.table.GetSelectedItemIds().sort()).toEqual(selected);
    expect([...shown.rows.keys()].filter((index) => shown.rows[index].isSelected)).toEqual(selected);
  });

  test("a drag previews and then selects its span, and the rows it left take the anchor's state", async () => {
    const shown = await show();
    shown.table.SetSelectionMode(SelectionMode.Multiple);
    for (const position of [0, 5]) await shown.click(position);
    host.input.down(shown.cell(2), 'mouse');
    host.input.move(shown.cell(5), 'mouse');
    // During the drag rows 2 to 5 are only drawn as selected; the list still holds just 0 and 5.
    expect([shown.selected, shown.table.GetSelectedItemIds().length]).toEqual([[0, 2, 3, 4, 5], 2]);
    host.input.up(shown.cell(3), 'mouse');
    await host.settle();
    // Row 5 was selected before the drag, but the span passed over it and then shrank to 2 and 3.
    // It takes the state that the anchor, row 2, had before: not selected.
    expect(shown.selected).toEqual([0, 2, 3]);
  });

  test.each<[string, (rows: TableRowItem[]) => Partial<TableDataProvider>]>([
    [
      'makes a new object for each request',
      (rows) => {
        // Two requests for the same row give different objects, so code that compares items by
        // identity fails here and has to fall back on the id.
        const make = (position: number) => Object.assign(new TableRowItem(), rows[position]);
        return { GetRow: (position) => Promise.Resolve(make(position)), GetLoadedRow: make };
      },
    ],
    ['finds its rows, but holds none', () => ({ GetLoadedRow: () => null })],
  ])('the gestures on a row work with a provider that %s', async (_name, methods) => {
    const shown = await show();
    const { table, rows } = shown;
    Object.assign(table.GetDataProvider()!, methods(rows));
    table.RefreshTable();
    await host.settle();
    const onSecondaryDown = vi.spyOn(table, 'OnItemSecondaryMouseButtonDown');
    host.input.secondaryDown(shown.cell(2));
    host.input.secondaryUp(shown.cell(2));
    const [item, , position] = onSecondaryDown.mock.calls[0];
    expect([item.cells, position]).toEqual([rows[2].cells, 2]);
    await shown.click(1);
    expect(table.GetSelectedItemIds()).toEqual([1]);
    // Changing the mode keeps row 1 selected, so the drag adds 3 and 4 to it.
    table.SetSelectionMode(SelectionMode.Multiple);
    host.input.down(shown.cell(3), 'mouse');
    host.input.move(shown.cell(4), 'mouse');
    host.input.up(shown.cell(4), 'mouse');
    expect(table.GetSelectedItemIds().sort()).toEqual([1, 3, 4]);
  });

  test('the keys move the selection after a click, and a disabled row ignores clicks', async () => {
    const shown = await show();
    shown.rows[6].isDisabled = true;
    await shown.click(2);
    await shown.click(6);
    // Moves from row 2 to 3. Had the click on the disabled row 6 counted, the selection would go
    // on from there.
    host.keyboard.press('Down');
    await host.settle();
    expect(shown.selected).toEqual([3]);
  });

  test.each([
    ['Home', [1]],
    ['End', [6]],
    ['PageUp', [1]],
    ['PageDown', [6]],
  ] as const)('a Shift range and then %s skip disabled rows', async (key, selected) => {
    const shown = await show();
    shown.table.SetSelectionMode(SelectionMode.Extended);
    // With both ends disabled, Home and End have to stop at 1 and 6. Row 3 leaves a gap in the
    // range from 1 to 4.
    for (const position of [0, 3, 7]) shown.rows[position].isDisabled = true;
    await shown.click(1);
    await shown.click(4, 0, shift);
    expect(shown.selected).toEqual([1, 2, 4]);
    host.keyboard.press(key);
    await host.settle();
    expect(shown.selected).toEqual(selected);
  });

  test('a drag skips disabled rows', async () => {
    const shown = await show();
    shown.table.SetSelectionMode(SelectionMode.Multiple);
    shown.rows[3].isDisabled = true;
    host.input.down(shown.cell(2), 'mouse');
    host.input.move(shown.cell(4), 'mouse');
    host.input.up(shown.cell(4), 'mouse');
    await host.settle();
    expect(shown.selected).toEqual([2, 4]);
  });

  test('Single refuses a second row from code, also after the columns were replaced', async () => {
    const { table, rows } = await show();
    table.SetSelectionMode(SelectionMode.Single);
    table.UpdateColumnDescriptions([column('A')]);
    const events: unknown[] = [];
    table.OnSelectionReset = (inSelectionChange) => events.push(['reset', inSelectionChange]);
    table.OnItemSelected = (item, _view, index) => events.push(['selected', index, item.isSelected]);
    table.OnSelectionRejected = (_item, _view, index) => events.push(['rejected', index]);
    // Nothing is selected yet, so this returns early and adds no event.
    table.ResetSelection();
    table.SelectItem(rows[2], true);
    // Without a reset, row 5 would be a second selected row. `Single` limits the list to one, so
    // it is rejected and row 2 stays.
    table.SelectItemAt(5);
    // A new item has no row, which clears the selection. No selection follows, so the hook
    // receives false.
    table.SelectItem(table.CreateRowItem());
    expect(events).toEqual([
      ['reset', true],
      ['selected', 2, true],
      ['rejected', 5],
      ['reset', false],
    ]);
  });
});
