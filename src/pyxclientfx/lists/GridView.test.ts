/*
 * Checks how a grid places, resizes and scrolls its tiles and how keys move its selection, by
 * running GridView objects against the test host. createGrid builds a grid and lets the host lay
 * it out, and placeOf then reads where the host put a tile. After a change of sizes or borders,
 * host.run() has to come before tiles are measured, whereas GetScrollOffset can be read straight
 * after a scroll.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../test/screen';
import { startWidgets } from '../../../test/startWidgets';
import { TextView } from '../text/TextView';
import type { View } from '../views/View';
import { GridView } from './GridView';

/**
 * At density 2 a layout unit is two device pixels, so mixing up the two units changes the measured
 * places.
 */
const host = startWidgets({ density: 2 });

/** A grid 300 high with tiles of 100 by 50, at least 10 apart. */
function createGrid(count: number, width: number): GridView {
  rootView().RemoveAllViews();
  const grid = new GridView();
  grid.CreateItemView = vi.fn(() => new TextView());
  grid.ConfigureItemView = (view, position) => (view as TextView).SetText(`${position}`);
  grid.SetDimensions(width, 300);
  grid.SetRowHeight(50);
  grid.SetColumnWidth(100);
  grid.SetMinimumHorizontalSpacing(10);
  grid.SetVerticalSpacing(5);
  grid.SetItemCount(count);
  rootView().AddView(grid);
  host.run();
  return grid;
}

function placeOf(grid: GridView, index: number): number[] | null {
  const view = grid.GetItemView(index) as View | null;
  if (!view) return null;
  const { x, y } = host.nativeOf(view).windowPosition;
  return [x, y, view.GetWidth(), view.GetHeight()];
}

// A width of 320 is the exact limit for three columns, as (320 + 10) / 110 = 3, and 319 falls just
// short. With two columns the spare width goes into the gap, so the second one starts at 319 - 100
// = 219.
it.each<[number, number, number[]]>([
  [330, 3, [0, 55]],
  [320, 3, [0, 55]],
  [319, 2, [219, 55]],
  [105, 1, [0, 165]],
])('spreads as many columns as fit over a width of %i: %i', (width, columns, placeOfFourth) => {
  const grid = createGrid(8, width);
  expect(placeOf(grid, 3)).toEqual([...placeOfFourth, 100, 50]);
  grid.SelectItem(0);
  grid.SelectNextItemByColumn();
  expect(grid.GetLastSelectedItem().index).toBe(columns);
});

it('counts the columns that fit between its borders', () => {
  // Without borders 321 would hold three columns, but two borders of 1 leave 319, which holds two.
  // Item 2 therefore opens the second row, at 1 + 55 = 56.
  const grid = createGrid(8, 321);
  grid.SetBorderWidth(1);
  host.run();
  expect(placeOf(grid, 2)).toEqual([1, 56, 100, 50]);
  grid.SelectItem(0);
  grid.SelectNextItemByColumn();
  expect(grid.GetLastSelectedItem().index).toBe(2);
});

it('resizes its existing tiles', () => {
  const grid = createGrid(1000, 320);
  const made = vi.mocked(grid.CreateItemView).mock.calls.length;
  // Rows start every 55, so six rows of three tiles reach into the height of 300.
  expect(made).toBe(18);
  grid.SetColumnWidth(150);
  grid.SetRowHeight(95);
  host.run();
  // Two columns now fit and rows start every 100. Item 6 would start at 300, just below the grid,
  // so no view shows it.
  expect([placeOf(grid, 3), placeOf(grid, 6)]).toEqual([[170, 100, 150, 95], null]);
  expect(vi.mocked(grid.CreateItemView).mock.calls.length).toBe(made);
});

it('scrolls between its paddings and reports the offset', () => {
  const grid = createGrid(1000, 320);
  grid.SetTopPadding(20);
  grid.SetBottomPadding(30);
  host.run();
  expect([placeOf(grid, 0)![1], grid.GetScrollOffset()]).toEqual([20, 0]);
  grid.ScrollToVerticalOffset(130);
  expect(grid.GetScrollOffset()).toBe(130);
  grid.ScrollToBottom();
  host.run();
  expect(placeOf(grid, 999)![1]).toBe(300 - 30 - 50);
  grid.ScrollToTop();
  grid.ScrollItemIntoView(15);
  host.run();
  // Item 15 is in row 5, and the paddings leave 250 of the height. The target is 107.5, which is
  // expected back as 108.
  expect(grid.GetScrollOffset()).toBe(Math.round(5 * 55 + 1.5 * 55 - 250));
});

it('scrolls a far row to the top even if the spacing is no whole number of device pixels', () => {
  const grid = createGrid(1000, 320);
  grid.SetVerticalSpacing(5.4);
  grid.ScrollToBottom();
  host.run();
  // Item 600 is in row 200, so even a small error in the height of one row would be multiplied by
  // 200 here.
  grid.ScrollItemIntoView(600);
  host.run();
  expect(placeOf(grid, 600)?.[1]).toBe(0);
});

it('moves the selection along rows and columns with the keys', () => {
  const grid = createGrid(8, 330);
  grid.SetFocusable(true);
  grid.SetFocus();
  const press = (key: string) => {
    const isUsed = host.keyboard.press(key);
    host.run();
    return isUsed;
  };
  expect(press('Down')).toBe(false);
  grid.IsArrowKeySelectionNavigationEnabled = true;
  // With nothing selected, Up has no row to go to, while the Down that follows starts at item 0.
  press('Up');
  expect(grid.GetSelectedItemCount()).toBe(0);
  const steps: [string, number][] = [
    ['Down', 0],
    ['Right', 1],
    ['Up', 1],
    ['Down', 4],
    ['Up', 1],
    ['Left', 0],
    ['Left', 0],
    ['End', 7],
    ['Right', 7],
    ['Left', 6],
    ['Down', 6],
    ['Home', 0],
    ['PageDown', 7],
    ['PageUp', 0],
  ];
  for (const [key, index] of steps) {
    expect(press(key)).toBe(true);
    expect(grid.GetLastSelectedItem().index, key).toBe(index);
  }
  // No column fits now, as (20 + 10) / 110 rounds down to 0, so these keys must leave the
  // selection where it is.
  grid.SetWidth(20);
  host.run();
  for (const key of ['Down', 'PageDown', 'Up', 'PageUp']) {
    press(key);
    expect(grid.GetLastSelectedItem().index, key).toBe(0);
  }
});
