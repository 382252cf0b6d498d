/*
 * Exercises a button whose shape covers just part of its rectangle, using a triangle that lies
 * over a view filling the window. Input is simulated in window coordinates, and the view below
 * logs each event it gets with the point in its own coordinates. Comparing that log with the
 * button's state shows who handled an event. The remaining cases cover the search for the view
 * underneath, recovery after an error, and the shadow icon inherited from ShadowIconButton.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { rootView } from '../../../../test/screen';
import { startWidgets } from '../../../../test/startWidgets';
import { ButtonState, Cursor } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ContainerView } from '../../views/ContainerView';
import { IrregularButton } from './IrregularButton';

/** The upper right half of its square: the point (x, y) is on it when x is not less than y. */
class Triangle extends IrregularButton {
  /**
   * Coordinates are relative to the button, and points on the diagonal count as inside.
   */
  IsPointerInButton(x: number, y: number): boolean {
    return x >= y;
  }
}

const app = startWidgets();
/**
 * With the button at (100, 100) this is (30, 10) in its own coordinates, and 30 >= 10 is on the
 * shape. The next point becomes (10, 30), which is off it.
 */
const ON_SHAPE = { x: 130, y: 110 };
const OFF_SHAPE = { x: 110, y: 130 };

let button: Triangle;
let below: ContainerView;
let events: string[];

/** A view that fills the window, and on it a 40 by 40 button at (100, 100). */
beforeEach(() => {
  rootView().RemoveAllViews();
  // Takes the pointer out of the window so that hovering left from an earlier test does not carry
  // over.
  app.input.leave();
  below = rootView().AddView(new ContainerView())!;
  below.SetForceEnablePointerEvents();
  below.SetCursor(Cursor.Move);
  button = new Triangle(1, 2);
  button.SetLeftPosition(100);
  button.SetTopPosition(100);
  button.SetDimensions(40, 40);
  rootView().AddView(button);
  app.run();
  // Emptied after the first run, so that each test starts with a log of its own events.
  events = [];
  for (const name of ['OnPointerDown', 'OnPointerUp', 'OnPointerMove', 'OnPointerEnter', 'OnPointerLeave'] as const) {
    // push returns the new length, which is at least 1, so each handler logs the event and returns
    // true.
    below[name] = (x, y) => events.push(`${name} ${x},${y}`) > 0;
  }
});

test('a press outside the shape goes to the view underneath, at the same point of the window', () => {
  const pressed = vi.fn();
  button.OnPressed(pressed);
  app.input.tap(OFF_SHAPE);
  // The button sees (10, 30). Forwarding adds the distance of 100 between the two views on each
  // axis, which gives (110, 130) again.
  expect(events).toEqual(['OnPointerDown 110,130', 'OnPointerUp 110,130']);
  expect([button.IsPressed(), pressed.mock.calls.length]).toEqual([false, 0]);
  app.input.tap(ON_SHAPE);
  expect(pressed).toHaveBeenCalledTimes(1);
  // Still the two entries of the first tap: a press on the shape is not forwarded.
  expect(events).toHaveLength(2);
});

test('a press that began on the shape is released on the button, wherever the pointer is', () => {
  const pressed = vi.fn();
  button.OnPressed(pressed);
  // In button coordinates the press is at (20, 18), on the shape, and the release at (18, 22), off
  // it. The release still goes to the button because it is pressed.
  app.input.down({ x: 120, y: 118 });
  app.input.up({ x: 118, y: 122 });
  expect([button.IsPressed(), pressed.mock.calls.length]).toEqual([false, 1]);
});

test('a mouse that crosses the edge of the shape leaves one view and enters the other', () => {
  // The mouse enters the rectangle off the shape, so the view below gets the enter and the move,
  // and the button borrows its cursor.
  app.input.move(OFF_SHAPE, 'mouse');
  expect([button._HasState(ButtonState.MouseOver), button.GetCursor()]).toEqual([false, Cursor.Move]);
  app.input.move(ON_SHAPE, 'mouse');
  expect([button._HasState(ButtonState.MouseOver), button.GetCursor()]).toEqual([true, Cursor.Pointer]);
  app.input.move(OFF_SHAPE, 'mouse');
  expect([button._HasState(ButtonState.MouseOver), button.GetCursor()]).toEqual([false, Cursor.Move]);
  expect(events.map((event) => event.split(' ')[0])).toEqual([
    'OnPointerEnter',
    'OnPointerMove',
    'OnPointerLeave',
    'OnPointerEnter',
  ]);
  // The button still remembers this view as the last one entered, so the leave that follows must
  // skip a destroyed target.
  below._OnDestroy();
  expect(() => app.input.leave()).not.toThrow();
});

test('the owner is notified of each search for the view underneath, and can exclude views from it', () => {
  const found = vi.fn();
  // The handler runs before the search, so disabling pointer events there keeps the view from
  // being found. The second handler replaces the first and undoes its effect.
  button.OnBeforeResolveViewUnderneath(() => below.SetDisablePointerEvents());
  button.OnViewUnderneathResolved(found);
  expect(button.GetViewUnderneath(5, 5)).not.toBe(below);
  button.OnBeforeResolveViewUnderneath(() => below.UnsetDisablePointerEvents());
  expect(button.GetViewUnderneath(5, 5)).toBe(below);
  expect(found).toHaveBeenLastCalledWith(button, below);
});

test('an error in the view underneath does not stop later events from being forwarded', () => {
  below.OnPointerDown = () => {
    throw new Error('no');
  };
  // The point (0, 10) is off the shape, so the press is forwarded and the error comes back through
  // the button. The nesting depth must drop to 0 again; otherwise the release would count as
  // nested and would not be forwarded.
  expect(() => button._OnPointerDown(0, 10, 0, false, true)).toThrow('no');
  button._OnPointerUp(0, 10, 0, false, true);
  expect(events).toEqual(['OnPointerUp 100,110']);
});

test('the shadow lies under the icon, shifted by the offsets', () => {
  const path = new PlatformResourcePath('ok.png');
  button.SetIcon(path, 0xffffffff, 0x000000ff, 16);
  const firstShadow = button.m_shadowIcon!;
  // The second call must replace the shadow, not add another. Height is omitted and defaults to
  // the width, hence 16 by 16 below.
  button.SetIcon(path, 0xff0000ff, 0x000000ff, 16);
  button.SetIconOpacity(0.5);
  // The shadow is aligned to the icon's corner, so the positions are read after a layout run.
  app.run();
  const [icon, shadow] = [button.GetIconView()!, button.m_shadowIcon!];
  expect([firstShadow.__destroyed, shadow.GetPathObject(), shadow.GetColor()]).toEqual([true, path, 0x000000ff]);
  expect([shadow.GetLeftPosition() - icon.GetLeftPosition(), shadow.GetTopPosition() - icon.GetTopPosition()]).toEqual([
    1, 2,
  ]);
  expect([shadow.GetWidth(), shadow.GetHeight(), icon.m_opacity, shadow.m_opacity]).toEqual([16, 16, 0.5, 0.5]);
  const native = app.nativeOf(button);
  // The icon must be the last native child to lie above its shadow, although the shadow was added
  // after it.
  expect(native.children.at(-1)?.id).toBe(icon.GetId());
});
