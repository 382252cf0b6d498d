/*
 * Derives three axes at right angles from the directions of a placement, with defaults for those
 * it lacks.
 */
import { cross, dot, length, normalize, scale, subtract } from '../../model/geometry/vectors';
import type { Point } from '../../model/types';
import { type Attribute, type Entity, type IfcFile, numbersOf } from '../IfcFile';

const NEARLY_ZERO = 1e-7;

/** The axes of a placement with two or three coordinates, each with the length 1. */
export function axesOfPlace(file: IfcFile, { Axis, RefDirection }: Entity): [x: Point, y: Point, z: Point] {
  const z = normalize(Axis ? toPoint(file.follow(Axis).DirectionRatios) : [0, 0, 1]);
  const towards = RefDirection ? toPoint(file.follow(RefDirection).DirectionRatios) : ([1, 0, 0] as Point);
  const ahead = subtract(towards, scale(z, dot(towards, z)));
  // Parallel directions leave nothing to normalize. With an `Axis` of (1, 0, 0) and no
  // `RefDirection`, x becomes (0, 1, 0) and y (0, 0, 1).
  const x = length(ahead) < NEARLY_ZERO ? ([0, 1, 0] as Point) : normalize(ahead);
  return [x, cross(z, x), z];
}

export function toPoint(coordinates: Attribute): Point {
  const [x = 0, y = 0, z = 0] = numbersOf(coordinates);
  return [x, y, z];
}
