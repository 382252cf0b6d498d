import { along, between, dot, scale, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Hit, Picker } from '../picking/Picker';
import { type ClipPlane, clipRay, type Ray } from '../picking/ray';

/** Six for a box, and one for the front clip. */
export const MOST_CLIP_PLANES = 7;

/** In metres. What lies in a plane shows, however its numbers were rounded, and so does what lies this little beyond it. */
export const CLIP_MARGIN = 0.0005;

/** A point this many metres beyond a plane still counts as lying in it. */
const TOLERANCE = 1e-4;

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

function heightAbove({ point, normal }: ClipPlane, other: Point): number {
  return dot(subtract(other, point), normal);
}

export function isKept(point: Point, planes: readonly ClipPlane[]): boolean {
  return planes.every((plane) => heightAbove(plane, point) >= -TOLERANCE);
}

/** The part of a line that all planes keep, or null. */
export function clipSegment([start, end]: [Point, Point], planes: readonly ClipPlane[]): [Point, Point] | null {
  if (isKept(start, planes) && isKept(end, planes)) return [start, end];
  const { near, far } = clipRay({ origin: start, direction: subtract(end, start), near: 0, far: 1 }, planes);
  return near < far ? [between(start, end, near), between(start, end, far)] : null;
}

/** What the picture shows on a ray. Cut solids are filled where `isOpaque` holds for their far walls. */
export function hitShown(
  picker: Picker,
  ray: Ray,
  planes: readonly ClipPlane[],
  accepts: (element: number) => boolean,
  isOpaque: (hit: Hit) => boolean,
): Hit | null {
  return hitCutFace(picker, ray, planes, accepts, isOpaque) ?? picker.cast(clipSight(ray, planes), accepts);
}

/** The stretch of a ray on which surfaces show. */
function clipSight(ray: Ray, planes: readonly ClipPlane[]): Ray {
  return clipRay(ray, planes, CLIP_MARGIN);
}

/**
 * Cut solids are drawn filled, but what is within them shows. Returns the hit on that filling, if it is what a ray meets
 * first between the planes.
 */
function hitCutFace(
  picker: Picker,
  ray: Ray,
  planes: readonly ClipPlane[],
  accepts: (element: number) => boolean,
  isOpaque: (hit: Hit) => boolean,
): Hit | null {
  const { near, far } = clipRay(ray, planes);
  const point = along(ray.origin, ray.direction, near);
  const plane = planes.find((candidate) => Math.abs(heightAbove(candidate, point)) < TOLERANCE);
  if (!plane || near > far) return null;
  const sight = clipSight(ray, planes);
  const start = along(ray.origin, ray.direction, sight.near);
  const reachOf = (hit: Hit) => dot(subtract(hit.point, ray.origin), ray.direction);
  // A far wall may lie beyond the planes.
  const walls = picker
    .elementsNear({ min: start, max: start })
    .filter(accepts)
    .flatMap((element) => picker.cast({ ...sight, far: Infinity }, (other) => other === element) ?? [])
    .filter((hit) => hit.isFromInside && isOpaque(hit));
  const reach = Math.min(...walls.map(reachOf));
  // Of solids that end together, such as a column and the slab around it, the picture shows the thinnest.
  const [wall] = walls
    .filter((hit) => reachOf(hit) < reach + TOLERANCE)
    .sort((a, b) => picker.thicknessOf(a.element) - picker.thicknessOf(b.element));
  if (!wall || picker.cast({ ...sight, far: Math.min(sight.far, reach - TOLERANCE) }, accepts)) return null;
  // Nothing is cut off before a sheet that is seen from behind.
  const cutOff = { ...ray, direction: scale(ray.direction, -1), near: -sight.near, far: Infinity };
  if (!picker.cast(cutOff, (element) => element === wall.element)) return null;
  return { ...wall, point, farWall: wall, normal: scale(plane.normal, -1), corners: [] };
}
