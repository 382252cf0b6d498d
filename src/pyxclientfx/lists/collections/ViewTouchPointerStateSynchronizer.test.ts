/*
 * Checks how the synchronizer finds the view under a press and cancels that press. A button inside
 * a row inside a scroll view is pressed through simulated input, so the search has real pressed
 * states to follow. The test then walks through one whole cycle: initialize, synchronize,
 * invalidate.
 */
import { expect, test } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ContainerView } from '../../views/ContainerView';
import { VerticalScrollView } from '../../views/scrolling/VerticalScrollView';
import { ViewTouchPointerStateSynchronizer } from './ViewTouchPointerStateSynchronizer';

const app = startWidgets();

function place(parent: ContainerView, left: number, top: number, size: number): ContainerView {
  const view = new ContainerView();
  view.SetLeftPosition(left);
  view.SetTopPosition(top);
  view.SetDimensions(size, size);
  view.SetBackgroundColor(255, 255, 255);
  parent.AddView(view);
  return view;
}

test('the press on the deepest pressed view is cancelled when scrolling takes over', () => {
  const list = new VerticalScrollView();
  list.FitInView(rootView());
  const row = place(list, 100, 100, 200);
  const button = place(row, 150, 160, 50);
  const synchronizer = new ViewTouchPointerStateSynchronizer(list);
  expect(synchronizer.IsPointInInitialTarget(1024, 768)).toBe(true);
  // The check above cached the list itself as the target, since nothing was pressed. Without this
  // reset, the button would never be looked up.
  synchronizer.Invalidate();

  app.input.down({ x: 160, y: 180 });
  synchronizer.Initialize(160, 180, 0);
  // The offsets add up to 100 + 50 = 150 across and 100 + 60 = 160 down. With a size of 50, the
  // button's last points are 200 and 210.
  expect([synchronizer.IsPointInInitialTarget(200, 210), synchronizer.IsPointInInitialTarget(201, 210)]).toEqual([
    true,
    false,
  ]);
  const cancels: unknown[] = [];
  button.OnPointerCancel = (x, y, pointerId) => {
    cancels.push([x, y, pointerId, synchronizer.IsSynchronizationInProgress()]);
    return false;
  };
  synchronizer.Synchronize();
  // The x becomes 170 - 150 = 20. A y of 0 counts as not given, so the initial 180 is used: 180 -
  // 160 = 20.
  synchronizer.Synchronize(170, 0);
  expect(cancels).toEqual([
    [10, 20, 0, true],
    [20, 20, 0, true],
  ]);
  expect([button._IsPointerDown(), list._IsPointerDown()]).toEqual([false, false]);
  expect([synchronizer.IsSynchronized(), synchronizer.IsSynchronizationInProgress()]).toEqual([true, false]);
  synchronizer.Invalidate();
  expect([synchronizer.IsInitialized(), synchronizer.IsSynchronized()]).toEqual([false, false]);
});
