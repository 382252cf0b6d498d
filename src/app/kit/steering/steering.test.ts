/*
 * Drives the two steering controls with simulated pointers and checks the reported values, the
 * knob's place and which pointer counts. The kit is started once for both tests.
 */
import { expect, test, vi } from 'vitest';
import { frameOf } from '../../../../test/screen';
import { show, startKit } from '../../../../test/startKit';
import { Joystick } from './Joystick';
import { Slider } from './Slider';

const host = startKit();

const KNOB = 'cancel.png';
/**
 * Half the joystick's side of 175, so a drag of this length ends at the rim.
 */
const CENTRE = 87.5;

test.for([
  { degreesDown: 0, reported: [0.6343, 0] },
  { degreesDown: 22, reported: [0.6343, 0] },
  { degreesDown: 23, reported: [0.4485, -0.4485] },
  { degreesDown: -90, reported: [0, 0.6343] },
  { degreesDown: -179, reported: [-0.6343, 0] },
])('the joystick snaps $degreesDown degrees to $reported', ({ degreesDown, reported }) => {
  const callback = vi.fn();
  const joystick = show(new Joystick(callback, KNOB));
  const angle = (degreesDown * Math.PI) / 180;
  host.input.drag(joystick, CENTRE * Math.cos(angle), CENTRE * Math.sin(angle));

  const { calls } = callback.mock;
  // The last report but one is the final steering value; the release adds a zero after it.
  // Directions snap to steps of 45 degrees, so 22 gives 0 and 23 gives 45. The length is 1 - 64 /
  // 175 = 0.6343, and upwards is positive.
  expect(calls.at(-2)).toEqual(reported.map((value) => expect.closeTo(value, 4)));
  expect([calls[0], calls.at(-1)].flat()).toEqual([0, 0, 0, 0]);
  expect(frameOf(joystick.knob!)).toEqual([55.5, 55.5, 64, 64]);
});

test('the slider keeps its knob inside, and follows the pointer that went down last', () => {
  const callback = vi.fn();
  const slider = show(new Slider(callback, KNOB), 40, 100);
  host.input.down(slider, 0);
  host.input.move({ x: 20, y: 0 }, 0);
  // The knob is 32 long on a track of 100, so its middle stops at 2 * 16 / 100 - 1 = -0.68, not at
  // -1.
  expect(callback).toHaveBeenLastCalledWith(expect.closeTo(-0.68));
  expect(slider.knob!.GetTopPosition()).toBeCloseTo(0);

  // From here on the move and release of pointer 0 are ignored, so the zero of this press stays
  // the last report.
  host.input.down(slider, 1);
  host.input.move({ x: 20, y: 90 }, 0);
  host.input.up(undefined, 0);
  expect(callback).toHaveBeenLastCalledWith(0);
  expect(slider.isPointerDown).toBe(true);
  host.input.up(undefined, 1);
  expect(slider.isPointerDown).toBe(false);
});
