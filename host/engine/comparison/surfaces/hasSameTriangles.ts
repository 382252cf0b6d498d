import type { Part } from '../../model/geometry/packGeometry';
import type { Point } from '../../model/types';

/** In metres. What moves less than this has not moved. */
export const TOLERANCE = 1e-4;
/** Placements are stored with 24 bits, so their rounding grows with the distance from zero. */
export const RELATIVE_TOLERANCE = 2 ** -22;

/**
 * Whether two elements have the same triangles at the same places, however a file divides that between shape and
 * placement. `offset` leads from the first version's zero to the second's.
 */
export function hasSameTriangles(first: readonly Part[], second: readonly Part[], offset: Point): boolean {
  return first.length === second.length && first.every((part, index) => isSamePart(part, second[index], offset));
}

function isSamePart(first: Part, second: Part, offset: Point): boolean {
  const [a, b] = [first.shape, second.shape];
  if (a.positions.length !== b.positions.length || a.indices.length !== b.indices.length) return false;
  for (let i = 0; i < a.positions.length; i += 3) {
    for (let axis = 0; axis < 3; axis++) {
      const here = coordinateOf(first, i, axis);
      const there = coordinateOf(second, i, axis);
      const tolerance = TOLERANCE + RELATIVE_TOLERANCE * (Math.abs(here) + Math.abs(there));
      if (Math.abs(there + offset[axis] - here) > tolerance) return false;
    }
  }
  return a.indices.every((vertex, i) => vertex === b.indices[i]);
}

/** One world coordinate of the vertex whose numbers start at `i`. */
function coordinateOf({ shape: { positions }, matrix }: Part, i: number, axis: number): number {
  const turned =
    matrix[axis] * positions[i] + matrix[4 + axis] * positions[i + 1] + matrix[8 + axis] * positions[i + 2];
  return turned + matrix[12 + axis];
}
