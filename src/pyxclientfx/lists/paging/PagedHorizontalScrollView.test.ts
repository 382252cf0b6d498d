import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { Exception } from '../../core/Exception';
import { ContainerView } from '../../views/ContainerView';
import { View } from '../../views/View';
import { PagedHorizontalScrollView } from './PagedHorizontalScrollView';

const app = startWidgets();

let pager: PagedHorizontalScrollView;
let pages: Map<number, View>;
let changes: number[];

beforeEach(() => {
  rootView().RemoveAllViews();
  pager = new PagedHorizontalScrollView();
  pager.SetLeftPosition(100);
  pager.SetTopPosition(0);
  pager.SetDimensions(400, 300);
  rootView().AddView(pager);
  pages = new Map();
  changes = [];
  pager.CreatePageView = (page) => {
    const view = page % 2 === 0 ? new ContainerView() : new View();
    pages.set(page, view);
    return view;
  };
  pager.OnPageChanged = (page) => void changes.push(page);
});

function livePages(): number[] {
  return [...pages.keys()].filter((page) => !pages.get(page)!.__destroyed).sort();
}

function left(page: number): number {
  return pages.get(page)!.GetLeftPositionRelativeToScreen();
}

test('the current page and those beside it exist, each as large as the pager', () => {
  pager.SetPageCount(6);
  expect([pager.GetPageCount(), pages.size]).toEqual([6, 0]);
  app.run();
  expect(livePages()).toEqual([0, 1]);
  expect([left(0), left(1), pages.get(1)!.GetWidth(), pages.get(1)!.GetHeight()]).toEqual([100, 500, 400, 300]);

  pager.SetCurrentPage(3);
  expect([pager.GetCurrentPage(), changes]).toEqual([3, []]);
  app.advance(1000);
  expect(changes).toEqual([3]);
  expect(livePages()).toEqual([2, 3, 4]);
  expect(left(3)).toBe(100);
});

test('a new count recreates the pages, and moves back to the last page if needed', () => {
  pager.SetPageCount(6);
  pager.SetCurrentPage(5);
  app.run();
  const before = pages.get(4);
  pager.SetPageCount(5);
  app.run();
  expect(before?.__destroyed).toBe(true);
  expect([livePages(), changes, pager.GetCurrentPage()]).toEqual([[3, 4], [5, 4], 4]);
});

test.each([
  ['a swipe turns the page', -150, 0, [1]],
  ['a short swipe keeps the page', -60, 0, []],
  ['a swipe past the first page does nothing', 150, 0, []],
  ['a vertical swipe does nothing', -20, -150, []],
])('%s', (_, x, y, expected) => {
  pager.SetPageCount(3);
  app.run();
  app.input.drag({ x: 300, y: 200 }, x, y);
  app.advance(1000);
  expect(changes).toEqual(expected);
  expect(left(pager.GetCurrentPage())).toBe(100);
});

test('wheel and arrow keys turn pages too, and stop at the ends', () => {
  pager.SetPageCount(2);
  app.run();
  app.input.wheel(pager, 100, 0);
  app.advance(1000);
  pager.SetFocus();
  for (const key of ['Right', 'Left', 'Left']) app.keyboard.press(key);
  expect(changes).toEqual([1, 0]);
});

test('a page that is requested twice has two cells, and destroying it removes the first', () => {
  for (const _ of [1, 2]) pager._PortableUiPagedHorizontalScrollViewAdapter_instantiateItem(7);
  const [first, second] = pager.m_views;
  expect(pager._PortableUiPagedHorizontalScrollViewAdapter_destroyItem(8)).toBe(false);
  expect(pager._PortableUiPagedHorizontalScrollViewAdapter_destroyItem(7)).toBe(false);
  expect([first.__destroyed, second.__destroyed, pager.m_views]).toEqual([true, false, [second]]);
  rootView().RemoveAllViews();
  expect(second.__destroyed).toBe(true);
});

test('a destroyed pager has no pages and reports no page change', () => {
  pager.SetPageCount(3);
  rootView().RemoveAllViews();
  pager._PortableUiPagedHorizontalScrollViewAdapter_onPageSelected(2);
  expect([pager._PortableUiPagedHorizontalScrollViewAdapter_getCount(), changes]).toEqual([0, []]);
});

test('a pager throws if CreatePageView is not overridden', () => {
  expect(() => new PagedHorizontalScrollView()._PortableUiPagedHorizontalScrollViewAdapter_instantiateItem(0)).toThrow(
    Exception.UnimplementedPureVirtualFunction,
  );
});
