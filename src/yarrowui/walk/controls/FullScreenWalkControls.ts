import { STATUS_BAR_HEIGHT } from '../../../pyxclientfx/configurableui/room/statusBarHeight';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { DeviceIsPhone } from '../../helpers/device';
import { YarrowUiCompassView } from '../gauges/YarrowUiCompassView';
import { YarrowUiEyeView } from '../gauges/YarrowUiEyeView';
import { gaugeTopInset, WalkControls } from './WalkControls';

/** Walk controls on a plate that covers the screen: a joystick in each bottom corner, and the compass between them. */
export abstract class FullScreenWalkControls extends WalkControls {
  readonly compass = new YarrowUiCompassView();
  readonly eye = new YarrowUiEyeView();

  constructor(screen: ContainerView) {
    super(new ContainerView());
    const plate = this.basePlate;
    plate.LeftTopCorner().Align(screen.LeftTopCorner());
    plate.AlignRightToRight(screen);
    plate.AlignBottomToBottom(screen, STATUS_BAR_HEIGHT);
    this.elevationSlider.AlignBottomToTop(this.viewJoystick, sliderGap());
    this._AddElevationGauge();
    this._AddCompassAndEye();
    plate.OnLayoutChanged = (...frame) => this.OnLayout(...frame);
    plate.RequestLayoutChangedCallback();
  }

  /** Called with each new frame of the plate. */
  abstract OnLayout(left: number, top: number, width: number, height: number): void;

  protected _SetAngles(heading: number, verticalAngle: number): void {
    this.compass.SetCompassAngle(heading);
    this.eye.SetVerticalAngle(verticalAngle);
  }

  protected _PlaceLookJoystick(right: number, bottom: number): void {
    this.viewJoystick.AlignRightToRight(this.basePlate, right);
    this.viewJoystick.AlignBottomToBottom(this.basePlate, bottom);
  }

  private _AddElevationGauge(): void {
    const gauge = this.elevationIndicator;
    gauge.AlignRightToRight(this.viewJoystick);
    gauge.AlignTopToTop(this.basePlate, gaugeTopInset());
    gauge.AlignBottomToTop(this.elevationSlider, DeviceIsPhone() ? 10 : 20);
    this.basePlate.AddView(gauge);
  }

  private _AddCompassAndEye(): void {
    const { basePlate: plate, compass, eye } = this;
    compass.SetPlatformTargetId('Compass');
    // The dial's centre lies on the plate's lower edge, around the eye, so that it doesn't cover the middle of the view.
    compass.VerticalAxisCenterline().Align(plate.BottomEdge());
    compass.HorizontalAxisCenterline().Align(plate.HorizontalAxisCenterline());
    plate.AddView(compass);
    eye.HorizontalAxisCenterline().Align(plate.HorizontalAxisCenterline());
    eye.AlignBottomToBottom(plate, DeviceIsPhone() ? -16 : 0);
    plate.AddView(eye);
  }
}

/** The distance from the look joystick's frame up to the slider. On phones the slider uses the frame's empty corner. */
export function sliderGap(): number {
  return DeviceIsPhone() ? -10 : 50;
}
