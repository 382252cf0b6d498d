/*
 * Checks the constraint solver through the views' public methods. The first group sets rules on
 * one view and compares its frame, and the tests after it cover ties between containers, cycles,
 * removal and swapping. The last group checks when layout reports arrive: changes gather until
 * host.run(), while reading a frame gives the current values at once.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { ContainerView } from '../../src/pyxclientfx/views/ContainerView';
import type { View } from '../../src/pyxclientfx/views/View';
import { rootView } from '../../test/screen';
import { startViews } from '../../test/startViews';

const host = startViews();
host.run();

/** A parent at (100, 50), 400 by 300, with a neighbour at (150, 80), 80 by 40, and the view under test. */
let parent: ContainerView;
let neighbour: ContainerView;
let view: ContainerView;

beforeEach(() => {
  rootView().RemoveAllViews();
  parent = put(rootView(), 100, 50, 400, 300);
  neighbour = put(parent, 150, 80, 80, 40);
  view = new ContainerView();
  parent.AddView(view);
});

/**
 * Positions are not relative to the container: a child at 150 in a parent at 100 lies 50 inside
 * it.
 */
function put(container: ContainerView, left: number, top: number, width: number, height: number): ContainerView {
  const child = new ContainerView();
  child.SetLeftPosition(left);
  child.SetTopPosition(top);
  child.SetDimensions(width, height);
  container.AddView(child);
  return child;
}

function frame(of: View): number[] {
  return [of.GetLeftPosition(), of.GetTopPosition(), of.GetWidth(), of.GetHeight()];
}

describe('the rules place a view', () => {
  const cases: [string, () => void, number[]][] = [
    ['nothing said: it fills its parent', () => {}, [100, 50, 400, 300]],
    ['an inset alone: it still ends with the parent', () => view.SetTopInset(20), [100, 70, 400, 280]],
    [
      'an inset on one side and a far edge',
      () => {
        // The inset moves the top to 50 + 20 = 70, and the bottom edge is 80 - 5 = 75, which
        // leaves a height of 5.
        view.SetTopInset(20);
        view.AlignBottomToTop(neighbour, 5);
      },
      [100, 70, 400, 5],
    ],
    ['a fixed size alone', () => view.SetDimensions(30, 20), [100, 50, 30, 20]],
    [
      'one near edge: it reaches the far side of the parent',
      () => {
        // The left edge is 150 + 80 + 10 = 240, and the parent ends at 500, so the width is 260.
        view.AlignLeftToRight(neighbour, 10);
        view.AlignTopToBottom(neighbour, 5);
      },
      [240, 125, 260, 225],
    ],
    [
      'one far edge: it reaches the near side of the parent',
      () => {
        // The right edge is 150 - 10 = 140, so 40 remain from the parent's left edge at 100.
        view.AlignRightToLeft(neighbour, 10);
        view.AlignBottomToTop(neighbour, 5);
      },
      [100, 50, 40, 25],
    ],
    [
      'a far edge and a size',
      () => {
        // An inset points into the tied view: the right edge is 500 - 10 = 490, and the width of
        // 30 puts the left one at 460.
        view.AlignRightToRight(parent, 10);
        view.AlignBottomToBottom(parent, 10);
        view.SetDimensions(30, 20);
      },
      [460, 320, 30, 20],
    ],
    [
      'two edges win over a size',
      () => {
        // The edges 151 and 228 give the width of 77. No vertical tie exists, so the height of 20
        // stands.
        view.AlignLeftToLeft(neighbour, 1);
        view.AlignRightToRight(neighbour, 2);
        view.SetDimensions(30, 20);
      },
      [151, 50, 77, 20],
    ],
    [
      'edges that cross leave nothing',
      () => {
        // The left edge is 400 and the right one 200. The negative length becomes 0, and the near
        // edge keeps its place.
        view.AlignLeftToLeft(parent, 300);
        view.AlignRightToRight(parent, 300);
      },
      [400, 50, 0, 300],
    ],
    [
      'insets in percent of the other view',
      () => {
        // The percentage is of the neighbour's length on the same axis: 25% of 80 moves the left
        // edge to 170, and -100% of 40 moves the top to 40.
        view.AlignLeftToLeft(neighbour, 25, true);
        view.AlignTopToTop(neighbour, -100, true);
        view.SetDimensions(30, 20);
      },
      [170, 40, 30, 20],
    ],
    [
      'centred with a size',
      () => {
        // The neighbour's centre is (190, 100), from which half of the view's own size is taken.
        view.SetDimensions(30, 20);
        view.Midpoint().Align(neighbour.Midpoint());
      },
      [175, 90, 30, 20],
    ],
    ['centred without a size', () => view.Midpoint().Align(parent.Midpoint()), [100, 50, 400, 300]],
    [
      'moved by hand, it leaves its ties and its offset',
      () => {
        view.SetDimensions(30, 20);
        view.Midpoint().Align(parent.Midpoint());
        // An explicit position takes the place of the near tie, and no offset is added to it, so
        // the result is exactly 7.
        view.SetLeftPosition(7);
        view.SetTopPosition(9);
      },
      [7, 9, 30, 20],
    ],
    [
      'tied again, it leaves the place it was moved to',
      () => {
        view.SetDimensions(30, 20);
        view.SetLeftPosition(7);
        // A position that was still set would win over the tie, so tying the edge has to clear it.
        view.AlignLeftToLeft(parent, 1);
      },
      [101, 50, 30, 20],
    ],
  ];
  test.each(cases)('%s', (_, rules, expected) => {
    rules();
    expect(frame(view)).toEqual(expected);
  });
});

