import { dot, subtract } from '../model/geometry/vectors';
import type { Point, Shape } from '../model/types';

/** The points `origin + t * direction` for `t` from `near` to `far`. */
export interface Ray {
  origin: Point;
  direction: Point;
  near: number;
  far: number;
}

/** Keeps the side to which its unit normal points. */
export interface ClipPlane {
  point: Point;
  normal: Point;
}

/**
 * Shortens a ray to the stretch that no plane cuts off, or that lies within a margin beyond the planes. If nothing is left,
 * `near` exceeds `far`.
 */
export function clipRay(ray: Ray, planes: readonly ClipPlane[], margin = 0): Ray {
  let { near, far } = ray;
  for (const { point, normal } of planes) {
    const height = dot(subtract(ray.origin, point), normal) + margin;
    const slope = dot(ray.direction, normal);
    if (slope > 0) near = Math.max(near, -height / slope);
    else if (slope < 0) far = Math.min(far, -height / slope);
    else if (height < 0) return { ...ray, near: 1, far: 0 };
  }
  return { ...ray, near, far };
}

/** Returns where the ray enters one box of an array (six numbers each), or Infinity if it misses the box. */
export function enterBox({ origin, direction, near, far }: Ray, boxes: Float32Array, box: number): number {
  let [entry, exit] = [near, far];
  for (let axis = 0; axis < 3; axis++) {
    const min = boxes[box * 6 + axis] - origin[axis];
    const max = boxes[box * 6 + 3 + axis] - origin[axis];
    if (direction[axis] === 0) {
      if (min > 0 || max < 0) return Infinity;
      continue;
    }
    entry = Math.max(entry, Math.min(min / direction[axis], max / direction[axis]));
    exit = Math.min(exit, Math.max(min / direction[axis], max / direction[axis]));
  }
  return entry <= exit ? entry : Infinity;
}

/** Lets a ray through the edge between two triangles hit at least one of them. */
const EDGE_TOLERANCE = 1e-7;

/** Returns where the ray meets either side of a triangle, or Infinity (the Möller-Trumbore test). */
export function hitTriangle(ray: Ray, { positions: p, indices }: Shape, triangle: number): number {
  const { origin: o, direction: d } = ray;
  const a = indices[triangle * 3] * 3;
  const b = indices[triangle * 3 + 1] * 3;
  const c = indices[triangle * 3 + 2] * 3;
  const ux = p[b] - p[a];
  const uy = p[b + 1] - p[a + 1];
  const uz = p[b + 2] - p[a + 2];
  const vx = p[c] - p[a];
  const vy = p[c + 1] - p[a + 1];
  const vz = p[c + 2] - p[a + 2];
  const hx = d[1] * vz - d[2] * vy;
  const hy = d[2] * vx - d[0] * vz;
  const hz = d[0] * vy - d[1] * vx;
  const determinant = ux * hx + uy * hy + uz * hz;
  const sx = o[0] - p[a];
  const sy = o[1] - p[a + 1];
  const sz = o[2] - p[a + 2];
  const u = (sx * hx + sy * hy + sz * hz) / determinant;
  if (!(u >= -EDGE_TOLERANCE && u <= 1 + EDGE_TOLERANCE)) return Infinity;
  const qx = sy * uz - sz * uy;
  const qy = sz * ux - sx * uz;
  const qz = sx * uy - sy * ux;
  const v = (d[0] * qx + d[1] * qy + d[2] * qz) / determinant;
  if (v < -EDGE_TOLERANCE || u + v > 1 + EDGE_TOLERANCE) return Infinity;
  const t = (vx * qx + vy * qy + vz * qz) / determinant;
  return t >= ray.near && t <= ray.far ? t : Infinity;
}
