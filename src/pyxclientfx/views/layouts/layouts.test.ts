/*
 * Tests the flow grids and their row and column variants through the positions and sizes that
 * their children end up with. Grids are configured and filled first, and nothing is placed until
 * host.run() brings their first layout report. After that, most setters and child changes lay out
 * at once, while a changed size along the flow axis takes effect with the next report. Expected
 * places follow from the arithmetic in computeFlowLine.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startViews } from '../../../../test/startViews';
import type { ContainerView } from '../ContainerView';
import { View } from '../View';
import { ColumnLayoutView } from './ColumnLayoutView';
import { HorizontalFlowGridLayoutView } from './HorizontalFlowGridLayoutView';
import { RowLayoutView } from './RowLayoutView';
import { VerticalFlowGridLayoutView } from './VerticalFlowGridLayoutView';

const host = startViews();

/**
 * Before the first layout the children are only added; afterwards each one is placed as it is
 * added. AddView's result is nullable, hence the assertion.
 */
function fill(grid: ContainerView, count: number): View[] {
  return Array.from({ length: count }, () => grid.AddView(new View())!);
}

/** The children's left and top edges within the grid. */
function cells(grid: ContainerView): [number, number][] {
  return grid.GetViews().map((view) => [view.GetXOffsetFromParent(), view.GetYOffsetFromParent()]);
}

/**
 * One case in terms of the flow axis, so that it serves both grids: length is the width of the
 * horizontal grid and the height of the vertical one. The field count is the number of children,
 * not the number per line.
 */
interface Grid {
  length: number;
  item: number;
  min: number;
  max: number;
  maxLines?: number;
  count: number;
  /** Each child's place in its line and the number of its line. */
  places: [number, number][];
  lines: number;
}

/**
 * In the first case floor((300 + 10) / (80 + 10)) gives 3 per line, and the spare 60 makes two
 * gaps of 30, so children start 110 apart. A maximum of 20 cuts that to 100. With a single child
 * per line the spare room is divided by zero, and the infinite result is clamped to the maximum.
 * Zero-length children give an infinite count, so the line never fills. With maxLines 2, five
 * children make ceil(5 / 2) = 3 per line.
 */
const grids: [string, Grid][] = [
  [
    'spreads the spare room',
    {
      length: 300,
      item: 80,
      min: 10,
      max: 40,
      count: 4,
      lines: 2,
      places: [
        [0, 0],
        [110, 0],
        [220, 0],
        [0, 1],
      ],
    },
  ],
  [
    'keeps the spacing within the maximum',
    {
      length: 300,
      item: 80,
      min: 10,
      max: 20,
      count: 3,
      lines: 1,
      places: [
        [0, 0],
        [100, 0],
        [200, 0],
      ],
    },
  ],
  [
    'holds one child where there is no room for two',
    {
      length: 100,
      item: 80,
      min: 10,
      max: 10,
      count: 2,
      lines: 2,
      places: [
        [0, 0],
        [0, 1],
      ],
    },
  ],
  [
    'never wraps children of zero length',
    {
      length: 100,
      item: 0,
      min: 0,
      max: 0,
      count: 3,
      lines: 1,
      places: [
        [0, 0],
        [0, 0],
        [0, 0],
      ],
    },
  ],
  [
    'respects a maximum number of lines',
    {
      length: 30,
      item: 10,
      min: 0,
      max: 0,
      maxLines: 2,
      count: 5,
      lines: 2,
      places: [
        [0, 0],
        [10, 0],
        [20, 0],
        [0, 1],
        [10, 1],
      ],
    },
  ],
];

it.each(grids)('flows its children on either axis: %s', (_what, grid) => {
  const horizontal = new HorizontalFlowGridLayoutView();
  horizontal.SetWidth(grid.length);
  horizontal.SetColumnWidth(grid.item);
  horizontal.SetRowHeight(20);
  horizontal.SetMinimumHorizontalSpacing(grid.min);
  horizontal.SetMaximumHorizontalSpacing(grid.max);
  horizontal.SetVerticalSpacing(5);
  // This setter doesn't lay out by itself, so it has to come before the run below.
  horizontal.SetMaximumRowsCount(grid.maxLines ?? 0);

  const vertical = new VerticalFlowGridLayoutView();
  vertical.SetHeight(grid.length);
  vertical.SetRowHeight(grid.item);
  vertical.SetColumnWidth(20);
  vertical.SetMinimumVerticalSpacing(grid.min);
  vertical.SetMaximumVerticalSpacing(grid.max);
  vertical.SetHorizontalSpacing(5);
  vertical.SetMaximumColumnCount(grid.maxLines ?? 0);

  for (const view of [horizontal, vertical]) {
    fill(view, grid.count);
    rootView().AddView(view);
  }
  host.run();
  // Lines are 25 apart: a cell of 20 plus the spacing of 5. The vertical grid must give the same
  // places with the axes swapped.
  const expected = grid.places.map(([place, line]): [number, number] => [place, line * 25]);
  expect(cells(horizontal)).toEqual(expected);
  expect(cells(vertical)).toEqual(expected.map(([x, y]) => [y, x]));
  // The last line has no gap after it, so two lines measure 2 * 25 - 5 = 45.
  expect([horizontal.GetHeight(), vertical.GetWidth()]).toEqual([grid.lines * 25 - 5, grid.lines * 25 - 5]);
});

