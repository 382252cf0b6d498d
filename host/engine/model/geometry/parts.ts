import type { Point, Shape } from '../types';
import type { Part } from './packGeometry';
import { extruded, turned } from './shapes';
import { cross, frame, normalize, scale, subtract } from './vectors';

/** Both are one unit across and stand on the XY plane, one unit high. */
export const UNIT_BOX = extruded([
  [-0.5, -0.5],
  [0.5, -0.5],
  [0.5, 0.5],
  [-0.5, 0.5],
]);
export const UNIT_CYLINDER = unitCylinder(12);

export function unitCylinder(sides: number): Shape {
  return turned(
    [
      [0, 0],
      [0.5, 0],
      [0.5, 1],
      [0, 1],
    ],
    sides,
  );
}

/** A box between two opposite corners, with edges along the axes. */
export function box(a: Point, b: Point, color: number): Part {
  const [x, y, z] = subtract(b, a).map(Math.abs);
  const base: Point = [(a[0] + b[0]) / 2, (a[1] + b[1]) / 2, Math.min(a[2], b[2])];
  return { shape: UNIT_BOX, matrix: frame([x, 0, 0], [0, y, 0], [0, 0, z], base), color };
}

/** A unit shape with its Z axis laid from one point to another. Its Y axis, the depth, points up where it can. */
export function member(shape: Shape, from: Point, to: Point, width: number, depth: number, color: number): Part {
  const z = subtract(to, from);
  const direction = normalize(z);
  const x = normalize(cross(Math.abs(direction[2]) > 0.9999 ? [0, 1, 0] : [0, 0, 1], direction));
  return { shape, matrix: frame(scale(x, width), scale(cross(direction, x), depth), z, from), color };
}

export function cylinder(from: Point, to: Point, diameter: number, color: number, shape = UNIT_CYLINDER): Part {
  return member(shape, from, to, diameter, diameter, color);
}