// The first view starts at the neighbour's corner (150, 80) and is 20 wide, so the second starts
// at 150 + 20 + 5 = 175.
test('ties work across containers, and may be set before either view has a parent', () => {
  const first = new ContainerView();
  const second = new ContainerView();
  second.AlignLeftToRight(first, 5);
  second.AlignTopToTop(first);
  second.SetDimensions(10, 10);
  first.SetDimensions(20, 20);
  neighbour.AddView(first);
  parent.AddView(second);
  expect(frame(second)).toEqual([175, 80, 10, 10]);
});

// Each left edge depends on the other. The solver breaks the cycle by using the last value of a
// span that is still being solved, so only the end of the run and the width are checked, not the
// positions.
test('circular ties settle', () => {
  const other = new ContainerView();
  parent.AddView(other);
  view.AlignLeftToRight(other, 10);
  other.AlignLeftToRight(view, 10);
  view.SetWidth(20);
  other.SetWidth(20);
  host.run();
  expect(view.GetWidth()).toBe(20);
});

test('a view that loses the one it was tied to stays where it was', () => {
  view.AlignLeftToRight(neighbour, 10);
  view.SetWidth(30);
  host.run();
  // The removed span keeps its last start and length, so the tied edge stays at 230 + 10 = 240.
  parent.RemoveView(neighbour);
  host.run();
  expect(view.GetLeftPosition()).toBe(240);
});

test('swapped views take each other’s place', () => {
  const other = put(rootView(), 600, 0, 100, 100);
  const inOther = new ContainerView();
  other.AddView(inOther);
  inOther.FitInView(other, 1, 2, 3, 4);
  view.SetDimensions(30, 20);
  view.AlignLeftToLeft(parent, 10);
  view.AlignTopToTop(parent, 10);
  inOther.SwapParents(view);
  // The view takes over the insets 1, 2, 3 and 4 within the other parent at (600, 0): its width is
  // 100 - 1 - 3 = 96, and its height 100 - 2 - 4 = 94.
  expect(frame(view)).toEqual([601, 2, 96, 94]);
  expect(inOther.GetLeftPosition()).toBe(110);
});

describe('reports', () => {
  test('arrive asynchronously, only for views that asked, once for each change', () => {
    const reports: number[][] = [];
    view.OnLayoutChanged = (...values: number[]) => void reports.push(values);
    view.SetDimensions(30, 20);
    host.run();
    expect(reports).toEqual([]);

    // The request alone brings one report at the next run, though the frame has not changed since
    // the last.
    view.RequestLayoutChangedCallback();
    expect(reports).toEqual([]);
    host.run();
    expect(reports).toHaveLength(1);

    view.SetWidth(40);
    view.SetWidth(50);
    // Reading the width solves the layout early, which must neither send a report nor lose the
    // pending one.
    expect(view.GetWidth()).toBe(50);
    expect(reports).toHaveLength(1);
    host.run();
    expect(reports).toHaveLength(2);

    // The view has no tie to the neighbour, so this change must not reach it.
    neighbour.SetWidth(1);
    host.run();
    expect(reports).toHaveLength(2);
  });

  test('reach the parent before the views that depend on it', () => {
    const order: string[] = [];
    // The view asks first, so that the expected order cannot come from the order of the requests.
    view.RequestLayoutChangedCallback();
    parent.RequestLayoutChangedCallback();
    // This run delivers the first reports before the handlers are set, so that only the change of
    // width is recorded.
    host.run();
    view.OnLayoutChanged = () => void order.push('view');
    parent.OnLayoutChanged = () => void order.push('parent');
    parent.SetWidth(500);
    host.run();
    expect(order).toEqual(['parent', 'view']);
  });

  test('arrive also when a busy app was painted before them, with all that had moved', () => {
    view.RequestLayoutChangedCallback();
    host.run();
    const onMoved = vi.fn();
    view.OnLayoutChanged = onMoved;
    parent.SetLeftPosition(200);
    // Solving for a paint keeps the set of moved views, so the next run still has them to report.
    const painted = [...host.layout.solveForNow()];
    expect(painted).toEqual(expect.arrayContaining([parent, view].map(({ m_id }) => host.views.get(m_id))));
    expect(onMoved).not.toHaveBeenCalled();
    host.run();
    expect(onMoved).toHaveBeenCalledTimes(1);
  });
});
