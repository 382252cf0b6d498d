/*
 * Drives scroll views through simulated fingers, mouse and wheel, and compares the resulting
 * offset with the presses and focus changes that came with it. Every test starts on a fresh host,
 * whose clock moves only when a test advances it, so speeds and rests are exact. Most tests scroll
 * one long button, since any gesture on it could be taken for either a scroll or a press.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { Button } from '../../src/pyxclientfx/controls/buttons/Button';
import { TextField } from '../../src/pyxclientfx/text/TextField';
import { HorizontalScrollView } from '../../src/pyxclientfx/views/scrolling/HorizontalScrollView';
import { VerticalScrollView } from '../../src/pyxclientfx/views/scrolling/VerticalScrollView';
import { rootView } from '../../test/screen';
import { startFramework } from '../../test/startFramework';
import type { Host } from '../createHost';
import type { ScrollingView } from '../views/containers/scroll';

const SIDE = 400;
const LENGTH = 4000;

let host: Host;
const onPressed = vi.fn();

beforeEach(() => {
  host = startFramework();
  // The mock is shared by the whole module, so without this its calls would carry over into the
  // next test.
  onPressed.mockClear();
});

/** A square scroll view in the top left corner, filled by one long button. */
function showScroller(Scroller: typeof VerticalScrollView | typeof HorizontalScrollView = VerticalScrollView) {
  const view = new Scroller();
  view.SetDimensions(SIDE, SIDE);
  const content = new Button();
  // Only the scrolled axis is longer than the view, which leaves a largest offset of 4000 - 400 =
  // 3600.
  if (Scroller === VerticalScrollView) content.SetDimensions(SIDE, LENGTH);
  else content.SetDimensions(LENGTH, SIDE);
  content.OnPressed(onPressed);
  view.AddView(content);
  rootView().AddView(view);
  host.run();
  return host.nativeOf<ScrollingView>(view);
}

/** Moves a finger up by 200 at one unit per millisecond, and lifts it after a rest. */
function swipeUp(rest: number): void {
  host.input.down({ x: 100, y: 300 });
  for (let y = 280; y >= 100; y -= 20) {
    // Time passes before each move, so ten steps of 20 units in 20 ms each give the path a steady
    // speed. With a rest of 0 the finger is lifted at that speed.
    host.advance(20);
    host.input.move({ x: 100, y });
  }
  host.advance(rest);
  host.input.up();
}

// The finger itself moves the content by 200 in both cases. Anything beyond that comes from the
// fling, which a rest of 150 ms must prevent entirely.
test.each([
  { finger: 'lifted in motion', rest: 0, least: 480, most: 540 },
  { finger: 'lifted at rest', rest: 150, least: 200, most: 200 },
])('a finger $finger leaves the content between $least and $most', ({ rest, least, most }) => {
  const scroller = showScroller();
  swipeUp(rest);
  host.advance(5000);
  expect(scroller.offset).toBeGreaterThanOrEqual(least);
  expect(scroller.offset).toBeLessThanOrEqual(most);
});

test('a tap stops a fling without pressing anything, and the next tap presses', () => {
  const scroller = showScroller();
  swipeUp(0);
  host.advance(100);
  // Read while the fling is still running, so that the later comparison shows that the tap halted
  // it at this very place.
  const { offset } = scroller;
  host.input.tap({ x: 100, y: 200 });
  host.advance(5000);
  expect(scroller.offset).toBe(offset);
  expect(onPressed).not.toHaveBeenCalled();
  host.input.tap({ x: 100, y: 200 });
  expect(onPressed).toHaveBeenCalledOnce();
});

test('the thumb follows the mouse, also after an overshoot, and the track beside it belongs to the content', () => {
  const scroller = showScroller();
  host.input.down({ x: SIDE - 4, y: 10 }, 'mouse');
  // This is far below the view and also beside it. The thumb keeps following, and the offset stops
  // at its largest value, 3600.
  host.input.move({ x: 600, y: 700 }, 'mouse');
  expect(scroller.offset).toBe(LENGTH - SIDE);
  // The offset is computed from where the thumb was grabbed, not from the previous move, so the
  // overshoot leaves no error. From 10 to 190 the pointer has travelled 180, which gives half of
  // the largest offset.
  host.input.up({ x: 600, y: 190 }, 'mouse');
  expect(scroller.offset).toBe((LENGTH - SIDE) / 2);
  expect(onPressed).not.toHaveBeenCalled();
  // The thumb has moved down the track by now, so the point where it was first grabbed lies beside
  // it and the click reaches the button.
  host.input.click({ x: SIDE - 4, y: 10 });
  expect(onPressed).toHaveBeenCalledOnce();
});

test('two fingers scroll no further than one', () => {
  const scroller = showScroller();
  for (const finger of [0, 1]) host.input.down({ x: 100 + finger * 50, y: 300 }, finger);
  // Both fingers move by 100. If each of them scrolled the view, the offset would be 200.
  for (const finger of [0, 1]) host.input.move({ x: 100 + finger * 50, y: 200 }, finger);
  expect(scroller.offset).toBe(100);
});

test('the vertical wheel moves a view that scrolls only sideways', () => {
  const scroller = showScroller(HorizontalScrollView);
  host.input.wheel({ x: 100, y: 100 }, 0, 120);
  expect(scroller.offset).toBe(120);
});

test('a finger that scrolls from a field leaves the focus where it is, and a tap moves it within its own event', () => {
  const form = new VerticalScrollView();
  form.SetDimensions(SIDE, SIDE);
  const field = new TextField();
  field.SetDimensions(SIDE, LENGTH);
  form.AddView(field);
  rootView().AddView(form);
  host.run();
  swipeUp(150);
  expect([form.GetScrollOffset(), host.keyboard.focused]).toEqual([200, null]);
  // The host is not run or advanced between the tap and the check, so the focus has to move during
  // the tap itself.
  host.input.tap({ x: 100, y: 200 });
  expect(host.keyboard.focused?.id).toBe(field.GetId());
});
