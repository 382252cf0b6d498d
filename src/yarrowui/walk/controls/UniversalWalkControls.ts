/*
 * Spreads the walk controls over two surfaces: the joysticks and the slider lie on a draggable
 * plate in the pane, the gauges directly on the screen. Because the gauges are not children of the
 * plate, this class has to show, hide and destroy them along with it. Heading and vertical angle
 * go to native drawings that are attached to plain views, while the base class feeds the elevation
 * gauge.
 */
import { STATUS_BAR_HEIGHT } from '../../../pyxclientfx/configurableui/room/statusBarHeight';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { DraggableContainerView } from '../../dragging/DraggableContainerView';
import { createImage } from './views';
import { gaugeTopInset, joystickMargin, WalkControls } from './WalkControls';

const COMPASS_SIZE_UWP = 440;
const EYE_SIZE_UWP = 64;
const PLATE_LEFT = 210;
const TRAVEL_LEFT = 20;
const LOOK = { left: 220, bottom: 20 };
const SLIDER_GAP = 15;
const GAUGE_RIGHT = 30;
const EYE_LINE = { width: 40, height: 5, bottom: 28, gap: 10 };

interface Drawing {
  Dispose(): void;
}

/** The native target of a view on this host. */
interface ViewRegion {
  AppendChild(drawing: Drawing): void;
}

/** Defined by the Universal Windows host only. */
declare const YarrowUiPortableUi: {
  CompassRegion: { Create(): Drawing & { SetCompassAngle(angle: number): void } };
  EyeRegion: { Create(): Drawing & { SetVerticalAngle(angle: number): void } };
};

/** The walk controls of the Universal Windows host: joysticks on a panel that can be moved, and gauges on the screen. */
export class UniversalWalkControls extends WalkControls {
  readonly compass = new View();
  readonly eye = new View();
  private readonly leftEyeLine = createImage('HorizontalLine.png', EYE_LINE.width, EYE_LINE.height);
  private readonly rightEyeLine = createImage('HorizontalLine.png', EYE_LINE.width, EYE_LINE.height);
  /**
   * Field initialisers run after super() returns, so the base constructor must not call anything
   * that needs the drawings or the screen, such as _SetAngles.
   */
  private readonly m_compassDrawing = YarrowUiPortableUi.CompassRegion.Create();
  private readonly m_eyeDrawing = YarrowUiPortableUi.EyeRegion.Create();

  constructor(
    pane: ContainerView,
    private readonly m_screen: ContainerView,
  ) {
    super(new DraggableContainerView());
    const plate = this.basePlate;
    // This centreline sets the position along the vertical axis, so the plate starts at half the
    // screen's height.
    plate.VerticalAxisCenterline().Align(m_screen.VerticalAxisCenterline());
    plate.AlignLeftToLeft(m_screen, PLATE_LEFT);
    this._PlaceTravelJoystick(TRAVEL_LEFT, joystickMargin());
    this.viewJoystick.AlignLeftToLeft(plate, LOOK.left);
    this.viewJoystick.AlignBottomToBottom(plate, LOOK.bottom);
    this.elevationSlider.AlignBottomToTop(this.viewJoystick, SLIDER_GAP);
    this._AddGauges();
    pane.AddView(plate);
    plate.SendToBack();
  }

  override Show(): void {
    super.Show();
    for (const view of this._GetGauges()) setShown(view, true);
  }

  override Hide(): void {
    super.Hide();
    for (const view of this._GetGauges()) setShown(view, false);
  }

  override ShowJoysticks(show: boolean): void {
    super.ShowJoysticks(show);
    // Without its joysticks the plate would be an empty panel, so it goes with them, while the
    // gauges stay on the screen.
    setShown(this.basePlate, show);
  }

  protected _SetAngles(heading: number, verticalAngle: number): void {
    this.m_compassDrawing.SetCompassAngle(heading);
    this.m_eyeDrawing.SetVerticalAngle(verticalAngle);
  }

  private _AddGauges(): void {
    const screen = this.m_screen;
    this.elevationIndicator.AlignRightToRight(screen, GAUGE_RIGHT);
    this.elevationIndicator.AlignTopToTop(screen, gaugeTopInset());
    // The negative inset lowers the compass by half its side, 440 / 2 = 220, so that its centre
    // lies on the upper edge of the status bar and only its upper half rises above it.
    this._PlaceDrawing(this.compass, this.m_compassDrawing, COMPASS_SIZE_UWP, -COMPASS_SIZE_UWP / 2);
    this._PlaceDrawing(this.eye, this.m_eyeDrawing, EYE_SIZE_UWP, 0);
    this.leftEyeLine.AlignRightToLeft(this.eye, EYE_LINE.gap);
    this.rightEyeLine.AlignLeftToRight(this.eye, EYE_LINE.gap);
    // Above the status bar a line spans 28 to 28 + 5 = 33, which is around the middle of the eye
    // at 64 / 2 = 32.
    for (const line of [this.leftEyeLine, this.rightEyeLine]) {
      line.AlignBottomToBottom(screen, STATUS_BAR_HEIGHT + EYE_LINE.bottom);
    }
    // The screen is the parent, but the plate owns the gauges, so that destroying the plate
    // destroys them too.
    for (const gauge of this._GetGauges()) screen.AddView(this.basePlate.Lifetime.Own(gauge));
  }

  private _PlaceDrawing(view: View, drawing: Drawing, side: number, bottomInset: number): void {
    view.SetDimensions(side, side);
    view.HorizontalAxisCenterline().Align(this.m_screen.HorizontalAxisCenterline());
    view.AlignBottomToBottom(this.m_screen, STATUS_BAR_HEIGHT + bottomInset);
    (view.GetPlatformTarget() as ViewRegion).AppendChild(drawing);
    // Completes the chain of ownership: the plate ends the view, and the view ends its native
    // drawing.
    view.Lifetime.Add(() => drawing.Dispose());
  }

  /**
   * Includes the base class's elevation gauge, since it lies on the screen here as well. A gauge
   * left out of this list would be neither added, nor shown and hidden, nor destroyed with the
   * others.
   */
  private _GetGauges(): View[] {
    return [this.elevationIndicator, this.compass, this.eye, this.leftEyeLine, this.rightEyeLine];
  }
}
