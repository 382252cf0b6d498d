/*
 * Runs one drag along both axes, once for each way of measuring the deltas. The same pointer path
 * is used both times, so only the second delta differs.
 */
import { expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startViews } from '../../../../test/startViews';
import { DraggablePositionControl } from './DraggablePositionControl';

const host = startViews();

class Handle extends DraggablePositionControl {
  override TrackXCoordinateChanges(): boolean {
    return true;
  }
  override TrackYCoordinateChanges(): boolean {
    return true;
  }
}

it.each([
  {
    fromLast: true,
    deltas: [
      [5, 0],
      [10, 7],
    ],
  },
  {
    fromLast: false,
    deltas: [
      [5, 0],
      [15, 7],
    ],
  },
])('a two-dimensional drag measures its steps from the last or the first position: %o', ({ fromLast, deltas }) => {
  const handle = new Handle();
  handle.SetForceEnablePointerEvents();
  handle.SetDimensions(20, 20);
  handle.SetReportDeltaFromLastPosition(fromLast);
  handle.SetMaxXValue(100);
  handle.OnDragging = vi.fn(() => true);
  handle.OnDragCompleted = vi.fn(() => true);
  rootView().AddView(handle);
  host.run();

  host.input.down({ x: 10, y: 10 });
  host.input.move({ x: 15, y: 10 });
  // From the last position, 15, 10, the delta is 10, 7. From the first, 10, 10, it is 15, 7.
  host.input.move({ x: 25, y: 17 });
  host.input.move({ x: 101, y: -1 }); // out of bounds on both axes
  // The release happens at the refused point, so the drag does not complete and the values stay at
  // 25, 17.
  host.input.up();
  expect(vi.mocked(handle.OnDragging).mock.calls.map((call) => call.slice(2, 4))).toEqual(deltas);
  expect(handle.OnDragCompleted).not.toHaveBeenCalled();
  expect([handle.GetCurrentXValue(), handle.GetCurrentYValue()]).toEqual([25, 17]);
});
