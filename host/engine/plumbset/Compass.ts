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
  /** Whether the point is kept on the nearest axis, once there is a point from which the axes can start. */
  isKeyhold = false;
  /** Whether the axes start at the origin, because the user has put the compass there. */
  isPlaced = false;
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

  /** The distance and the angle are measured in the plane of the compass. */
  measure(point: Point): Record<Field, number> {
    const [x, y, z] = this.#toLocal(point);
    const distance = Math.hypot(x, y);
    const angle = distance > TOLERANCE ? Math.atan2(y, x) : 0;
    return { [Field.X]: x, [Field.Y]: y, [Field.Z]: z, [Field.Dist]: distance, [Field.Angle]: angle };
  }

  /** Returns the nearest point that obeys the locks. A locked value wins over the axis lock, which holds from `start`. */
  constrain(point: Point, start: Point | null): Point {
    const held = start ? onNearestAxis(point, start, this.axes) : point;
    if (this.locks.size === 0) return held;
    const [x, y, z] = this.#toLocal(held);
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

/** Moves a point to the nearest of the axes that start at another point. */
export function onNearestAxis(point: Point, start: Point, axes: Axes): Point {
  const offset = subtract(point, start);
  const parts = axes.map((axis) => dot(offset, axis));
  const sizes = parts.map(Math.abs);
  const nearest = sizes.indexOf(Math.max(...sizes));
  return along(start, axes[nearest], parts[nearest]);
}
