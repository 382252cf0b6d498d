/*
 * Builds a fixed-size view from a balloon image with an icon laid over it, and keeps it hidden
 * until it is needed. The constructor does the layout once. After that, ShowAbove anchors the view
 * to a button and copies that button's icon path, and Withdraw undoes the anchoring and hides the
 * view, so one instance can serve one button after another.
 */
import { IconView } from '../../images/IconView';
import { ImageView } from '../../images/ImageView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import { AbstractToolbarButtonControl } from '../buttons/AbstractToolbarButtonControl';

/** A balloon above the pressed button of a history tray, which shows the icon that the finger covers. */
export class TrayCallout extends ContainerView {
  private readonly m_calloutIcon = new IconView();

  constructor() {
    super();
    const sizes = LayoutScheme.Current.Toolbar;
    const { HistoryTrayTouchCalloutWidth: width, HistoryTrayTouchCalloutHeight: height, IconSize } = sizes;
    this.SetDimensions(width, height);
    this.SetDisablePointerEvents();
    this.Hide();

    const balloon = new ImageView();
    balloon.SetDimensions(width, height);
    balloon.SetPath(new PlatformResourcePath('toolbar/callout_52x64.png'));
    balloon.LeftTopCorner().Align(this.LeftTopCorner());
    balloon.SetDisablePointerEvents();
    this.AddView(balloon);

    const icon = this.m_calloutIcon;
    icon.SetDimensions(IconSize, IconSize);
    icon.SetIconColor(PlatformColors.Text.Light._88);
    // The offset equals the gap left on either side of the centred icon, so the top margin matches
    // the side margins: a width of 52 with an icon of 32 would give 10.
    icon.TopEdgeMidpoint().Align(balloon.TopEdgeMidpoint(), 0, false, (width - IconSize) / 2, false);
    this.AddView(icon);
  }

  ShowAbove(button: View): void {
    this.BottomEdgeMidpoint().Align(button.TopEdgeMidpoint());
    const path = button instanceof AbstractToolbarButtonControl ? button.GetIconView().GetPathObject() : null;
    if (path) {
      this.m_calloutIcon.SetPath(path);
      this.m_calloutIcon.Show();
    } else {
      // The icon view is reused between calls, so without this a button that has no icon path
      // would show the icon of the previous one.
      this.m_calloutIcon.Hide();
    }
    this.Show();
  }

  Withdraw(): void {
    // Drops the alignment made in ShowAbove, so that the hidden callout no longer depends on the
    // position of that button.
    this._UnsetBottomDependency();
    this.Hide();
  }
}
