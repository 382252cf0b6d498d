import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { FullScreenWalkControls } from './FullScreenWalkControls';
import { createImage } from './views';
import { joystickMargin } from './WalkControls';

const LOOK_INSET = 30;
// Shares of the plate's shorter side.
const COMPASS_SHARE = 0.5;
const EYE_SHARE = 0.08;
/** With less room for the compass, no controls are shown. */
const SMALLEST_COMPASS = 200;
const EYE_LINE = { longest: 44, aspectRatio: 22 };

/** The walk controls of the WPF host. Their plate is the backmost child of the pane. */
export class WpfWalkControls extends FullScreenWalkControls {
  readonly leftEyeLine = createImage('HorizontalLine.png', 0, 0);
  private readonly rightEyeLine = createImage('HorizontalLine.png', 0, 0);
  // The size for which the plate was laid out last.
  private m_width?: number;
  private m_height?: number;
  private m_isWanted = true;
  private m_hasRoom = true;

  constructor(pane: ContainerView, screen: ContainerView) {
    super(screen);
    this._PlaceTravelJoystick(joystickMargin(), joystickMargin());
    this._PlaceLookJoystick(LOOK_INSET, LOOK_INSET);
    this.basePlate.AddView(this.leftEyeLine);
    this.basePlate.AddView(this.rightEyeLine);
    pane.AddView(this.basePlate);
    this.basePlate.SendToBack();
    // The plate lies over the tools, and without them the user could not leave the walk.
    this.basePlate.SetForcePointerEventsPassThrough();
  }

  override Show(): void {
    this.m_isWanted = true;
    if (this.m_hasRoom) super.Show();
  }

  override Hide(): void {
    this.m_isWanted = false;
    this.m_width = this.m_height = undefined;
    super.Hide();
  }

  OnLayout(_left: number, _top: number, width: number, height: number): void {
    if (width === this.m_width && height === this.m_height) return;
    this.m_width = width;
    this.m_height = height;
    const shorterSide = Math.min(width, height);
    const compassSide = Math.min(COMPASS_SHARE * shorterSide, this.compass.GetCompassSize());
    this.m_hasRoom = compassSide >= SMALLEST_COMPASS;
    setShown(this.basePlate, this.m_hasRoom && this.m_isWanted);
    if (!this.m_hasRoom) {
      this._StopSteering();
      return;
    }
    this.compass.SetDimensions(compassSide, compassSide);
    this._LayOutEye(width, EYE_SHARE * shorterSide);
  }

  private _LayOutEye(plateWidth: number, room: number): void {
    const eyeSide = Math.min(room, this.eye.GetEyeSize());
    const lineWidth = Math.min(room, EYE_LINE.longest);
    const sideInset = (plateWidth - eyeSide) / 2 - lineWidth;
    this.eye.SetDimensions(eyeSide, eyeSide);
    this.leftEyeLine.AlignLeftToLeft(this.basePlate, sideInset);
    this.rightEyeLine.AlignRightToRight(this.basePlate, sideInset);
    for (const line of [this.leftEyeLine, this.rightEyeLine]) {
      line.SetDimensions(lineWidth, lineWidth / EYE_LINE.aspectRatio);
      line.AlignBottomToBottom(this.basePlate, eyeSide / 2);
    }
  }
}
