import { add, cross, dot, scale, subtract } from '../model/geometry/vectors';
import type { Geometry, Point } from '../model/types';
import type { Ray } from './ray';

type Axes = [Point, Point, Point];

/** Converts between the coordinates of a part's shape and those of the world. */
export class Placement {
  readonly origin: Point;
  /** The shape's axes in the world. */
  readonly axes: Axes;
  /** The rows of the inverse matrix. They are also the axes along which normals are transformed. */
  readonly inverse: Axes;
  readonly isMirrored: boolean;

  constructor({ partMatrices: m }: Geometry, part: number) {
    const column = (i: number): Point => [m[part * 16 + i * 4], m[part * 16 + i * 4 + 1], m[part * 16 + i * 4 + 2]];
    const [x, y, z] = [column(0), column(1), column(2)];
    const determinant = dot(x, cross(y, z));
    const factor = 1 / determinant;
    this.origin = column(3);
    this.axes = [x, y, z];
    this.inverse = [scale(cross(y, z), factor), scale(cross(z, x), factor), scale(cross(x, y), factor)];
    this.isMirrored = determinant < 0;
  }

  toWorld(point: Point): Point {
    return add(this.origin, combine(this.axes, point));
  }

  /** The direction is not normalized, so distances along the ray stay those of the world. */
  rayToShape({ origin, direction, near, far }: Ray): Ray {
    const [x, y, z] = this.inverse;
    const apply = (vector: Point): Point => [dot(x, vector), dot(y, vector), dot(z, vector)];
    return { origin: apply(subtract(origin, this.origin)), direction: apply(direction), near, far };
  }
}

function combine([x, y, z]: Axes, [a, b, c]: Point): Point {
  return add(add(scale(x, a), scale(y, b)), scale(z, c));
}
