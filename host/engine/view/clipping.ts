import { along, between, dot, scale, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import type { Hit, Picker } from '../picking/Picker';
import { type ClipPlane, clipRay, type Ray } from '../picking/ray';

/** Six for a box, and one for the front clip. */
export const MOST_CLIP_PLANES = 7;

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

/** Cut solids are drawn filled. Returns the hit on that filling if a clipped ray starts inside an accepted solid. */
export function hitCutFace(
  picker: Picker,
  ray: Ray,
  planes: readonly ClipPlane[],
  accepts: (element: number) => boolean,
): Hit | null {
  const point = along(ray.origin, ray.direction, ray.near);
  const plane = planes.find((candidate) => Math.abs(heightAbove(candidate, point)) < TOLERANCE);
  if (!plane || ray.near > ray.far) return null;
  for (const element of picker.elementsNear({ min: point, max: point }).filter(accepts)) {
    const hit = picker.cast({ ...ray, far: Infinity }, (other) => other === element);
    if (hit?.isFromInside) return { ...hit, point, normal: scale(plane.normal, -1), corners: [] };
  }
  return null;
}
