/*
 * Tests the layout pass through small collections that record which items they configure and how
 * many views they create. Rows of a fixed height make the visible range easy to compute: a view of
 * length 400 covers its offset minus 200 up to its offset plus 600. The tests follow a collection
 * from its first layout through scrolling, changed data and emptying to its destruction, and then
 * repeat the scrolling sideways.
 */
import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { View } from '../../views/View';
import { HorizontalScrollingCollectionView } from './HorizontalScrollingCollectionView';
import type { ItemInfo, LayoutInfo } from './layOutItems';
import { VerticalScrollingCollectionView } from './VerticalScrollingCollectionView';

const app = startWidgets();

let filled: number[];
let created: number;

/** Rows of height 40. Every tenth row has a different type. */
class Rows extends VerticalScrollingCollectionView {
  count = 100;

  override GetItemCount(): number {
    return this.count;
  }
  override DescribeItem(index: number, item: ItemInfo): void {
    // Set for every index, because the type would otherwise carry over from the item before.
    item.type = index % 10 === 9 ? 1 : 0;
  }
  override CreateItemView(): View {
    created++;
    return new View();
  }
  override ConfigureItemView(index: number): void {
    filled.push(index);
  }
  override LayoutItem(_index: number, _item: ItemInfo, layout: LayoutInfo): void {
    layout.left = layout.parentLeft;
    layout.top = layout.previousItemTop + layout.previousItemHeight;
    layout.width = layout.parentWidth;
    layout.height = 40;
  }
}

let rows: Rows;

beforeEach(() => {
  rootView().RemoveAllViews();
  filled = [];
  created = 0;
  rows = new Rows();
  rows.SetLeftPosition(0);
  rows.SetTopPosition(0);
  rows.SetDimensions(300, 400);
  rootView().AddView(rows);
});

/**
 * Unused views stay in the container, only hidden, so they are filtered out. Reuse mixes up the
 * order of the views, hence the sorting.
 */
function shownItems(): (number | null)[] {
  const views = rows.m_contentContainer!.m_views.filter((view) => view.m_visible);
  return views.map((view) => view.m_index).sort((a, b) => a! - b!);
}

function range(first: number, last: number): number[] {
  return Array.from({ length: last - first + 1 }, (_, i) => first + i);
}

test('views exist for the visible items and half a page beyond, from the first layout on', () => {
  rows.NotifyDataSetChanged();
  // Even a forced pass does nothing until the host has reported a frame.
  expect(created).toBe(0);
  app.run();
  // The range ends at 600, which is where item 15 starts (15 * 40), so it just counts.
  expect(shownItems()).toEqual(range(0, 15));
  expect(filled).toEqual(range(0, 15));
  expect([rows.m_contentContainer!.GetWidth(), rows.m_contentContainer!.GetHeight()]).toEqual([300, 4000]);
});

test('scrolling configures only the items that become visible, and reuses views of the same type', () => {
  app.run();
  filled = [];
  rows.ScrollToVerticalOffset(1000);
  app.run();
  expect([rows._GetVerticalScrollOffset(), rows._GetHorizontalScrollOffset()]).toEqual([1000, 0]);
  // From 800 to 1600, both ends included.
  expect(shownItems()).toEqual(range(19, 40));
  // Item 19 ends at 800 and item 40 starts at 1600. None of the items 0 to 15 is still in range,
  // so each view gets new contents.
  expect(filled).toEqual(range(19, 40));
  filled = [];
  const before = created;
  // The view of item 19 is free but has another type, so that of item 20 is reused.
  rows.ScrollToVerticalOffset(1040);
  app.run();
  // The range is now 840 to 1640. Item 20 ends at exactly 840 and keeps its view, so item 41 needs
  // a new one.
  expect([filled, created]).toEqual([[41], before + 1]);
  rows.ScrollToVerticalOffset(1080);
  app.run();
  // From 880 on, item 20 is out of range, and its view goes to item 42.
  expect([filled, created]).toEqual([[41, 42], before + 1]);
});

test('a layout pass does nothing if nothing changed, and changed data reconfigures every view', () => {
  app.run();
  const before = created;
  filled = [];
  rows.Layout();
  expect(filled).toEqual([]);
  rows.NotifyDataSetChanged();
  // A forced pass marks all views as free first. They are then configured again, but none is
  // created.
  expect([filled, created]).toEqual([range(0, 15), before]);
});

test('no views remain when there are no items', () => {
  app.run();
  const [view] = rows.m_contentContainer!.m_views;
  rows.count = 0;
  // No forcing is needed, since the count differs from that of the last pass.
  rows.Layout();
  expect([view.__destroyed, rows.m_contentContainer!.GetHeight()]).toEqual([true, 0]);
});

test('destroying a collection stops a pending or running layout pass', () => {
  // Allows layout and schedules a pass without waiting for the host's report.
  rows._OnLayoutChanged(0, 0, 300, 400);
  rows.ConfigureItemView = (index) => {
    filled.push(index);
    if (index === 2) rootView().RemoveView(rows);
  };
  app.run();
  // Removing the collection while item 2 is configured ends the loop before item 3.
  expect(filled).toEqual([0, 1, 2]);
  rows._OnDestroy();
  rows.Layout(true);
  expect(filled).toHaveLength(3);
});

test('the horizontal axis works the same way', () => {
  const columns = new HorizontalScrollingCollectionView();
  const seen: number[] = [];
  Object.assign(columns, {
    GetItemCount: () => 50,
    CreateItemView: () => new View(),
    ConfigureItemView: (index: number) => void seen.push(index),
    LayoutItem(index: number, _item: ItemInfo, layout: LayoutInfo) {
      // The frame follows from the index alone, without the previous item.
      Object.assign(layout, { left: layout.parentLeft + index * 100, top: layout.parentTop, width: 100, height: 20 });
    },
  });
  columns.SetDimensions(400, 100);
  rootView().AddView(columns);
  app.run();
  // Item 6 starts at 600, the end of the range. At offset 1000 the range is 800 to 1600: item 7
  // ends at its start, and item 16 begins at its end.
  expect(seen).toEqual(range(0, 6));
  columns.ScrollToHorizontalOffset(1000);
  app.run();
  expect(seen.slice(7)).toEqual(range(7, 16));
  expect([columns._GetVerticalScrollOffset(), columns._GetHorizontalScrollOffset()]).toEqual([0, 1000]);
});
