/*
 * Checks that a list creates few cells and reuses them, and that scrolling, selection, keys,
 * borders and destruction behave as expected on the test host. createList builds a list of known
 * size, seen reads back which rows show and where, and press sends a key and lets the host finish.
 * A star in a row's text stands for its selection, so comparing texts also checks that rows are
 * refreshed. Scroll offsets can be read immediately, but rows follow a scroll only after
 * host.run().
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { Exception } from '../core/Exception';
import { shared } from '../core/shared';
import { TextView } from '../text/TextView';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { ListView } from './ListView';

const host = startWidgets();
const ROW = 40;

// Lists left by an earlier test would otherwise share the root view with the new one.
beforeEach(() => rootView().RemoveAllViews());

/** A list 400 high with rows of 40, whose rows show their position and a star while they are selected. */
function createList(count: number, settings: Partial<ListView> = {}): ListView {
  const list = new ListView();
  // Settings are applied before any row exists, because some take effect only while cells are
  // being created.
  Object.assign(list, settings);
  list.CreateItemView = vi.fn(() => new TextView());
  list.ConfigureItemView = vi.fn((view: View, position: number, _section: number, isSelected?: boolean) =>
    (view as TextView).SetText(`${position}${isSelected ? '*' : ''}`),
  );
  list.SetDimensions(300, 400);
  list.SetRowHeight(ROW);
  list.SetItemCount(count);
  rootView().AddView(list);
  host.run();
  return list;
}

/** Returns the texts of the visible rows and their positions in the window. */
function seen(list: ListView): [string, number][] {
  const rows: [string, number][] = [];
  const first = Math.floor(list.GetScrollOffset() / list.GetRowHeight());
  // The range includes one row more than fits, since a list scrolled to the middle of a row shows
  // parts of eleven. Rows that are not on screen have no view and are skipped.
  for (let i = first; i <= first + 400 / list.GetRowHeight(); i++) {
    const view = list.GetItemView(i) as TextView | null;
    if (view) rows.push([view.GetText(), host.nativeOf(view).windowPosition.y]);
  }
  return rows;
}

function press(key: string, options = {}): boolean {
  const isUsed = host.keyboard.press(key, options);
  host.run();
  return isUsed;
}

it('requests only the visible rows and reuses their cells', () => {
  const list = createList(1_000_000);
  expect(seen(list).slice(0, 2)).toEqual([
    ['0', 0],
    ['1', 40],
  ]);
  // Exactly ten rows of 40 fill the height of 400, and the eleventh must not count as visible.
  expect(seen(list)).toHaveLength(10);

  list.ScrollToVerticalOffset(500_000 * ROW + 10);
  expect(list.GetScrollOffset()).toBe(500_000 * ROW + 10);
  host.run();
  expect(list.GetItemView(0)).toBeNull();
  expect((list.GetItemView(500_000) as TextView).GetText()).toBe('500000');
  // The offset ends 10 into row 500000, so the next row starts at 40 - 10 = 30.
  expect(host.nativeOf(list.GetItemView(500_001)!).windowPosition.y).toBe(30);
  // Eleven rows are partly visible at this offset, and the limit leaves room for one more cell. A
  // jump over half a million rows must not create cells for those in between.
  expect(vi.mocked(list.CreateItemView).mock.calls.length).toBeLessThanOrEqual(12);
  // The list still owns each cell it made, so none was dropped and replaced.
  expect(list.m_views).toHaveLength(vi.mocked(list.CreateItemView).mock.calls.length);

  list.ScrollToBottom();
  host.run();
  expect((list.GetItemView(999_999) as TextView).GetText()).toBe('999999');
  expect(host.nativeOf(list.GetItemView(999_999)!).windowPosition.y).toBe(360);
});

it('scrolls to rows that were just added, and back when rows are removed', () => {
  const list = createList(5);
  list.SetItemCount(100);
  // The host has not run since the count changed, so the scroll must already go by the 100 new
  // rows.
  list.ScrollToBottom();
  host.run();
  expect(seen(list).at(-1)).toEqual(['99', 360]);
  list.SetItemCount(12);
  host.run();
  // Twelve rows are 480 high, so the offset can be at most 80 and row 2 becomes the first.
  expect(seen(list)).toEqual(Array.from({ length: 10 }, (_, i) => [`${i + 2}`, i * ROW]));
  list.SetItemCount(0);
  host.run();
  // An empty list has nothing to scroll, so the host reports that the movement was not used.
  expect(host.nativeOf(list).scrollBy(0, 10)).toBe(false);
});

