import type { RoundFaces } from './RoundFaces';
import { CORNERS, heightOver, PLANES, type Surface } from './Surface';

/** A flat convex polygon: three numbers for each corner. */
type Polygon = number[];

/** How far round surfaces bulge over the triangles of both. */
interface Gaps {
  cover: RoundFaces;
  surface: RoundFaces;
}

/** Triangles that face the same way cover each other as a whole, and so come first. */
const SAME_WAY = 0.7;

/** In metres and square metres. Earlier imports have lost some faces that were narrower or smaller. */
const WIDEST_CRACK = 0.003;
const LARGEST_CRACK = 5e-5;

/**
 * Whether every point of a surface lies within the tolerance of another one. Over round faces, the gaps are added. If one
 * of the surfaces comes from an earlier import, it `mayLackFaces`.
 */
export function covers(
  cover: Surface,
  surface: Surface,
  tolerance: number,
  mayLackFaces: boolean,
  gaps?: Gaps,
): boolean {
  for (let triangle = 0; triangle < surface.count; triangle++) {
    if (isCovered(triangle, cover, surface, tolerance, mayLackFaces, gaps)) continue;
    if (!mayLackFaces || !isCrack(surface.cornersOf(triangle), cover, tolerance)) return false;
  }
  return true;
}

function isCovered(
  triangle: number,
  cover: Surface,
  surface: Surface,
  tolerance: number,
  mayLackFaces: boolean,
  gaps?: Gaps,
): boolean {
  const { min, max } = surface.boxOf(triangle);
  const ownGap = gaps?.surface.gapsAround[triangle] ?? 0;
  const near = cover.near(min, max, tolerance + (gaps ? ownGap + gaps.cover.largestGap : 0));
  const at = triangle * PLANES;
  const cosineTo = (other: number) =>
    surface.planes[at] * cover.planes[other] +
    surface.planes[at + 1] * cover.planes[other + 1] +
    surface.planes[at + 2] * cover.planes[other + 2];
  let uncovered: Polygon[] = [Array.from(surface.cornersOf(triangle))];
  for (const isFirst of [true, false]) {
    for (const other of near) {
      if (Math.abs(cosineTo(other * PLANES)) > SAME_WAY !== isFirst) continue;
      // Where an arc ends, its last face is narrower, and the surface leaves it by as much as the next one. Earlier imports
      // have drawn the ends of some arcs as a part of the flat face beside them.
      const mayBeRound = gaps && (mayLackFaces || gaps.cover.gaps[other] > 0);
      const gap = mayBeRound ? gaps.cover.gapsAround[other] + ownGap : 0;
      uncovered = cut(uncovered, cover.planes, other * PLANES, tolerance, gap);
      if (uncovered.length === 0) return true;
    }
  }
  return false;
}

/** Whether a triangle may be one that an import has lost: its corners are still there. */
function isCrack(corners: Float64Array, cover: Surface, tolerance: number): boolean {
  const lengths = [0, 3, 6].map((from) =>
    Math.hypot(...[0, 1, 2].map((axis) => corners[from + axis] - corners[((from + 3) % CORNERS) + axis])),
  );
  const area = areaOf(Array.from(corners));
  return (
    (area < LARGEST_CRACK || 2 * area < WIDEST_CRACK * Math.max(...lengths)) &&
    [0, 3, 6].every((from) => cover.touches(corners.subarray(from, from + 3), 2 * tolerance))
  );
}

/** Removes what lies near a triangle, which is the space between five planes. What is left of a polygon is convex too. */
function cut(polygons: Polygon[], planes: Float64Array, at: number, tolerance: number, gap: number): Polygon[] {
  const left: Polygon[] = [];
  for (const polygon of polygons) {
    const outside: Polygon[] = [];
    let rest: Polygon | null = polygon;
    for (let plane = -1; plane < 4 && rest; plane++) {
      // The triangle's own plane counts for both of its sides.
      const sign = plane < 0 ? -1 : 1;
      const from = at + Math.max(0, plane) * 4;
      rest = split(rest, planes, from, sign, tolerance + (plane > 0 ? 3 * gap : gap), outside);
    }
    if (!rest) left.push(polygon);
    else for (const piece of outside) if (areaOf(piece) > tolerance * tolerance) left.push(piece);
  }
  return left;
}

const heights: number[] = [];

/** Returns what lies below a plane that has been moved outwards, and adds the rest to a list. */
function split(
  polygon: Polygon,
  planes: Float64Array,
  at: number,
  sign: number,
  distance: number,
  others: Polygon[],
): Polygon | null {
  let [lowest, highest] = [Infinity, -Infinity];
  for (let i = 0; i < polygon.length; i += 3) {
    const height = sign * heightOver(planes, at, polygon, i) - distance;
    heights[i] = height;
    if (height < lowest) lowest = height;
    if (height > highest) highest = height;
  }
  if (highest <= 0) return polygon;
  if (lowest >= 0) return null;
  const inside: Polygon = [];
  const outside: Polygon = [];
  for (let i = 0; i < polygon.length; i += 3) {
    const next = (i + 3) % polygon.length;
    const [height, nextHeight] = [heights[i], heights[next]];
    if (height <= 0) inside.push(polygon[i], polygon[i + 1], polygon[i + 2]);
    if (height >= 0) outside.push(polygon[i], polygon[i + 1], polygon[i + 2]);
    if (height * nextHeight >= 0) continue;
    const share = height / (height - nextHeight);
    for (let axis = 0; axis < 3; axis++) {
      const value = polygon[i + axis] + share * (polygon[next + axis] - polygon[i + axis]);
      inside.push(value);
      outside.push(value);
    }
  }
  others.push(outside);
  return inside;
}

function areaOf(polygon: Polygon): number {
  const [x, y, z] = polygon;
  let [sumX, sumY, sumZ] = [0, 0, 0];
  for (let i = 3; i + 5 < polygon.length; i += 3) {
    const [ax, ay, az] = [polygon[i] - x, polygon[i + 1] - y, polygon[i + 2] - z];
    const [bx, by, bz] = [polygon[i + 3] - x, polygon[i + 4] - y, polygon[i + 5] - z];
    sumX += ay * bz - az * by;
    sumY += az * bx - ax * bz;
    sumZ += ax * by - ay * bx;
  }
  return Math.sqrt(sumX * sumX + sumY * sumY + sumZ * sumZ) / 2;
}
