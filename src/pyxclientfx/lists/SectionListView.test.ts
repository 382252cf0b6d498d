/*
 * Checks that SectionListView turns sections into one native sequence of rows, places and scrolls
 * them by height, and selects them by press or key. createList builds a list whose rows carry
 * their own section and index as text, and seen reads those labels back with their window
 * positions, so expectations can be written as plain text and pixels. The root view is shared and
 * emptied before each test. Layout and scroll changes show only after host.run().
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { TextView } from '../text/TextView';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { SectionListView } from './SectionListView';

const host = startWidgets();

beforeEach(() => rootView().RemoveAllViews());

interface Heights {
  header?: number;
  footer?: number;
  row?: number;
}

/** A list 200 high that labels each row: "h1" for a header, "f1" for a footer, "1:0" for an item. */
function createList(
  counts: number[],
  { header = 0, footer = 0, row = 40 }: Heights = {},
  settings: Partial<SectionListView> = {},
): SectionListView {
  // Settings go in before any row exists, because the press gesture flag is read when a row's view
  // is created and has no effect on that view later.
  const list = Object.assign(new SectionListView(), settings);
  const create = () => new TextView();
  const write = (view: View, text: string) => (view as TextView).SetText(text);
  list.CreateItemView = create;
  list.CreateSectionHeaderView = create;
  list.CreateSectionFooterView = create;
  list.ConfigureItemView = vi.fn((view: View, index: number, section: number) => write(view, `${section}:${index}`));
  list.ConfigureSectionHeaderView = (view, section, isSelected) => write(view, `h${section}${isSelected ? '*' : ''}`);
  list.ConfigureSectionFooterView = (view, section) => write(view, `f${section}`);
  list.SetDimensions(100, 200);
  list.SetRowHeight(row);
  list.SetSectionHeaderHeight(header);
  list.SetSectionFooterHeight(footer);
  setCounts(list, counts);
  rootView().AddView(list);
  host.run();
  return list;
}

function setCounts(list: SectionListView, counts: number[]): void {
  // The sections are set up before their item counts, which refer to them by index. One Update
  // then follows the whole batch.
  list.SetSectionCount(counts.length, true);
  for (const [section, count] of counts.entries()) list.SetItemCount(count, section, true);
  list.Update();
}

/** Returns the visible rows from top to bottom, with their positions. */
function seen(list: SectionListView): Record<string, number> {
  // m_views holds the cells around the rows, so the labelled view has to be taken out of each.
  // Cells that aren't on screen stay in m_views and are filtered out by visibility.
  const rows = list.m_views
    .map((cell) => ContainerView.ObtainSystemLayoutContainerViewContent(cell) as TextView)
    .map((view) => ({ text: view.GetText(), native: host.nativeOf(view) }))
    .filter(({ native }) => native.parent!.parent!.isVisible)
    .map(({ text, native }): [string, number] => [text, native.windowPosition.y]);
  // Labels such as "0:0" aren't integer keys, so the object keeps the sorted order and its keys
  // can be compared as a sequence.
  return Object.fromEntries(rows.sort((a, b) => a[1] - b[1]));
}

it.each<[string, Heights, number[], string]>([
  ['headers', { header: 30 }, [1, 0, 0, 1, 1, 0, 0, 0], 'h0 0:0 0:1 h1 h2 2:0 2:1 2:2'],
  ['both', { header: 30, footer: 1 }, [1, 0, 0, 2, 1, 2, 1, 0, 0, 0, 2], 'h0 0:0 0:1 f0 h1 f1 h2 2:0 2:1 2:2 f2'],
  ['neither', {}, [0, 0, 0, 0, 0], '0:0 0:1 2:0 2:1 2:2'],
])('puts sections in one sequence: %s', (_, heights, types, texts) => {
  const list = createList([2, 0, 3], { ...heights, row: 10 });
  list.SetHeight(1000);
  host.run();
  const positions = Array.from({ length: list._PortableUiListViewAdapter_getCount() }, (_, i) => i);
  expect(positions.map((i) => list._PortableUiListViewAdapter_getItemViewType(i))).toEqual(types);
  expect(Object.keys(seen(list)).join(' ')).toBe(texts);
  expect((list.GetItemView(1, 2) as TextView).GetText()).toBe('2:1');
  // Index -1 asks for the header, which has a row only while the header height isn't 0.
  expect(list.GetItemView(-1, 1) === null).toBe(!heights.header);
});

it('places rows by their custom heights at any scroll position', () => {
  const list = createList([3, 100, 100], { header: 30 });
  // Positions count headers too: 0 is h0 and 1 is 0:0, so 2 is item 0:1. It spans 70 to 150 and
  // pushes 0:2 to 150.
  list.SetCustomRowHeight(2, 80);
  list.Update();
  host.run();
  expect(seen(list)).toEqual({ h0: 0, '0:0': 30, '0:1': 70, '0:2': 150, h1: 190 });

  // Scrolls only as far as needed: the row ends at the lower edge, 160 + 40 = 200, which leaves
  // 1:46 at the top, four rows higher.
  list.ScrollItemIntoView(50, 1);
  host.run();
  expect(seen(list)).toMatchObject({ '1:50': 160, '1:46': 0 });
  // A header is 30 high, so it comes to rest at 200 - 30 = 170.
  list.ScrollItemIntoView(-1, 2);
  host.run();
  expect(seen(list)).toMatchObject({ h2: 170 });
  const offset = list.GetScrollOffset();
  // Item 1:99 lies directly above h2 and is already fully visible, so the offset must not move.
  list.ScrollItemIntoView(99, 1);
  host.run();
  expect(list.GetScrollOffset()).toBe(offset);

  list.ScrollToBottom();
  host.run();
  expect(seen(list)).toMatchObject({ '2:99': 160 });
  list.ScrollToVerticalOffset(offset);
  host.run();
  expect(seen(list)).toMatchObject({ h2: 170 });
  list.ScrollToTop();
  host.run();
  expect(seen(list)).toMatchObject({ h0: 0, '0:1': 70 });
});

