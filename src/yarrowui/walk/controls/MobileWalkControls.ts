import type { PyxViewportControl } from '../../../pyxclientfx/viewport/PyxViewportControl';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { uiContext } from '../../core/uiContext';
import { FullScreenWalkControls, sliderGap } from './FullScreenWalkControls';
import { joystickMargin, LOOK_PAD_SIZE } from './WalkControls';

/** The distances of a joystick from its side of the plate and from the bottom. */
type Insets = [side: number, bottom: number];

interface Arrangement {
  travel: Insets;
  look: Insets;
  lookSize: number;
  /** Between the look joystick and the slider above it. */
  gap: number;
}

const COMPASS_SHARE = 0.45;
const EYE = { width: 160, height: 64 };
/** What the look joystick grows by to make room for the gyroscope button. */
const GYRO_ROOM = 21;
/** The least room between the joysticks in which the compass fits. */
const COMPASS_ROOM = 140;
/** The least height of the plate at which the large look joystick leaves room for the elevation gauge. */
const LARGE_PAD_HEIGHT = 400;
/** On an upright phone the joysticks move to the edges and above the compass. */
const NARROW_INSETS: Insets = [14, 64];
/** The smaller pad has no room for the slider in its corner. */
const COMPACT_SLIDER_GAP = 12;

/** The walk controls of Android and iOS. Their plate lies over the viewport, as its sibling. */
export class MobileWalkControls extends FullScreenWalkControls {
  constructor(viewport: PyxViewportControl, screen: ContainerView) {
    super(screen);
    this._Arrange(this._GetWideArrangement());
    (viewport.GetParent() as ContainerView).AddView(this.basePlate);
    // A drag beside the controls still reaches the walk tool.
    if (viewport.m_vp) this.basePlate.DispatchPointerEvents(viewport.m_vp);
  }

  OnLayout(_left: number, _top: number, width: number, height: number): void {
    const side = Math.floor(COMPASS_SHARE * width);
    this.compass.SetDimensions(side, side);
    this.eye.SetDimensions(EYE.width, EYE.height);
    const wide = this._GetWideArrangement();
    const room = width - wide.travel[0] - this.travelJoystick.dimensions - wide.lookSize - wide.look[0];
    if (room < COMPASS_ROOM) this._Arrange(this._GetCompactArrangement(NARROW_INSETS));
    else this._Arrange(height < LARGE_PAD_HEIGHT ? this._GetCompactArrangement(wide.travel) : wide);
  }

  private _Arrange({ travel, look, lookSize, gap }: Arrangement): void {
    this._PlaceTravelJoystick(...travel);
    this._PlaceLookJoystick(...look);
    this.viewJoystick.SetPadSize(lookSize, this.gyroToggle !== null);
    this.elevationSlider.AlignBottomToTop(this.viewJoystick, gap);
  }

  private _GetWideArrangement(): Arrangement {
    const isIos = uiContext().IsIosPlatform();
    const travel: Insets = isIos ? [joystickMargin(), joystickMargin()] : [65, 26];
    const gap = sliderGap();
    if (!this.gyroToggle) return { travel, look: travel, lookSize: LOOK_PAD_SIZE, gap };
    return { travel, look: isIos ? [19, 9] : [50, 15], lookSize: LOOK_PAD_SIZE + GYRO_ROOM, gap };
  }

  private _GetCompactArrangement(travel: Insets): Arrangement {
    const [side, bottom] = travel;
    const extra = this.gyroToggle ? GYRO_ROOM : 0;
    const lookSize = this.viewJoystick.dimensions + extra;
    return { travel, look: [side, bottom - extra / 2], lookSize, gap: COMPACT_SLIDER_GAP };
  }
}
