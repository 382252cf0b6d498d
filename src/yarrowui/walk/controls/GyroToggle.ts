/*
 * Swaps the look joystick between two appearances while it turns the viewport's gyroscope
 * alignment on and off. A press on the icon button flips one flag, and the viewport call, the icon
 * and the visibility of the joystick's images and of the button's backing all follow from it.
 */
import { OrientationMode } from '../../../pyxclientfx/core/enums';
import type { ImageView } from '../../../pyxclientfx/images/ImageView';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { DeviceIsPhone } from '../../helpers/device';
import { IconButton } from './IconButton';
import { modelViewport } from './modelViewport';
import type { Joystick } from './steering';
import { createImage } from './views';

/** The button in a corner of the look joystick that hands the view direction to the device's sensors, and back. */
export class GyroToggle {
  /** Lies behind the button while the joystick's own images are hidden. */
  private readonly gyroToggleButtonBase: ImageView;
  readonly gyroToggleButton = new IconButton(() => this._Toggle(), 'gyro.png');
  private m_isOn = false;

  constructor(private readonly m_joystick: Joystick) {
    const [side, iconSide] = DeviceIsPhone() ? [44, 28] : [64, 32];
    m_joystick.baseLayer.SetPath(new ResourcePath('joystick_boundary_bottom_right_button.png'));
    this.gyroToggleButtonBase = createImage('joystick_knob.png', side, side);
    this.gyroToggleButton.SetDimensions(side, side);
    this.gyroToggleButton.SetIconSize(iconSide);
    // The backing is added before the button, so that it lies beneath it.
    for (const view of [this.gyroToggleButtonBase, this.gyroToggleButton]) {
      view.RightBottomCorner().Align(m_joystick.RightBottomCorner());
      m_joystick.AddView(view);
    }
    this.gyroToggleButtonBase.Hide();
  }

  private _Toggle(): void {
    this.m_isOn = !this.m_isOn;
    if (this.m_isOn) modelViewport()?.AlignWithGyroscope(true, OrientationMode.CompassHeading, true);
    else modelViewport()?.CancelAlignWithGyroscope();
    this.gyroToggleButton.SetIconName(this.m_isOn ? 'joystick_icon.png' : 'gyro.png');
    // Only the joystick's images go, not the joystick itself: the button is its child and must
    // stay visible to lead back.
    for (const part of [this.m_joystick.baseLayer, this.m_joystick.knob]) setShown(part, !this.m_isOn);
    setShown(this.gyroToggleButtonBase, this.m_isOn);
  }
}
