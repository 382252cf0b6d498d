// Runs with a large clearance measure millions of triangles, so this file avoids objects in its loops.
import { type Triangle, Vector3 } from 'three';

type Corners = readonly [Vector3, Vector3, Vector3];

/** Below this squared length, a segment is a point and a normal has no direction. */
const NO_LENGTH = 1e-24;
const NEXT = [1, 2, 0];

const edge = new Vector3();
const normal = new Vector3();
const outward = [new Vector3(), new Vector3(), new Vector3()];
const heights = [0, 0, 0];

/** The shortest distance between two triangles, or 0 if they meet. */
export function triangleDistance(first: Triangle, second: Triangle): number {
  const ours: Corners = [first.a, first.b, first.c];
  const theirs: Corners = [second.a, second.b, second.c];
  let squared = Infinity;
  for (let i = 0; i < 3; i++) {
    for (let j = 0; j < 3; j++) {
      squared = Math.min(squared, squaredDistance(ours[i], ours[NEXT[i]], theirs[j], theirs[NEXT[j]]));
    }
  }
  // Only the inside of a triangle can be nearer than its edges.
  return Math.min(Math.sqrt(squared), distanceToInside(ours, theirs), distanceToInside(theirs, ours));
}

/** The distance from a triangle's inside to the corners of another, or 0 if an edge of the other passes through it. */
function distanceToInside(triangle: Corners, other: Corners): number {
  const [a, b, c] = triangle;
  normal.subVectors(b, a).cross(edge.subVectors(c, a));
  if (normal.lengthSq() < NO_LENGTH) return Infinity;
  normal.normalize();
  for (let i = 0; i < 3; i++) outward[i].subVectors(triangle[NEXT[i]], triangle[i]).cross(normal);

  let nearest = Infinity;
  for (let i = 0; i < 3; i++) {
    const { x, y, z } = other[i];
    heights[i] = (x - a.x) * normal.x + (y - a.y) * normal.y + (z - a.z) * normal.z;
    const height = Math.abs(heights[i]);
    if (height < nearest && isAbove(triangle, x, y, z)) nearest = height;
  }
  for (let i = 0; i < 3; i++) {
    const [start, end] = [heights[i], heights[NEXT[i]]];
    if (start * end >= 0) continue;
    const share = start / (start - end);
    const [from, to] = [other[i], other[NEXT[i]]];
    const at = (f: number, t: number) => f + (t - f) * share;
    if (isAbove(triangle, at(from.x, to.x), at(from.y, to.y), at(from.z, to.z))) return 0;
  }
  return nearest;
}

/** Whether a point lies straight above or below the triangle whose edges `outward` was set for. */
function isAbove(triangle: Corners, x: number, y: number, z: number): boolean {
  for (let i = 0; i < 3; i++) {
    const [corner, away] = [triangle[i], outward[i]];
    if ((x - corner.x) * away.x + (y - corner.y) * away.y + (z - corner.z) * away.z > 0) return false;
  }
  return true;
}

/** The squared distance between two segments. Finds the nearest points of their lines, and clamps them to the segments. */
function squaredDistance(a: Vector3, b: Vector3, c: Vector3, d: Vector3): number {
  const [ux, uy, uz] = [b.x - a.x, b.y - a.y, b.z - a.z];
  const [vx, vy, vz] = [d.x - c.x, d.y - c.y, d.z - c.z];
  const [wx, wy, wz] = [a.x - c.x, a.y - c.y, a.z - c.z];
  const uu = ux * ux + uy * uy + uz * uz;
  const vv = vx * vx + vy * vy + vz * vz;
  const uv = ux * vx + uy * vy + uz * vz;
  const uw = ux * wx + uy * wy + uz * wz;
  const vw = vx * wx + vy * wy + vz * wz;
  const slant = uu * vv - uv * uv;

  let s = slant > 1e-12 * uu * vv ? clamp((uv * vw - vv * uw) / slant) : 0;
  const t = vv > NO_LENGTH ? clamp((uv * s + vw) / vv) : 0;
  s = uu > NO_LENGTH ? clamp((uv * t - uw) / uu) : 0;
  const [x, y, z] = [wx + s * ux - t * vx, wy + s * uy - t * vy, wz + s * uz - t * vz];
  return x * x + y * y + z * z;
}

function clamp(share: number): number {
  return Math.max(0, Math.min(1, share));
}