it('scrolls by finger and wheel, and reports when scrolling starts', () => {
  const list = createList(100);
  const onScrollStarted = vi.spyOn(list, 'OnScrollStarted');
  const onScroll = vi.spyOn(list, 'OnScroll');
  host.input.drag(list, 0, -100);
  host.run();
  expect(onScrollStarted).toHaveBeenCalledTimes(1);
  const offset = list.GetScrollOffset();
  // How much of the drag becomes scrolling is left open here, while the wheel below has to move
  // the list by exactly 60.
  expect(offset).toBeGreaterThan(0);
  expect(onScroll).toHaveBeenLastCalledWith(0, offset);
  host.input.wheel(list, 0, 60);
  host.run();
  expect(list.GetScrollOffset()).toBe(offset + 60);
  // The wheel counts as a new scroll, separate from the drag.
  expect(onScrollStarted).toHaveBeenCalledTimes(2);
});

it('shows no selection if a hook deselects the item immediately, as menus do', () => {
  const list = createList(3);
  // The hook runs while SelectItem is still at work, so the row must not be given its star after
  // the selection is gone again.
  list.OnItemSelected = () => list.ResetSelection();
  list.SelectItem(1);
  expect(seen(list).map(([text]) => text)).toEqual(['0', '1', '2']);
});

it('shows a new row height, size and content without requesting rows again', () => {
  const list = createList(100);
  // The test does not call Update after this, so the existing rows themselves have to take the new
  // height.
  list.SetRowHeight(80);
  host.run();
  expect(seen(list)).toEqual(Array.from({ length: 5 }, (_, i) => [`${i}`, i * 80]));
  list.SetHeight(200);
  host.run();
  // A height of 200 holds two and a half rows of 80, and the cut one counts as visible.
  expect(seen(list)).toHaveLength(3);
  list.SetHeight(400);
  host.run();
  expect(seen(list)).toHaveLength(5);
});

it('keeps rows within the border', () => {
  const list = createList(100);
  // The sides given by this mask move the rows down by 2 but leave their left edge and width
  // alone.
  list.SetBorderWidth(2, 2 | 8);
  host.run();
  expect(seen(list)[0]).toEqual(['0', 2]);
  const row = list.GetItemView(0)!;
  expect([row.GetLeftPosition(), row.GetWidth()]).toEqual([0, 300]);
  list.SetBorderWidth(2);
  host.run();
  // With borders on the left and right too, rows start at 2 and are 300 - 2 * 2 = 296 wide.
  expect([row.GetLeftPosition(), row.GetWidth()]).toEqual([2, 296]);
});

it('selects by press, and shows it', () => {
  const list = createList(3);
  // This comes too late: the rows exist already and do not listen for presses, so the tap below
  // selects nothing.
  list.SelectItemsOnViewPressGesture = true;
  host.input.tap(list.GetItemView(0)!);
  expect(list.GetSelectedItemCount()).toBe(0);

  rootView().RemoveView(list);
  const listening = createList(3, { SelectItemsOnViewPressGesture: true });
  // The second tap moves the selection instead of adding to it, so only row 2 keeps a star.
  for (const index of [0, 2]) host.input.tap(listening.GetItemView(index)!);
  expect(seen(listening).map(([text]) => text)).toEqual(['0', '1', '2*']);
  // Unlike the setting above, this one also works for rows that exist already.
  listening.ToggleItemSelectionOnViewPressGesture = true;
  host.input.tap(listening.GetItemView(2)!);
  expect(seen(listening).map(([text]) => text)).toEqual(['0', '1', '2']);
});

