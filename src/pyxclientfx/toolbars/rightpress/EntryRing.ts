/*
 * Draws a ring from two tinted copies of one image, a dark one set slightly lower as a shadow and
 * a light one over it. The ring starts hidden and ignores the pointer, so it does not disturb the
 * press it marks.
 */
import { DeviceIdiom } from '../../core/enums';
import { shared } from '../../core/shared';
import { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';

const SHADOW_OFFSET = 1;

/** The circle that marks a recognised long press. It is centred on the last button of a toolbar. */
export class EntryRing extends ContainerView {
  constructor(toolbar: View) {
    super();
    const radius = LayoutScheme.Current.HubContextMenuEntryIconRadius;
    // Puts the centre half a button from the top and right edges: with a button of 40 and a radius
    // of 14 the inset is 6, and 6 + 14 = 20.
    const inset = LayoutScheme.Current.Toolbar.ButtonSize / 2 - radius;
    this.SetDimensions(2 * radius, 2 * radius + SHADOW_OFFSET);
    this.RightTopCorner().Align(toolbar.RightTopCorner(), inset, false, inset, false);
    this.SetDisablePointerEvents();
    this.Hide();
    // The shadow is added first so that the light circle lies on top.
    this._AddCircle(radius, PlatformColors.Text.Dark._88, SHADOW_OFFSET);
    this._AddCircle(radius, PlatformColors.Text.Light._88, 0);
  }

  private _AddCircle(radius: number, color: number, top: number): void {
    const isTablet = shared.s_context?.GetDeviceIdiom() === DeviceIdiom.Tablet;
    const circle = new IconView();
    circle.SetPath(new PlatformResourcePath(`rightpresstoolbar/hubentryring_${isTablet ? 'touch' : 'cursor'}.png`));
    circle.SetIconColor(color);
    circle.SetDimensions(2 * radius, 2 * radius);
    circle.LeftTopCorner().Align(this.LeftTopCorner(), 0, false, top, false);
    this.AddView(circle);
  }
}
