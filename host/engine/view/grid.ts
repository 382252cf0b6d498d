import { along } from '../model/geometry/vectors';
import type { Box, Point } from '../model/types';
import type { Ray } from '../picking/ray';
import { centreOf, diagonalOf } from './camera';

/** The radius of the ground, on which the grid is drawn, in diagonals of the model. */
export const GROUND_RADIUS = 1.2;
const CELLS_ACROSS_MODEL = 50;

/** The distance between the lines of a model's grid: a power of ten that suits the model's size. */
export function gridStepOf(extent: Box): number {
  return 10 ** Math.round(Math.log10(diagonalOf(extent) / CELLS_ACROSS_MODEL));
}

/** The point above or below the nearest crossing of grid lines, at the same height. */
export function nearestOnGrid([x, y, z]: Point, extent: Box): Point {
  const step = gridStepOf(extent);
  return step > 0 ? [Math.round(x / step) * step, Math.round(y / step) * step, z] : [x, y, z];
}

/** Where a ray meets the ground on which a model stands, or null if it passes beside it. */
export function pointOnGround({ origin, direction, near }: Ray, extent: Box): Point | null {
  const reach = (extent.min[2] - origin[2]) / direction[2];
  if (!Number.isFinite(reach) || reach < near) return null;
  const [x, y] = along(origin, direction, reach);
  const [middleX, middleY] = centreOf(extent);
  const isOnGround = Math.hypot(x - middleX, y - middleY) <= diagonalOf(extent) * GROUND_RADIUS;
  return isOnGround ? [x, y, extent.min[2]] : null;
}