it('stays at the same row when the height of all rows changes', () => {
  const list = createList([1000]);
  // Puts row 500 exactly at the top. The offset has to grow from 20000 to 30000 to keep it there.
  list.ScrollToVerticalOffset(500 * 40);
  host.run();
  list.SetRowHeight(60);
  list.Update();
  host.run();
  expect(seen(list)).toMatchObject({ '0:500': 0, '0:501': 60 });
  expect(list.GetScrollOffset()).toBe(500 * 60);
});

it('keeps the visible rows in place when rows above them turn out to be taller', () => {
  const list = createList([100]);
  // Heights cycle through 40, 50 and 60, so the default of 40 is too low for two rows out of
  // three.
  for (let i = 0; i < 100; i++) list.SetCustomRowHeight(i, 40 + (i % 3) * 10);
  list.ScrollToBottom();
  host.run();
  let before = seen(list);
  for (let step = 0; step < 20; step++) {
    host.nativeOf(list).scrollBy(0, -25);
    host.run();
    const after = seen(list);
    // Rows that left the screen are skipped; those in both snapshots must have moved by exactly
    // the scrolled 25.
    for (const text of Object.keys(before)) if (text in after) expect(after[text]).toBe(before[text] + 25);
    before = after;
  }
});

it('selects headers by press unless that is suppressed, and never selects footers', () => {
  const list = createList([1], { header: 30, footer: 20 }, { SelectItemsOnViewPressGesture: true });
  // The header spans 0 to 30, the item 30 to 70 and the footer 70 to 90. The tap at 80 therefore
  // hits the footer and leaves the header selected.
  host.input.tap({ x: 50, y: 10 });
  expect(seen(list)).toHaveProperty('h0*');
  host.input.tap({ x: 50, y: 80 });
  expect(list.GetSelectedItems()).toEqual([{ index: -1, sectionIndex: 0 }]);
  list.SuppressHeaderSelectionOnPressGesture = true;
  host.input.tap({ x: 50, y: 50 });
  // With suppression on, this tap on the header must leave the item selected.
  host.input.tap({ x: 50, y: 10 });
  expect(list.GetSelectedItems()).toEqual([{ index: 0, sectionIndex: 0 }]);
  // The item hook gets no isSelected argument, unlike the header hook.
  expect(vi.mocked(list.ConfigureItemView).mock.calls[0]).toHaveLength(3);
});

// Each case gives the item counts, the header height and the expected selection after each key. A
// page is 200 / 40 = 5 rows and counts items only: PageDown from 0:6 gives 11, less the 10 items
// of section 0, hence 1:1. At either end the selection stays put. With headers, Up from 0:0
// reaches the first header, and an empty section is represented by its header, as in 1:-1.
it.each<[string, number[], number, [string, string][]]>([
  [
    'by pages across sections',
    [10, 10],
    0,
    [
      ['End', '1:9'],
      ['Home', '0:0'],
      ['PageDown', '0:5'],
      ['Down', '0:6'],
      ['PageDown', '1:1'],
      ['PageUp', '0:6'],
      ['PageUp', '0:1'],
      ['PageUp', '0:0'],
      ['Up', '0:0'],
    ],
  ],
  [
    'over empty sections',
    [0, 2, 0, 1, 0],
    0,
    [
      ['Down', '1:0'],
      ['Down', '1:1'],
      ['Down', '3:0'],
      ['Down', '3:0'],
      ['Up', '1:1'],
      ['End', '3:0'],
      ['Home', '1:0'],
      ['Up', '1:0'],
    ],
  ],
  [
    'to the first header and those of empty sections',
    [2, 0, 1],
    30,
    [
      ['Down', '0:0'],
      ['Up', '0:-1'],
      ['End', '2:0'],
      ['Up', '1:-1'],
      ['Up', '0:1'],
      ['Down', '1:-1'],
      ['Down', '2:0'],
    ],
  ],
])('moves the selection with the keys %s', (_, counts, header, steps) => {
  const list = createList(counts, { header });
  list.IsArrowKeySelectionNavigationEnabled = true;
  list.SetFocusable(true);
  list.SetFocus();
  for (const [key, item] of steps) {
    host.keyboard.press(key);
    host.run();
    const { index, sectionIndex } = list.GetLastSelectedItem();
    // The key serves as the failure message, since one case checks many steps.
    expect(`${sectionIndex}:${index}`, key).toBe(item);
  }
  list.ResetSelection();
  // Without sections there is nothing to find, so no key may select anything.
  setCounts(list, []);
  for (const key of ['Up', 'Down', 'PageUp', 'PageDown', 'Home', 'End']) host.keyboard.press(key);
  expect(list.GetSelectedItemCount()).toBe(0);
});
