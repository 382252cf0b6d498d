/*
 * Drives a handle through simulated pointer input and checks the values, deltas and hook calls
 * that result. Before each test the handle is placed anew inside two nested containers, because a
 * drag temporarily replaces the pointer hooks of both. The second group of tests calls or inspects
 * those hooks directly, to show that moves are converted correctly and that each way of ending a
 * drag puts the hooks back.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startViews } from '../../../../test/startViews';
import { Cursor } from '../../core/enums';
import { ContainerView } from '../ContainerView';
import { DraggableControl } from './DraggableControl';

const host = startViews();

class Handle extends DraggableControl {
  m_isVertical = true;
  override IsVertical(): boolean {
    return this.m_isVertical;
  }
}

let outer: ContainerView;
let inner: ContainerView;
let handle: Handle;

/** A handle at 40, 20 in a container, which is at 100, 50 in another one. */
beforeEach(() => {
  rootView().RemoveAllViews();
  outer = place(rootView(), new ContainerView(), 10, 10, 600, 400);
  inner = place(outer, new ContainerView(), 110, 60, 300, 200);
  handle = place(inner, new Handle(), 150, 80, 20, 20);
  host.run();
});

function place<T extends ContainerView>(parent: ContainerView, view: T, x: number, y: number, w: number, h: number): T {
  view.SetForceEnablePointerEvents();
  // Positions count from the root, not from the parent: the handle's 150, 80 less the inner
  // container's 110, 60 gives 40, 20.
  view.SetLeftPosition(x);
  view.SetTopPosition(y);
  view.SetDimensions(w, h);
  parent.AddView(view);
  return view;
}

describe('a drag', () => {
  it.each([
    { isVertical: true, start: 50, end: 80, delta: 30 },
    { isVertical: false, start: 30, end: 40, delta: 10 },
  ])('measures steps from the last accepted value, and the completion from the start: %o', (expected) => {
    handle.m_isVertical = expected.isVertical;
    // Accepts only the second step, whose X in the parent is 190 - 110 = 80.
    const OnDragging = vi.fn((x) => x === 80);
    const OnDragCompleted = vi.fn(() => true);
    Object.assign(handle, { OnDragging, OnDragCompleted });

    host.input.down(handle);
    expect(handle.GetStartValue()).toBe(expected.start);
    // The pointer goes down at the handle's centre, 160, 90, which is 50, 30 in the parent. This
    // step reaches 65, 35 and is refused, so the current value stays put and the next delta along
    // X is 80 - 50 = 30, not 15.
    const refused = { x: 160 + 15, y: 90 + 5 };
    const accepted = { x: 160 + 30, y: 90 + 10 };
    host.input.move(refused);
    host.input.move(accepted);
    expect(OnDragging).toHaveBeenLastCalledWith(80, 40, expected.delta, 0, true);
    host.input.up();
    expect(OnDragCompleted).toHaveBeenCalledExactlyOnceWith(80, 40, expected.delta, 0, true);
    expect(handle.GetCurrentValue()).toBe(expected.end);
    expect(handle.IsDragging()).toBe(false);
    expect(handle.GetCursor()).toBe(Cursor.Pointer);
  });

  it('ignores steps outside the bounds, where a maximum of 0 means no limit', () => {
    const OnDragging = vi.fn(() => true);
    const OnDragCompleted = vi.fn(() => true);
    Object.assign(handle, { OnDragging, OnDragCompleted });
    handle.SetMaxValue(60);
    // The drag runs from 50 to 150. Its release lies beyond 60, so the completion hook is skipped.
    host.input.drag(handle, 100, 0);
    expect(handle.GetCurrentValue()).toBeLessThanOrEqual(60);
    expect(OnDragCompleted).not.toHaveBeenCalled();
    handle.SetMaxValue(0);
    host.input.drag(handle, 100, 0);
    expect(handle.GetCurrentValue()).toBe(150);
  });

  it('ends without completing when the host cancels the pointer', () => {
    const hooks = { OnDragCompleted: vi.fn(() => true), OnDragCancelled: vi.fn(() => true) };
    Object.assign(handle, hooks);
    host.input.down(handle);
    host.input.cancel();
    expect(handle.IsDragging()).toBe(false);
    expect(hooks.OnDragCompleted).not.toHaveBeenCalled();
    expect(hooks.OnDragCancelled).toHaveBeenCalledOnce();
  });
});

describe('the parents of a dragged handle', () => {
  it('forward their moves, converted from their own coordinates', () => {
    const positions: number[][] = [];
    // `push` returns the new length, so each step counts as accepted.
    handle.OnDragging = (x, y) => positions.push([x, y]) > 0;
    host.input.down(handle);
    // Both calls mean the same point. From the outer container, X is 170 + 10 - 150 = 30 in the
    // handle, and adding the handle's offset of 40 gives 70 in its parent.
    inner.OnPointerMove(70, 30, 0, true);
    outer.OnPointerMove(170, 80, 0, true);
    expect(positions).toEqual([
      [70, 30],
      [70, 30],
    ]);
    outer.OnPointerUp(170, 80, 0, true);
    expect(handle.IsDragging()).toBe(false);
  });

  it('get their hooks back, even if the handle has changed its parent or is destroyed', () => {
    const own = vi.fn(() => false);
    const ends = [
      () => host.input.up(),
      () => {
        // The hooks must return to the inner container although it is no longer the parent when
        // the drag is cancelled.
        handle.ChangeParent(rootView());
        handle.CancelDrag();
        handle.ChangeParent(inner);
      },
      () => inner.RemoveView(handle),
    ];
    // Only this hook is set on the instance itself. The others are inherited, so giving them back
    // must leave no own property behind.
    inner.OnPointerMove = own;
    for (const end of ends) {
      host.input.down(handle);
      expect(inner.OnPointerMove).not.toBe(own);
      end();
      host.input.cancel();
      expect(inner.OnPointerMove).toBe(own);
      expect(Object.hasOwn(inner, 'OnPointerUp')).toBe(false);
      expect(Object.hasOwn(outer, 'OnPointerMove')).toBe(false);
    }
  });

  it.each([
    [0, 1],
    [1, 0],
  ])('get their hooks back after two overlapping drags, whichever ends first', (first, second) => {
    // A sibling shares both ancestors, so its drag takes over hooks which the first drag has
    // already replaced.
    const other = place(inner, new Handle(), 200, 80, 20, 20);
    host.run();
    host.input.down(handle, 0);
    host.input.down(other, 1);
    host.input.up(undefined, first);
    host.input.up(undefined, second);
    expect(Object.hasOwn(inner, 'OnPointerMove')).toBe(false);
    expect(Object.hasOwn(outer, 'OnPointerUp')).toBe(false);
  });
});
