import type { Box, Point } from '../model/types';
import { diagonalOf } from './camera';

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