/**
 * Makes three columns of 10 in a width of 30. No maximum spacing is set, so it stays 0 and the
 * cells touch.
 */
function createGrid(): HorizontalFlowGridLayoutView {
  const grid = new HorizontalFlowGridLayoutView();
  grid.SetWidth(30);
  grid.SetColumnWidth(10);
  grid.SetRowHeight(10);
  rootView().AddView(grid);
  return grid;
}

it('lays out once for all changes made before it is shown, then after each change', () => {
  const grid = createGrid();
  const layOut = vi.spyOn(grid, '_SetViewGridPosition');
  const children = fill(grid, 3);
  children[0]._SetIndex(null);
  expect(layOut).not.toHaveBeenCalled();
  host.run();
  // Three calls are one pass over three children; a later report with the same width adds none.
  expect(layOut).toHaveBeenCalledTimes(3);

  fill(grid, 1);
  // No run is needed here: the first row is full, so the fourth child wraps to row 1 and the
  // height becomes 10 + 10.
  expect([cells(grid)[3], grid.GetHeight()]).toEqual([[0, 10], 20]);
  grid.RemoveViewAtIndex(0);
  expect(cells(grid)).toEqual([
    [0, 0],
    [10, 0],
    [20, 0],
  ]);
  expect(grid.GetHeight()).toBe(10);

  layOut.mockClear();
  host.run();
  expect(layOut).not.toHaveBeenCalled();
  // Only one column of 10 fits now, and the new width is noticed when the host reports it.
  grid.SetWidth(10);
  host.run();
  expect(cells(grid)).toEqual([
    [0, 0],
    [0, 10],
    [0, 20],
  ]);
  grid.RemoveAllViews();
  // An empty grid keeps the height of one row, because the current row is back at 0.
  expect(grid.GetHeight()).toBe(10);
});

it('puts children with an index into their own cells, from the first layout on', () => {
  const grid = createGrid();
  const [last, first] = fill(grid, 2);
  // With three columns, index 4 is row floor(4 / 3) = 1 and column 4 % 3 = 1, hence [10, 10],
  // whatever the order of adding.
  last._SetIndex(4);
  first._SetIndex(0);
  expect(grid.m_currentColumn).toBe(-1);
  host.run();
  expect(cells(grid)).toEqual([
    [10, 10],
    [0, 0],
  ]);
  first._SetIndex(2);
  expect(cells(grid)[1]).toEqual([20, 0]);
});

it('keeps the gap of a child removed from a column by index until the next layout', () => {
  const columns = new VerticalFlowGridLayoutView();
  columns.SetHeight(30);
  columns.SetRowHeight(10);
  rootView().AddView(columns);
  fill(columns, 3);
  host.run();
  const tops = () => cells(columns).map(([, top]) => top);
  columns.RemoveViewAtIndex(0);
  // The vertical grid lays out again in its RemoveView and RemoveAllViews overrides, and removal
  // by index reaches neither. The setter below closes the gap.
  expect(tops()).toEqual([10, 20]);
  columns.SetColumnWidth(10);
  expect(tops()).toEqual([0, 10]);
});

it('stacks full-width rows and full-height columns', () => {
  const rows = new RowLayoutView();
  rows.SetWidth(80);
  // Ignored, as is the row height of the columns below: these cells take the view's own width or
  // height.
  rows.SetColumnWidth(5);
  rows.SetRowHeight(20);
  rows.SetVerticalSpacing(4);
  const columns = new ColumnLayoutView();
  columns.SetHeight(80);
  columns.SetRowHeight(5);
  columns.SetColumnWidth(20);
  columns.SetHorizontalSpacing(4);
  for (const view of [rows, columns]) {
    fill(view, 3);
    rootView().AddView(view);
  }
  host.run();
  expect(cells(rows)).toEqual([
    [0, 0],
    [0, 24],
    [0, 48],
  ]);
  expect(cells(columns)).toEqual([
    [0, 0],
    [24, 0],
    [48, 0],
  ]);
  // Three cells of 20 and two gaps of 4 make 68.
  expect([rows.GetHeight(), rows.GetViews()[2].GetWidth()]).toEqual([68, 80]);
  expect([columns.GetWidth(), columns.GetViews()[2].GetHeight()]).toEqual([68, 80]);
});

it('keeps one child per row and per column when the view is resized and changed at once', () => {
  const rows = new RowLayoutView();
  const columns = new ColumnLayoutView();
  rows.SetWidth(40);
  columns.SetHeight(40);
  for (const view of [rows, columns]) {
    fill(view, 2);
    rootView().AddView(view);
  }
  host.run();
  // The setter on the next line lays out before the host reports the new width, so the cell width
  // must be refreshed in that same pass. A cell width left at 40 against a width of 100 would put
  // floor(100 / 40) = 2 children in a row.
  rows.SetWidth(100);
  rows.SetRowHeight(10);
  columns.SetHeight(100);
  columns.SetColumnWidth(10);
  host.run();
  expect([cells(rows)[1], rows.GetViews()[1].GetWidth()]).toEqual([[0, 10], 100]);
  expect([cells(columns)[1], columns.GetViews()[1].GetHeight()]).toEqual([[10, 0], 100]);
});
