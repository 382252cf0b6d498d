import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import { uiContext } from '../../core/uiContext';
import { DeviceIsPhone } from '../../helpers/device';
import { YarrowUiElevationIndicatorView } from '../gauges/YarrowUiElevationIndicatorView';
import type { WalkInfo } from '../messages';
import { GyroToggle } from './GyroToggle';
import { Joystick, Slider } from './steering';
import { elevate, look, travel } from './walkInputs';

/** The side of the look joystick where it has no extra room for the gyroscope button. */
export const LOOK_PAD_SIZE = 175;
const GAUGE_WIDTH = 200;

/** The joysticks, the slider and the gauges of walk navigation. A subclass for each kind of host places them. */
export abstract class WalkControls {
  readonly travelJoystick = new Joystick(travel, 'joystick_knob_walk.png');
  readonly viewJoystick = new Joystick(look, 'joystick_knob_look.png');
  readonly elevationSlider = new Slider(elevate, 'slider_knob_elevation.png');
  readonly elevationIndicator = new YarrowUiElevationIndicatorView();
  readonly gyroToggle = uiContext().IsGyroAvailable() ? new GyroToggle(this.viewJoystick) : null;
  abstract readonly compass: View;
  abstract readonly eye: View;

  /** Destroying the plate destroys all controls. */
  constructor(readonly basePlate: ContainerView) {
    this.travelJoystick.SetPlatformTargetIdPrefix('Walk');
    this.viewJoystick.SetPlatformTargetIdPrefix('Eye');
    this.viewJoystick.SetPadSize(LOOK_PAD_SIZE);
    this.elevationSlider.SetPlatformTargetIdPrefix('Elevation');
    this.elevationSlider.SetDimensions(DeviceIsPhone() ? 36 : 48, this.elevationSlider.SliderHeight);
    this.elevationSlider.AlignRightToRight(this.viewJoystick);
    this.elevationIndicator.Configure({ id: 'ElevationIndicator', width: GAUGE_WIDTH });
    for (const control of this._GetSteeringControls()) basePlate.AddView(control);
    basePlate.SetForceEnablePointerEvents();
  }

  Show(): void {
    this.basePlate.Show();
  }

  Hide(): void {
    this._StopSteering();
    this.basePlate.Hide();
  }

  ShowJoysticks(show: boolean): void {
    if (!show) this._StopSteering();
    for (const view of this._GetSteeringControls()) setShown(view, show);
  }

  SetWalkInfo(info: WalkInfo): void {
    this._SetAngles(info.XYAngle, info.ZAngle);
    this.elevationIndicator.SetMaxElevation(info.MaxElevation);
    this.elevationIndicator.SetMinElevation(info.MinElevation);
    this.elevationIndicator.SetCurrentElevation(info.CurrentElevation);
    this.elevationIndicator.SetElevationLabel(info.ElevationLabel);
  }

  protected abstract _SetAngles(heading: number, verticalAngle: number): void;

  protected _PlaceTravelJoystick(left: number, bottom: number): void {
    this.travelJoystick.AlignLeftToLeft(this.basePlate, left);
    this.travelJoystick.AlignBottomToBottom(this.basePlate, bottom);
  }

  /** A hidden control may never receive the release of its pointer. */
  protected _StopSteering(): void {
    for (const control of this._GetSteeringControls()) control.Interrupt();
  }

  private _GetSteeringControls(): (Joystick | Slider)[] {
    return [this.travelJoystick, this.viewJoystick, this.elevationSlider];
  }
}

/** The distance of a joystick from the plate's edges on all hosts but Android. */
export function joystickMargin(): number {
  return DeviceIsPhone() ? 20 : 30;
}

export function gaugeTopInset(): number {
  return DeviceIsPhone() ? 10 : 30;
}