it('scrolls with the keys or, if configured to, moves the selection within its items', () => {
  const list = createList(25);
  list.SetFocusable(true);
  list.SetFocus();
  // The keys are pressed in this order, each from the offset that the last one left. A page is the
  // height of 400, and the end is at 25 * 40 - 400 = 600.
  for (const [key, offset] of Object.entries({ Down: 40, PageDown: 440, Up: 400, End: 600, Home: 0 })) {
    expect(press(key)).toBe(true);
    expect([list.GetScrollOffset(), list.GetSelectedItemCount()], key).toEqual([offset, 0]);
  }
  list.IsArrowKeySelectionNavigationEnabled = true;
  // Up selects row 0 when nothing is selected, unlike in a grid. A page is ten rows, so the third
  // PageDown would reach 31 and stops at the last row, 24.
  const steps: [string, number][] = [
    ['Up', 0],
    ['Down', 1],
    ['PageDown', 11],
    ['PageDown', 21],
    ['PageDown', 24],
    ['Down', 24],
    ['PageUp', 14],
    ['Home', 0],
    ['End', 24],
    ['Up', 23],
  ];
  for (const [key, index] of steps) {
    expect(press(key)).toBe(true);
    expect(list.GetLastSelectedItem(), key).toEqual({ index, sectionIndex: 0 });
    expect(list.GetItemView(index)?._Describe(), key).toMatchObject({ role: 'option', isSelected: true });
  }
  // The list has no use for this key and must report so.
  expect(press('Space')).toBe(false);

  list.ResetSelection();
  list.SetItemCount(0);
  // In an empty list no key may select a row that does not exist.
  for (const [key] of steps) press(key);
  expect(list.GetSelectedItemCount()).toBe(0);
});

it('scrolls down to an item so that half of the next row is visible', () => {
  const list = createList(100);
  list.ScrollItemIntoView(9);
  // Row 9 ends exactly at 400, so it is fully visible and nothing moves.
  expect(list.GetScrollOffset()).toBe(0);
  list.ScrollItemIntoView(10);
  // Row 10 starts at 400, which gives 400 + 1.5 * 40 - 400 = 60.
  expect(list.GetScrollOffset()).toBe(60);
  list.ScrollItemIntoView(1);
  // Scrolling up adds no half row: row 1 comes to rest with its top at 40.
  expect(list.GetScrollOffset()).toBe(40);
});

it('selects all with Ctrl+A, up to the selection limit', () => {
  const list = createList(4);
  const onRejected = vi.spyOn(list, 'OnSelectionRejected');
  list.SetFocusable(true);
  list.SetFocus();
  expect(press('A', { ctrl: true })).toBe(true);
  // The limit is one item by default, so the first is selected and the other three are reported as
  // rejected.
  expect(list.GetSelectedItems()).toEqual([{ index: 0, sectionIndex: 0 }]);
  expect(onRejected.mock.calls).toEqual([
    [1, 0],
    [2, 0],
    [3, 0],
  ]);
  // A limit of null means that there is none.
  list.SelectionLimit = null;
  press('A', { ctrl: true });
  expect(list.GetSelectedItemCount()).toBe(4);
});

it('leaves nothing behind', () => {
  const before = [host.views.size, shared.s_views!.size];
  const list = createList(100);
  // Bound now, because a native list may still hold on to these methods and call them after the
  // list is destroyed.
  const getView = list._PortableUiListViewAdapter_getView.bind(list);
  const getCount = list._PortableUiListViewAdapter_getCount.bind(list);
  list.ScrollToBottom();
  rootView().RemoveView(list);
  host.run();
  expect([host.views.size, shared.s_views!.size]).toEqual(before);
  expect([getCount(), getView(0, 0)]).toEqual([0, null]);
  // Calls on the destroyed list must not throw and must see it as empty.
  list.Update();
  expect([list.GetScrollOffset(), list.GetItemView(0)]).toEqual([0, null]);
});

it('serves hosts that call its methods by name, and has no section views', () => {
  const list = createList(3);
  // The id 0 offers no cell for reuse, so a new one is created and becomes the last of the list's
  // views.
  const cell = list._PortableUiListViewAdapter_getView(1, 0);
  expect(cell).toBe(list.m_views.at(-1)!.GetPlatformTarget());
  expect(list.m_views.at(-1)).toBeInstanceOf(ContainerView);
  expect([list._PortableUiListViewAdapter_getCount(), list._PortableUiListViewAdapter_getItemViewType(1)]).toEqual([
    3, 0,
  ]);
  expect(() => list._PyxClientFxPortableUiTableViewProxy_getSectionHeaderView(0)).toThrow(
    Exception.UnimplementedPureVirtualFunction,
  );
  // A list whose CreateItemView hook was never set cannot supply a row.
  expect(() => new ListView()._PortableUiListViewAdapter_getView(0, 0)).toThrow(
    Exception.UnimplementedPureVirtualFunction,
  );
});
