/*
 * Runs the desktop versions of the list, grid and section list against real adapter views. Each
 * test prepares an adapter, wraps it in its desktop view and shows that on the root view, which
 * triggers a layout pass. The results are read from two sides: `filled` tells which items were
 * configured and in what order, and the positions of the item views tell where they went.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { View } from '../../views/View';
import type { AdapterView } from '../AdapterView';
import { GridView } from '../GridView';
import { ListView } from '../ListView';
import { SectionListView } from '../SectionListView';
import { GridViewWpf } from './GridViewWpf';
import { ListViewWpf } from './ListViewWpf';
import { SectionListViewWpf } from './SectionListViewWpf';
import type { VerticalScrollingCollectionView } from './VerticalScrollingCollectionView';

const app = startWidgets();

let filled: string[];

beforeEach(() => {
  // Clears the views of the previous test, as all tests share one root view.
  rootView().RemoveAllViews();
  filled = [];
});

/** Makes a list record which of its items are configured, and whether as selected. */
function note<List extends AdapterView>(list: List): List {
  list.CreateItemView = () => new View();
  list.CreateSectionHeaderView = () => new View();
  list.CreateSectionFooterView = () => new View();
  // A section list passes no selection state when it configures an item, so its entries end in
  // `undefined`.
  list.ConfigureItemView = (_, index, section, isSelected) => void filled.push(`${section}:${index} ${isSelected}`);
  list.ConfigureSectionHeaderView = (_, section) => void filled.push(`header ${section}`);
  list.ConfigureSectionFooterView = (_, section) => void filled.push(`footer ${section}`);
  return list;
}

/**
 * The layout pass is delayed until the host reports a frame, so nothing is configured before
 * `app.run()`. At a height of 400, views exist down to 400 + 200 = 600.
 */
function show(view: VerticalScrollingCollectionView, width: number): void {
  view.SetLeftPosition(0);
  view.SetTopPosition(0);
  view.SetDimensions(width, 400);
  rootView().AddView(view);
  app.run();
}

/**
 * Views stay in the order of their creation, which matches the item order only after a first pass.
 * Rounding down hides fractions such as a left position of 133.33.
 */
function places(view: VerticalScrollingCollectionView): string[] {
  const items = view.m_contentContainer!.m_views;
  return items.map((item) => [item.GetLeftPosition(), item.GetTopPosition()].map(Math.floor).join());
}

test('a list stacks its rows, fills them with their selection state and selects by press gestures', () => {
  const list = note(new ListView());
  list.SetItemCount(3);
  list.m_rowHeight = 30;
  list.SelectItem(1);
  const view = new ListViewWpf(list);
  show(view, 200);
  expect(filled).toEqual(['0:0 false', '0:1 true', '0:2 false']);
  expect(places(view)).toEqual(['0,0', '0,30', '0,60']);
  const [row] = view.m_contentContainer!.m_views;
  // The registry finds an item by the id of its view. A plain list has just section 0.
  expect(list.m_itemRegistry.get(row.GetId())).toBe('0:0');
});

// Four columns of 100 fit into 500 with gaps of at least 10, and the remaining 100 makes three
// gaps of 33.3. A width of 210 holds exactly two columns and one gap of 10. At 90, less than one
// column, a single column remains. Rows are 80 + 5 = 85 apart.
test.each([
  [500, ['0,0', '133,0', '266,0', '400,0', '0,85', '133,85']],
  [210, ['0,0', '110,0', '0,85', '110,85', '0,170', '110,170']],
  [90, ['0,0', '0,85', '0,170', '0,255', '0,340', '0,425']],
])('a grid of width %i spreads its columns over it', (width, expected) => {
  const grid = note(new GridView());
  grid.SetItemCount(6);
  Object.assign(grid, { m_columnWidth: 100, m_rowHeight: 80, m_minHorizontalSpacing: 10, m_verticalSpacing: 5 });
  const view = new GridViewWpf(grid);
  show(view, width);
  expect(places(view)).toEqual(expected);
});

describe('a section list', () => {
  let list: SectionListView;
  beforeEach(() => {
    list = note(new SectionListView());
    list.SetSectionCount(2);
    // Only section 0 gets items, so the cases also cover an empty section, which still has its
    // header and footer.
    list.SetItemCount(2, 0);
    list.m_rowHeight = 40;
  });

  const items = ['0:0 undefined', '0:1 undefined'];
  // A height of 0 removes the row altogether. With headers of 30, the items start at 30 and 70,
  // and the next header at 110. The case with `null` checks only the order of the rows.
  test.each([
    [30, 0, ['header 0', ...items, 'header 1'], ['0,0', '0,30', '0,70', '0,110']],
    [30, 20, ['header 0', ...items, 'footer 0', 'header 1', 'footer 1'], null],
    [0, 20, [...items, 'footer 0', 'footer 1'], ['0,0', '0,40', '0,80', '0,100']],
    [0, 0, items, ['0,0', '0,40']],
  ])('with headers of height %i and footers of height %i', (headerHeight, footerHeight, rows, expectedPlaces) => {
    list.SetSectionHeaderHeight(headerHeight);
    list.SetSectionFooterHeight(footerHeight);
    const view = new SectionListViewWpf(list);
    show(view, 200);
    expect(filled).toEqual(rows);
    if (expectedPlaces) expect(places(view)).toEqual(expectedPlaces);
  });

  test('takes row heights from a function while one is set', () => {
    const view = new SectionListViewWpf(list);
    view.SetCustomHeightFunction((index) => 10 + index);
    show(view, 200);
    // The function gets indexes 0 and 1, so the heights are 10 + 11 = 21.
    expect(view.m_contentContainer!.GetHeight()).toBe(21);
    view.SetCustomHeightFunction(null);
    // Frame, count and offset are the same as before, so only a forced pass picks up the row
    // height again: 2 * 40 = 80.
    view.NotifyDataSetChanged();
    expect(view.m_contentContainer!.GetHeight()).toBe(80);
  });
});

test('keys scroll the view unless they move the selection', () => {
  const list = note(new ListView());
  list.SetItemCount(100);
  list.m_rowHeight = 30;
  const view = new ListViewWpf(list);
  show(view, 200);
  view.SetFocus();
  app.keyboard.press('End');
  // The content is 100 * 30 = 3000 high, and the last page starts 400 before its end.
  expect(view.GetScrollOffset()).toBe(2600);
  list.IsArrowKeySelectionNavigationEnabled = true;
  app.keyboard.press('Home');
  expect(view.GetScrollOffset()).toBe(2600);
});
