import { distance, length } from '../model/geometry/vectors';
import type { OpenModel } from '../model/OpenModel';
import type { Point } from '../model/types';

const SAMPLE_SIZE = 2000;
/** In metres. Elements that agree by this much have moved together. */
const TOLERANCE = 2e-4;
/** The share of the elements that have to move together. */
const NEARLY_ALL = 0.85;
/** Fewer elements may have been moved one by one. */
const LEAST_COUNT = 3;
const MOST = 0.5;

/**
 * Finds how far nearly all elements have moved from one version to the other, as they do when the site has another
 * origin. Returns null if they stay where they are. `offset` leads from the first version's zero to the second's.
 */
export function findShift(first: OpenModel, second: OpenModel, twins: Int32Array, offset: Point): Point | null {
  const drawn = [...twins.keys()].filter(
    (element) => twins[element] >= 0 && first.hasGeometry(element) && second.hasGeometry(twins[element]),
  );
  const count = Math.min(drawn.length, SAMPLE_SIZE);
  const moves = Array.from({ length: count }, (_, i) => {
    const element = drawn[Math.floor((i * drawn.length) / count)];
    return [0, 1, 2].map(
      (axis) =>
        middleOf(second.geometry.boxes, twins[element], axis) +
        offset[axis] -
        middleOf(first.geometry.boxes, element, axis),
    ) as Point;
  });
  if (count === 0) return null;
  const medians = [0, 1, 2].map((axis) => moves.map((move) => move[axis]).sort((a, b) => a - b)[count >> 1]) as Point;
  const common = moves.filter((move) => distance(move, medians) <= TOLERANCE);
  const shift = [0, 1, 2].map((axis) => common.reduce((sum, move) => sum + move[axis], 0) / common.length) as Point;
  const { min, max } = first.extent;
  // Nobody moves an element that far from all others.
  const isFar = length(shift) > distance(min, max);
  const isCommon = isFar ? common.length >= MOST * count : count >= LEAST_COUNT && common.length >= NEARLY_ALL * count;
  return isCommon && length(shift) > TOLERANCE ? shift : null;
}

function middleOf(boxes: Float32Array, element: number, axis: number): number {
  return (boxes[element * 6 + axis] + boxes[element * 6 + 3 + axis]) / 2;
}
