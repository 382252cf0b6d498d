import type { Box, Point } from '../types';
import { distance, length } from './vectors';

/** A stray lies at least this many metres from the middle, and this many times as far as any other box. */
const STRAY_GAP = { metres: 300, times: 10 };
const LARGEST_SHARE_OF_STRAYS = 0.2;
/** The middle is estimated from this many boxes. */
const SAMPLE_SIZE = 200;

/** The box around some entries of an array of boxes (six numbers each), or around all. Null if they are all empty. */
export function boxAround(boxes: Float32Array, entries?: Iterable<number>): Box | null {
  const box: Box = { min: [Infinity, Infinity, Infinity], max: [-Infinity, -Infinity, -Infinity] };
  const include = (entry: number) => {
    for (let axis = 0; axis < 3; axis++) {
      box.min[axis] = Math.min(box.min[axis], boxes[entry * 6 + axis]);
      box.max[axis] = Math.max(box.max[axis], boxes[entry * 6 + 3 + axis]);
    }
  };
  if (entries) for (const entry of entries) include(entry);
  else for (let entry = 0; entry < boxes.length / 6; entry++) include(entry);
  return box.min[0] <= box.max[0] ? box : null;
}

/** How far a point lies outside a box, or 0 within it. */
export function distanceToBox([x, y, z]: Point, { min, max }: Box): number {
  const gap = (value: number, axis: number) => Math.max(0, min[axis] - value, value - max[axis]);
  return length([gap(x, 0), gap(y, 1), gap(z, 2)]);
}

/**
 * Like `boxAround`, but without a few boxes that lie far from all others. Exports often have a survey marker at the
 * origin of the map, and a view that included it would show the building as a dot.
 */
export function mainBoxAround(boxes: Float32Array, entries?: readonly number[]): Box | null {
  const whole = boxAround(boxes, entries);
  const size = whole ? distance(whole.min, whole.max) : 0;
  if (size < STRAY_GAP.metres) return whole;
  const filled: number[] = [];
  for (let i = 0; i < (entries?.length ?? boxes.length / 6); i++) {
    const entry = entries?.[i] ?? i;
    if (boxes[entry * 6] < Infinity) filled.push(entry);
  }
  const sample = Array.from({ length: SAMPLE_SIZE }, (_, i) => filled[Math.floor((i * filled.length) / SAMPLE_SIZE)]);
  const quantile = (share: number, measure: (entry: number) => number) =>
    Float64Array.from(sample, measure).sort()[Math.floor((sample.length - 1) * share)];
  const [x, y, z] = [0, 1, 2].map((axis) => quantile(0.5, (entry) => boxes[entry * 6 + axis]));
  const gapAlong = (at: number, middle: number) => Math.max(0, boxes[at] - middle, middle - boxes[at + 3]);
  const gapTo = (entry: number) =>
    Math.max(gapAlong(entry * 6, x), gapAlong(entry * 6 + 1, y), gapAlong(entry * 6 + 2, z));
  // The reach grows for as long as it takes in further boxes, so a long pipeline stays whole.
  for (let reach = quantile(1 - LARGEST_SHARE_OF_STRAYS, gapTo); ; ) {
    const limit = Math.max(STRAY_GAP.metres, reach * STRAY_GAP.times);
    if (limit >= size) return whole;
    const near = filled.filter((entry) => gapTo(entry) <= limit);
    const farthest = near.reduce((most, entry) => Math.max(most, gapTo(entry)), 0);
    if (farthest <= reach) return boxAround(boxes, near);
    reach = farthest;
  }
}
