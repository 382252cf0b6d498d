/*
 * Ranks elements by box diagonal, largest first, computing the order once for each geometry
 * object.
 */
import type { Geometry } from '../model/types';

const orders = new WeakMap<Geometry, number[]>();

/** The elements that have geometry, by the diagonals of their boxes. */
export function largestFirst(geometry: Geometry): readonly number[] {
  if (!orders.has(geometry)) orders.set(geometry, sortBySize(geometry.boxes));
  return orders.get(geometry)!;
}

function sortBySize(boxes: Float32Array): number[] {
  const sizes = Array.from({ length: boxes.length / 6 }, (_, element) => {
    const along = (axis: number) => boxes[element * 6 + 3 + axis] - boxes[element * 6 + axis];
    return Math.hypot(along(0), along(1), along(2));
  });
  // A box with infinite extents has an infinite or NaN diagonal, which fails this test, so its
  // element is left out.
  return [...sizes.keys()].filter((element) => sizes[element] < Infinity).sort((a, b) => sizes[b] - sizes[a]);
}
