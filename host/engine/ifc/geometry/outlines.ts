import type { Point } from '../../model/types';
import { type Fineness, roundCorners } from './arcs';

export type Corner = [x: number, y: number];

/** In metres. */
const SAME_PLACE = 1e-6;

/** A corner and the radius of its fillet, if it has one. */
export type SharpCorner = [x: number, y: number, radius?: number];

/** A cross section as polygons, which don't repeat their first corners. */
export interface Outline {
  outer: Corner[];
  holes: Corner[][];
}

export function unit([x, y]: Corner): Corner {
  return [x / Math.hypot(x, y), y / Math.hypot(x, y)];
}

export function rounded(corners: SharpCorner[], fineness: Fineness): Corner[] {
  const [points, radii] = [corners.map(([x, y]): Point => [x, y, 0]), corners.map(([, , radius = 0]) => radius)];
  return toCorners(roundCorners(points, radii, true, fineness));
}

export function toCorners(points: Point[]): Corner[] {
  return points.map(([x, y]) => [x, y]);
}

/** The outline of a sheet along a line, with mitred bends. */
export function thickened(line: Corner[], thickness: number): Corner[] {
  return line.length < 2 ? [] : [...beside(line, thickness / 2), ...beside(line, -thickness / 2).reverse()];
}

/**
 * A polygon that reaches further by a distance on all sides, as a line that returns to its first corner. Its tips stay
 * where they are, however sharp.
 */
export function enlarged(loop: Corner[], distance: number): Corner[] {
  const area = loop.reduce((sum, [x, y], i) => sum + loop.at(i - 1)![0] * y - x * loop.at(i - 1)![1], 0);
  return beside([...loop.slice(-1), ...loop, ...loop.slice(0, 2)], distance * Math.sign(area), 1).slice(1, -1);
}

/** The corners of a line to the right of another one. With a `bluntness` of 1, they stay near its corners at sharp bends. */
function beside(line: Corner[], offset: number, bluntness = 0): Corner[] {
  const directions = line.slice(1).map(([x, y], i) => unit([x - line[i][0], y - line[i][1]]));
  return line.map(([x, y], i) => {
    const [before, after] = [directions[i - 1] ?? directions[i], directions[i] ?? directions[i - 1]];
    const reach = offset / Math.max(bluntness, 1 + before[0] * after[0] + before[1] * after[1]);
    return [x + (before[1] + after[1]) * reach, y - (before[0] + after[0]) * reach];
  });
}

/** A closed polygon without corners that coincide with the one before them. */
export function withoutRepeats(corners: Corner[], { metres }: Fineness): Corner[] {
  return corners.filter(([x, y], i) => {
    const [lastX, lastY] = corners.at(i - 1)!;
    return Math.hypot(x - lastX, y - lastY) * metres > SAME_PLACE;
  });
}

export function isWithin([x, y]: Corner, loop: Corner[]): boolean {
  const crossed = loop.filter(([endX, endY], i) => {
    const [startX, startY] = loop.at(i - 1)!;
    return startY > y !== endY > y && x < startX + ((endX - startX) * (y - startY)) / (endY - startY);
  });
  return crossed.length % 2 > 0;
}
