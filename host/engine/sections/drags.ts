import { along, distance, dot, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { RADIANS_PER_DEGREE, rayThrough, type ViewPoint } from '../view/camera';
import type { ModelView } from '../view/ModelView';

/** An axis that points at the camera more directly than this cosine cannot be followed in the picture. */
const END_ON = 0.98;
/** Nor can a level ring that is seen at a flatter angle than this sine. */
const EDGE_ON = 0.15;
const DEGREES_PER_UNIT = 0.5;
/** Angles end on whole degrees, and on a multiple of the step when they come within the range of one. */
const ANGLE_SNAP = { step: 15, range: 2 };

/** The metres that one layout unit covers at a point of the model. */
export function unitAt(view: ModelView, point: Point): number {
  return distance(view.pointBeside(point, { x: 0, y: 0 }), view.pointBeside(point, { x: 1, y: 0 }));
}

/** Returns a function that tells how many metres a pointer has moved along an axis since the start. */
export function followAxis(view: ModelView, start: ViewPoint, origin: Point, axis: Point): (to: ViewPoint) => number {
  const rayAt = (at: ViewPoint) => rayThrough(view.camera, view.size, at);
  if (Math.abs(dot(axis, rayAt(start).direction)) > END_ON) {
    const towardsEye = -Math.sign(dot(axis, rayAt(start).direction));
    return (to) => (start.y - to.y) * unitAt(view, origin) * towardsEye;
  }
  // The place on the axis that is nearest to the pointer's ray.
  const placeOf = (at: ViewPoint) => {
    const ray = rayAt(at);
    const offset = subtract(ray.origin, origin);
    const cosine = dot(axis, ray.direction);
    return (dot(offset, axis) - cosine * dot(offset, ray.direction)) / Math.max(1 - cosine ** 2, 1 - END_ON ** 2);
  };
  return (to) => placeOf(to) - placeOf(start);
}

/** Returns a function that tells by how many radians a pointer has turned around the vertical through a pivot. */
export function followTurn(view: ModelView, start: ViewPoint, pivot: Point): (to: ViewPoint) => number {
  const rayAt = (at: ViewPoint) => rayThrough(view.camera, view.size, at);
  if (Math.abs(rayAt(start).direction[2]) < EDGE_ON) {
    return (to) => (to.x - start.x) * DEGREES_PER_UNIT * RADIANS_PER_DEGREE;
  }
  const angleOf = (at: ViewPoint) => {
    const { origin, direction } = rayAt(at);
    const [x, y] = subtract(along(origin, direction, (pivot[2] - origin[2]) / (direction[2] || 1)), pivot);
    return Math.atan2(y, x);
  };
  return (to) => angleOf(to) - angleOf(start);
}

export function snapAngle(radians: number): number {
  const degrees = radians / RADIANS_PER_DEGREE;
  const step = Math.round(degrees / ANGLE_SNAP.step) * ANGLE_SNAP.step;
  return (Math.abs(degrees - step) <= ANGLE_SNAP.range ? step : Math.round(degrees)) * RADIANS_PER_DEGREE;
}
