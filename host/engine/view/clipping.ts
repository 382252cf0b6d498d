import { along, scale } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { ClipPlane } from '../picking/ray';

/** Six for a box, and one for the front clip. */
export const MOST_CLIP_PLANES = 7;

const WORLD_AXES: Point[] = [
  [1, 0, 0],
  [0, 1, 0],
  [0, 0, 1],
];

/** The planes that keep the inside of a box, which has its edges along three unit axes. */
export function boxPlanes(centre: Point, size: Point, axes = WORLD_AXES): ClipPlane[] {
  return axes.flatMap((axis, i) =>
    [1, -1].map((side) => ({ point: along(centre, axis, (side * size[i]) / 2), normal: scale(axis, -side) })),
  );
}
