import { along, cross, dot, length, normalize, subtract } from '../model/geometry/vectors';
import type { Point } from '../model/types';
import { Field, Mode } from './enums';

export type Axes = readonly [x: Point, y: Point, z: Point];

/** In metres. Points that are closer count as one. */
export const TOLERANCE = 1e-6;

export function axesFrom(x: Point, y: Point): Axes {
  return [x, y, cross(x, y)];
}

export const TOP_AXES = axesFrom([1, 0, 0], [0, 1, 0]);
export const FRONT_AXES = axesFrom([1, 0, 0], [0, 0, 1]);
export const SIDE_AXES = axesFrom([0, 1, 0], [0, 0, 1]);

/** A frame of reference with locks. Its fields measure a point from the origin, in metres and radians. */
export class Compass {
  axes = TOP_AXES;
  /** Whether the point is kept on the nearest axis. */
  isKeyhold = false;
  readonly locks = new Map<Field, number>();
  #mode: Mode = Mode.Rectangular;

  constructor(public origin: Point) {}

  get mode(): Mode {
    return this.#mode;
  }

  /** Only Z is shown in both modes, so the other locks are released. */
  set mode(mode: Mode) {
    this.#mode = mode;
    for (const field of this.locks.keys()) if (field !== Field.Z) this.locks.delete(field);
  }

  get isConstraining(): boolean {
    return this.isKeyhold || this.locks.size > 0;
  }

  /** The distance and the angle are measured in the plane of the compass. */
  measure(point: Point): Record<Field, number> {
    const [x, y, z] = this.#toLocal(point);
    const distance = Math.hypot(x, y);
    const angle = distance > TOLERANCE ? Math.atan2(y, x) : 0;
    return { [Field.X]: x, [Field.Y]: y, [Field.Z]: z, [Field.Dist]: distance, [Field.Angle]: angle };
  }

  /** Returns the nearest point that obeys the locks. A locked value wins over the axis lock. */
  constrain(point: Point): Point {
    if (!this.isConstraining) return point;
    const local = this.#toLocal(point);
    const [x, y, z] = this.isKeyhold ? onNearestAxis(local) : local;
    const [lockedX, lockedY] = this.#applyPolarLocks(x, y);
    const { locks } = this;
    return this.toWorld([locks.get(Field.X) ?? lockedX, locks.get(Field.Y) ?? lockedY, locks.get(Field.Z) ?? z]);
  }

  toWorld([x, y, z]: Point): Point {
    return along(along(along(this.origin, this.axes[0], x), this.axes[1], y), this.axes[2], z);
  }

  /** Turns the X axis to a point, tilting the plane as little as possible. */
  turnTo(point: Point): void {
    const offset = subtract(point, this.origin);
    if (length(offset) < TOLERANCE) return;
    const x = normalize(offset);
    const y = cross(this.axes[2], x);
    this.axes = axesFrom(x, length(y) > TOLERANCE ? normalize(y) : this.axes[1]);
  }

  /** Takes the next of the three planes that the axes span. */
  cycle(): void {
    const [x, y, z] = this.axes;
    this.axes = [y, z, x];
  }

  #toLocal(point: Point): Point {
    const offset = subtract(point, this.origin);
    return [dot(offset, this.axes[0]), dot(offset, this.axes[1]), dot(offset, this.axes[2])];
  }

  #applyPolarLocks(x: number, y: number): [number, number] {
    const angle = this.locks.get(Field.Angle) ?? Math.atan2(y, x);
    const distance = this.locks.get(Field.Dist) ?? Math.hypot(x, y);
    return [distance * Math.cos(angle), distance * Math.sin(angle)];
  }
}

function onNearestAxis(point: Point): Point {
  const sizes = point.map(Math.abs);
  const axis = sizes.indexOf(Math.max(...sizes));
  const result: Point = [0, 0, 0];
  result[axis] = point[axis];
  return result;
}
