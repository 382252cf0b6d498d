/*
 * Compares the place that `startIn` finds with sizes on the screen, which `project` gives
 * independently. Further cases are an eye inside the box and repeated calls with a moving camera.
 */
import { beforeEach, expect, it } from 'vitest';
import type { Box, ViewCamera } from '../../engine/model/types';
import { INITIAL_CAMERA, project } from '../../engine/view/camera';
import { THICKNESS_STEPS } from './MergedGeometry';
import { ThinParts } from './ThinParts';

const SIZE = { width: 1000, height: 800 };
const PIXELS = 4;
/** From 16 m down to 1 mm. */
const THICKNESSES = Int8Array.from({ length: 14 * THICKNESS_STEPS }, (_, i) => 4 * THICKNESS_STEPS - i);
const BOX: Box = { min: [0, 0, 0], max: [10, 10, 10] };
const CLUSTER = { start: 0, end: THICKNESSES.length, box: BOX };

let parts: ThinParts;
// The parts remember a limit for each cluster object, and the tests share one, so it would carry
// over.
beforeEach(() => {
  parts = new ThinParts(THICKNESSES);
});

function cameraAt(distance: number): ViewCamera {
  return { ...INITIAL_CAMERA, eye: [5, -distance, 5], target: [5, 0, 5] };
}

/**
 * Measures at y = 0, the side of the box that is nearest to the eye.
 */
function pixelsOf(place: number, camera: ViewCamera): number {
  const thickness = 2 ** (THICKNESSES[place] / THICKNESS_STEPS);
  const [left, right] = [0, thickness].map((x) => project(camera, SIZE, [x, 0, 5])!.x);
  return right - left;
}

it.each([
  ['near', cameraAt(10)],
  ['far', cameraAt(1000)],
  ['without perspective', { ...cameraAt(100), isPerspective: false }],
])('finds the parts that appear thinner than some pixels: %s', (_, camera) => {
  const start = parts.startIn(CLUSTER, PIXELS, camera, SIZE);
  expect(pixelsOf(start - 1, camera)).toBeGreaterThanOrEqual(PIXELS);
  expect(pixelsOf(start, camera)).toBeLessThan(PIXELS);
});

it('finds none among the parts that stand around the eye', () => {
  // The eye is at the middle of the box, at distance 0. A pixel covers nothing there, so the limit
  // is minus infinity.
  expect(parts.startIn(CLUSTER, PIXELS, cameraAt(-5), SIZE)).toBe(CLUSTER.end);
});

it('keeps its choice while the camera goes to and fro, and makes another one farther away', () => {
  const startAt = (distance: number) => parts.startIn(CLUSTER, PIXELS, cameraAt(distance), SIZE);
  const start = startAt(100);
  // A choice holds for half a doubling of the distance: 120 is about 0.26 doublings from 100, but
  // 200 is a whole one.
  expect([110, 90, 120, 100].map(startAt)).toEqual([start, start, start, start]);
  expect(startAt(200)).toBeLessThan(start);
});
