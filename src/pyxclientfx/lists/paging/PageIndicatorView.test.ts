import { beforeEach, expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ConfigurableTheme } from '../../theming/themes/configurable/ConfigurableTheme';
import { PageIndicatorView } from './PageIndicatorView';

const app = startWidgets();
const ACTIVE = 0x112233ff;
const INACTIVE = 0x445566ff;

let indicator: PageIndicatorView;

beforeEach(() => {
  rootView().RemoveAllViews();
  indicator = new PageIndicatorView();
  indicator.SetActiveColor(ACTIVE);
  indicator.SetInactiveColor(INACTIVE);
  indicator.SetLeftPosition(0);
  indicator.SetTopPosition(0);
  rootView().AddView(indicator);
});

/** The pages whose dots have the active colour; every other dot must have the inactive one. */
function activePages(): number[] {
  const colors = indicator.m_impl!.m_views.slice(0, indicator.GetPageCount()).map((dot) => dot.GetBackgroundColor());
  expect(colors.every((color) => color === ACTIVE || color === INACTIVE)).toBe(true);
  return colors.flatMap((color, page) => (color === ACTIVE ? [page] : []));
}

test.each([
  [0, 10, []],
  [1, 30, [[10, 10]]],
  [
    3,
    70,
    [
      [10, 10],
      [30, 10],
      [50, 10],
    ],
  ],
  [20, 410, null],
  [25, 410, null],
])('%i pages make a strip of width %i', (count, width, places) => {
  indicator.SetPageCount(count);
  app.run();
  expect([indicator.GetWidth(), indicator.GetHeight()]).toEqual([width, 30]);
  const dots = indicator.m_impl!.m_views.slice(0, count);
  if (places) expect(dots.map((dot) => [dot.GetLeftPosition(), dot.GetTopPosition()])).toEqual(places);
  expect(indicator.m_impl!.m_views).toHaveLength(count && count + 1);
});

test('only the dot of the current page is active', () => {
  indicator.SetCurrentPage(2);
  indicator.SetPageCount(5);
  expect(activePages()).toEqual([]);
  indicator.SetCurrentPage(2);
  expect(activePages()).toEqual([2]);
  indicator.SetCurrentPage(3);
  expect(activePages()).toEqual([3]);
  indicator.SetPageCount(3);
  indicator.SetActiveColor(ACTIVE);
  expect([activePages(), indicator.GetCurrentPage()]).toEqual([[], 3]);
  expect(indicator.m_impl!.m_views[3].IsBackgroundColorSet()).toBe(false);
});

test('new colours are applied to the matching dots', () => {
  indicator.SetPageCount(3);
  indicator.SetCurrentPage(1);
  const colors = () => indicator.m_impl!.m_views.map((view) => view.GetBackgroundColor());
  indicator.SetInactiveColor(1, 2, 3);
  expect(colors()).toEqual([0x010203ff, ACTIVE, 0x010203ff, 0]);
  indicator.SetActiveColor(4, 5, 6);
  expect(colors()).toEqual([0x010203ff, 0x040506ff, 0x010203ff, 0]);
});

test('a theme can colour the dots of indicators that are created later', () => {
  PageIndicatorView.AddTheme(new ConfigurableTheme({ SetActiveColor: ACTIVE }));
  indicator = new PageIndicatorView();
  PageIndicatorView.ClearThemes();
  indicator.SetPageCount(1);
  indicator.SetCurrentPage(0);
  expect(indicator.m_impl!.m_views[0].GetBackgroundColor()).toBe(ACTIVE);
});

test('a press on a dot makes its page current and notifies the owner', () => {
  let presses = 0;
  indicator.OnIndicatorPressGesture = () => void presses++;
  indicator.SetPageCount(5);
  app.run();
  app.input.tap({ x: 75, y: 15 });
  expect([activePages(), indicator.GetCurrentPage(), presses]).toEqual([[3], 3, 1]);
});

test('a long row scrolls when the current dot is near an edge or out of view', () => {
  const offset = () => indicator.m_impl!.GetScrollOffset();
  indicator.SetPageCount(40);
  app.run();
  indicator.SetCurrentPage(10);
  expect(offset()).toBe(0);
  indicator.SetCurrentPage(24);
  expect(offset()).toBe(490 - 205);
  indicator.SetWidth(110);
  app.run();
  expect(offset()).toBe(490 - 55);
  indicator.SetCurrentPage(0);
  expect(offset()).toBe(0);
});
