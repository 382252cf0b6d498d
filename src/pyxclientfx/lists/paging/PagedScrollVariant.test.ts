/*
 * Checks how the scroll-based pagers place their pages, choose the current one and rebuild. Each
 * test calls show, which mounts a variant with three pages in a simulated host and runs that host
 * until the pages exist. The shared lists pages and changes record each view created and each page
 * reported, and are emptied before every test.
 */
import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { shared } from '../../core/shared';
import { View } from '../../views/View';
import { PagedHorizontalScrollView } from './PagedHorizontalScrollView';
import { PagedHorizontalScrollViewImplIos } from './PagedHorizontalScrollViewImplIos';
import { PagedHorizontalScrollViewImplWpf } from './PagedHorizontalScrollViewImplWpf';
import type { PagedScrollVariant } from './PagedScrollVariant';

const app = startWidgets();

let pages: View[];
let changes: number[];

beforeEach(() => {
  rootView().RemoveAllViews();
  pages = [];
  changes = [];
});

/** Puts a variant of three pages into the window, 400 wide. */
function show<Variant extends PagedScrollVariant>(variant: Variant): Variant {
  const pager = new PagedHorizontalScrollView();
  pager.CreatePageView = () => {
    pages.push(new View());
    return pages.at(-1)!;
  };
  pager.OnPageChanged = (page) => void changes.push(page);
  variant.ScrollView = pager;
  variant.SetPageCount(3);
  variant.SetLeftPosition(0);
  variant.SetTopPosition(0);
  variant.SetDimensions(400, 300);
  rootView().AddView(variant);
  // The count was set before any layout, so nothing is built yet. The first layout schedules the
  // build, and app.run carries it out.
  expect(pages).toHaveLength(0);
  app.run();
  return variant;
}

test('the pages lie side by side, resize with the view, and are rebuilt when their number changes', () => {
  const variant = show(new PagedHorizontalScrollViewImplWpf());
  expect(pages.map((page) => [page.GetLeftPosition(), page.GetWidth()])).toEqual([
    [0, 400],
    [400, 400],
    [800, 400],
  ]);
  variant.SetCurrentPage(1);
  expect([variant.GetScrollOffset(), changes]).toEqual([400, [1]]);

  variant.SetWidth(500);
  app.run();
  // Resizing keeps page 1 in view at 1 * 500 and moves page 2 to 2 * 500, without creating new
  // views.
  expect([variant.GetScrollOffset(), pages[2].GetLeftPosition(), pages.length]).toEqual([500, 1000, 3]);
  variant.SetPageCount(4);
  // Three old pages plus four new ones make seven. The old ones are destroyed, not reused.
  expect([pages.length, pages[0].__destroyed, variant.m_views.length]).toEqual([7, true, 4]);
});

test('on the desktop the most visible page is current, and releasing the mouse snaps to it', () => {
  const variant = show(new PagedHorizontalScrollViewImplWpf());
  // Page 1 becomes the most visible one beyond 200, half the width, so 199 reports nothing and 250
  // reports it.
  variant.ScrollToHorizontalOffset(199);
  app.run();
  expect(changes).toEqual([]);
  variant.ScrollToHorizontalOffset(250);
  app.run();
  expect([changes, variant.GetScrollOffset()]).toEqual([[1], 250]);
  const context = shared.s_context!;
  // This release lies outside the 400 by 300 view, so the offset stays. The one at (10, 10) snaps
  // to 400.
  expect(context.BroadcastMessage('PUP', [900, 700, 0])).toBe(false);
  expect(variant.GetScrollOffset()).toBe(250);
  expect(context.BroadcastMessage('PUP', [10, 10, 0])).toBe(false);
  expect(variant.GetScrollOffset()).toBe(400);
});

test('with fast scrolling the arrow keys turn whole pages', () => {
  const variant = show(new PagedHorizontalScrollViewImplWpf());
  variant.EnableFastScrolling(true);
  variant.SetFocus();
  // The first Left and the third Right meet the ends of the list and report nothing.
  for (const key of ['Left', 'Right', 'Right', 'Right', 'Left']) app.keyboard.press(key);
  expect(changes).toEqual([1, 2, 1]);
});

test('on iOS the page is where scrolling stopped, even if that is fractional', () => {
  const variant = show(new PagedHorizontalScrollViewImplIos());
  // 600 / 400 gives 1.5, which is kept unrounded.
  variant.OnHorizontalScrollEndedIos(600);
  expect([variant.GetCurrentPage(), changes]).toEqual([1.5, [1.5]]);
});
