import { distance, length } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import type { Point } from '../model/types';

const SAMPLE_SIZE = 2000;
/** In metres. Elements that agree by this much have moved together. */
export const TOLERANCE = 2e-4;
const NEARLY_ALL = 0.85;
/** Fewer elements may have been moved one by one. */
const LEAST_COUNT = 3;
const MOST = 0.5;

/**
 * Finds how far nearly all elements have moved from one version to the other, as they do when the site has another
 * origin. Returns zeros if they stay where they are, and null if they have no shift in common. `offset` leads from the
 * first version's zero to the second's.
 */
export function findShift(first: OpenModel, second: OpenModel, twins: Int32Array, offset: Point): Point | null {
  const sample = sampleOf(first, second, twins, SAMPLE_SIZE);
  const count = sample.length;
  const moves = sample.map(
    (element) =>
      [0, 1, 2].map(
        (axis) =>
          middleOf(second.geometry.boxes, twins[element], axis) +
          offset[axis] -
          middleOf(first.geometry.boxes, element, axis),
      ) as Point,
  );
  if (count === 0) return null;
  const medians = [0, 1, 2].map((axis) => moves.map((move) => move[axis]).sort((a, b) => a - b)[count >> 1]) as Point;
  const common = moves.filter((move) => distance(move, medians) <= TOLERANCE);
  const shift = [0, 1, 2].map((axis) => common.reduce((sum, move) => sum + move[axis], 0) / common.length) as Point;
  const share = leastShare(first, length(shift));
  if (common.length < share * count || (share > MOST && count < LEAST_COUNT)) return null;
  return length(shift) > TOLERANCE ? shift : [0, 0, 0];
}

/** The share of the elements that have to move together over a distance. */
export function leastShare({ extent }: OpenModel, moved: number): number {
  // Nobody moves an element that far from all others.
  return moved > distance(extent.min, extent.max) ? MOST : NEARLY_ALL;
}

/** Some elements of the first version that both versions draw. */
export function sampleOf(first: OpenModel, second: OpenModel, twins: Int32Array, size: number): number[] {
  const drawn = [...twins.keys()].filter(
    (element) => twins[element] >= 0 && first.hasGeometry(element) && second.hasGeometry(twins[element]),
  );
  const count = Math.min(drawn.length, size);
  return Array.from({ length: count }, (_, i) => drawn[Math.floor((i * drawn.length) / count)]);
}

function middleOf(boxes: Float32Array, element: number, axis: number): number {
  return (boxes[element * 6 + axis] + boxes[element * 6 + 3 + axis]) / 2;
}
