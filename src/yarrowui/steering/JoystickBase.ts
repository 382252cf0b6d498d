import { ImageView } from '../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import { DeviceIsPhone } from '../helpers/device';
import { knobInset, SteeringControl, type SteeringRules } from './SteeringControl';

/** The angle between two of the eight directions. */
const SECTOR = Math.PI / 4;

/** Receives a vector of length below 1; x points to the right and y upwards. */
export type JoystickCallback = (x: number, y: number) => void;

/** A square pad with a knob. A drag reports one of eight directions and a distance from the centre. */
export class JoystickBase extends SteeringControl<JoystickCallback> {
  readonly dimensions = DeviceIsPhone() ? 120 : 175;
  private readonly knobDimensions = DeviceIsPhone() ? 48 : 64;
  readonly baseLayer = new ImageView();

  /** The joystick sizes itself only when it has both a callback and a knob. */
  constructor(rules: SteeringRules, callback?: JoystickCallback | null, knobImagePath?: string | null) {
    super(rules, callback, knobImagePath);
    this.baseLayer.SetPath(new ResourcePath('joystick_boundary.png'));
    this.baseLayer.FitInView(this);
    if (!this.knob) return;
    this.SetDimensions(this.dimensions, this.dimensions);
    this.knob.SetDimensions(this.knobDimensions, this.knobDimensions);
    this.knob.BringToFront();
    this._CentreKnob();
  }

  SetPlatformTargetIdPrefix(prefix: string): void {
    this.SetPlatformTargetId(`${prefix}_Joystick`);
    this.baseLayer.SetPlatformTargetId(`${prefix}_JoystickBaseImage`);
    this.knob?.SetPlatformTargetId(`${prefix}_JoystickKnob`);
  }

  private _SetKnobPosition(x: number, y: number): void {
    this.knob?.SetLeftInset(knobInset(x, this.dimensions, this.knobDimensions));
    this.knob?.SetTopInset(knobInset(y, this.dimensions, this.knobDimensions));
  }

  protected override _ReportRest(): void {
    this.callback?.(0, 0);
  }

  protected override _CentreKnob(): void {
    this._SetKnobPosition(0, 0);
  }

  protected override _Steer(x: number, y: number): void {
    const angle = Math.floor(Math.atan2(y, x) / SECTOR + 0.5) * SECTOR;
    const length = Math.min(Math.hypot(x, y), 1 - this.knobDimensions / this.dimensions);
    const right = length * Math.cos(angle);
    const down = length * Math.sin(angle);
    this._SetKnobPosition(right, down);
    this.callback?.(right, -down);
  }
}
