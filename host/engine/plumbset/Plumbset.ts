import type { Bridge } from '../../bridge/Bridge';
import { distance, scale } from '../model/geometry/vectors';
import type { Point, ViewCamera } from '../model/types';
import type { Scene } from '../scene/Scene';
import { ANGLE_UNIT, type FieldUnit, formatValue, lengthFieldUnit, parseValue } from '../units/values';
import { axesOf } from '../view/camera';
import { type Axes, axesFrom, Compass, FRONT_AXES, SIDE_AXES, TOLERANCE, TOP_AXES } from './Compass';
import { FIELDS, Field, Mode, Rotation } from './enums';

/**
 * The precision-drawing aid of one open model: the compass, and its fields as the scripts' panel shows them. The
 * compass starts at the zero of the author's coordinates, so the first point reads as a location in the model.
 */
export class Plumbset {
  readonly compass: Compass;
  readonly #bridge: Bridge;
  readonly #lengthUnit: FieldUnit;
  #formerAxes = TOP_AXES;

  constructor(bridge: Bridge, { model, lengthUnit }: Scene) {
    this.#bridge = bridge;
    this.#lengthUnit = lengthFieldUnit(lengthUnit);
    this.compass = new Compass(scale(model.facts.origin, -1));
  }

  isAtOrigin(point: Point): boolean {
    return distance(point, this.compass.origin) < TOLERANCE;
  }

  /** Locks a field to a typed value. No text, or the rounded text that the field shows, means the exact present value. */
  lock(field: Field, text: string, point: Point): void {
    if (!FIELDS.includes(field)) throw new Error(`There is no field ${field}`);
    const present = this.#valuesAt(point)[field];
    const unit = this.#unitOf(field);
    const value = text === '' || text === formatValue(present, unit) ? present : parseValue(text, unit);
    if (field === Field.Dist && value < 0) throw new Error('A distance cannot be negative');
    this.compass.locks.set(field, value);
    this.#reportLocks();
  }

  unlock(field: Field): void {
    this.compass.locks.delete(field);
    this.#reportLocks();
  }

  setMode(mode: Mode): void {
    this.compass.mode = mode === Mode.Polar ? Mode.Polar : Mode.Rectangular;
    this.reportSettings();
  }

  setKeyhold(isOn: boolean): void {
    this.compass.isKeyhold = isOn;
    this.#reportKeyhold();
  }

  /** The locked values were measured from the former origin, so they are released. */
  moveTo(origin: Point): void {
    this.compass.origin = origin;
    this.compass.isPlaced = true;
    this.#releaseLocks();
  }

  /** Changes the axes. The point stays where it is, so the locks, which would move it, are released. */
  rotate(turn: (compass: Compass) => void): void {
    const former = this.compass.axes;
    turn(this.compass);
    this.#formerAxes = former;
    this.#releaseLocks();
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.RotationModeChanged', {});
  }

  rotateTo(rotation: Rotation, camera: ViewCamera): void {
    const { right, up } = axesOf(camera);
    // Models have no auxiliary coordinate system besides the world's.
    const axes: Record<Rotation, Axes> = {
      [Rotation.Top]: TOP_AXES,
      [Rotation.Front]: FRONT_AXES,
      [Rotation.Side]: SIDE_AXES,
      [Rotation.View]: axesFrom(right, up),
      [Rotation.ACS]: TOP_AXES,
      [Rotation.Context]: this.compass.axes,
      [Rotation.Restore]: this.#formerAxes,
    };
    if (!Object.hasOwn(axes, rotation)) throw new Error(`There is no rotation ${rotation}`);
    this.rotate((compass) => {
      compass.axes = axes[rotation];
    });
  }

  /** Tells the panel the mode and all locks. */
  reportSettings(): void {
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.CompassModeChanged', { compassMode: this.compass.mode });
    this.#reportKeyhold();
    this.#reportLocks();
  }

  reportValues(point: Point): void {
    const values = this.#valuesAt(point);
    const texts = FIELDS.map((field) => ({ field, value: formatValue(values[field], this.#unitOf(field)) }));
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.FieldValuesChanged', texts);
  }

  /** A locked field shows its own value: an angle cannot be measured at the origin, and 270 would come back as -90. */
  #valuesAt(point: Point): Record<Field, number> {
    return { ...this.compass.measure(point), ...Object.fromEntries(this.compass.locks) };
  }

  #unitOf(field: Field): FieldUnit {
    return field === Field.Angle ? ANGLE_UNIT : this.#lengthUnit;
  }

  #releaseLocks(): void {
    this.compass.locks.clear();
    this.#reportLocks();
  }

  #reportKeyhold(): void {
    this.#bridge.send('PyxClientFx.Message.VirtualMouse.KeyholdStatusChanged', { status: this.compass.isKeyhold });
  }

  #reportLocks(): void {
    for (const field of FIELDS) {
      const locked = this.compass.locks.has(field);
      this.#bridge.send('PyxClientFx.Message.VirtualMouse.FieldLockChanged', { field, locked });
    }
  }
}
