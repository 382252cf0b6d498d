import type { Point } from '../types';

export const add = (a: Point, b: Point): Point => [a[0] + b[0], a[1] + b[1], a[2] + b[2]];
export const subtract = (a: Point, b: Point): Point => [a[0] - b[0], a[1] - b[1], a[2] - b[2]];
export const scale = (a: Point, factor: number): Point => [a[0] * factor, a[1] * factor, a[2] * factor];
export const dot = (a: Point, b: Point): number => a[0] * b[0] + a[1] * b[1] + a[2] * b[2];
export const length = (a: Point): number => Math.sqrt(dot(a, a));
export const distance = (a: Point, b: Point): number => length(subtract(a, b));
export const normalize = (a: Point): Point => scale(a, 1 / (length(a) || 1));

export function cross(a: Point, b: Point): Point {
  return [a[1] * b[2] - a[2] * b[1], a[2] * b[0] - a[0] * b[2], a[0] * b[1] - a[1] * b[0]];
}

/** The point reached by going `amount` times `direction` from `start`. */
export const along = (start: Point, direction: Point, amount: number): Point => add(start, scale(direction, amount));

/** The point a share of the way from `a` to `b`. */
export const between = (a: Point, b: Point, share: number): Point => along(a, subtract(b, a), share);

/** The 4 x 4 matrix, by columns, that maps the unit axes to the given ones and zero to `origin`. */
export function frame(x: Point, y: Point, z: Point, origin: Point): number[] {
  return [x[0], x[1], x[2], 0, y[0], y[1], y[2], 0, z[0], z[1], z[2], 0, origin[0], origin[1], origin[2], 1];
}
