import { Button } from '../controls/buttons/Button';
import { Corners, HorizontalAlignment, VerticalAlignment } from '../core/enums';
import { shared } from '../core/shared';
import { Utils } from '../core/Utils';
import { PlatformResourcePath } from '../images/PlatformResourcePath';
import { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';

const CLOSE_BUTTON_SIZE = 12;

/** Lays a container along the top of a dialog and colours it as its title bar. */
export function placeTitleBar(titleBar: ContainerView, dialog: ContainerView, height: number): void {
  titleBar.LeftTopCorner().Align(dialog.LeftTopCorner());
  titleBar.RightEdge().Align(dialog.RightEdge());
  titleBar.SetHeight(height + shared.s_context!.GetApplicationStatusBarHeightIos());
  titleBar.SetBackgroundColor(ColorScheme.Current.AppBarBackground);
  titleBar.SetCornerRadius(LayoutScheme.Current.CornerRadius, Corners.Top);
}

export function addTitle(titleBar: ContainerView, title: string | null | undefined, height: number, textSize: number) {
  const label = new TextView();
  label.DisableTextSelection();
  label.SetTextAlignment(HorizontalAlignment.Center);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  if (title) label.SetText(title);
  label.SetTextSize(textSize);
  label.SetHeight(height);
  label.SetTextColor(ColorScheme.Current.AppBarForeground);
  label.LeftTopCorner().Align(titleBar.LeftTopCorner());
  label.RightBottomCorner().Align(titleBar.RightBottomCorner());
  titleBar.AddView(label);
  return label;
}

/** Puts a button inside the right end of the title. */
export function addTopRightButton(titleBar: ContainerView, label: TextView, button: View): void {
  button.RightEdgeMidpoint().Align(label.RightEdgeMidpoint(), LayoutScheme.Current.SmallMargin);
  titleBar.AddView(button);
}

export function createCloseButton(close: () => void): Button {
  const button = new Button();
  button.OnPressed(close);
  button.SetDimensions(CLOSE_BUTTON_SIZE, CLOSE_BUTTON_SIZE);
  button.SetIcon(new PlatformResourcePath('cancel.png'), ColorScheme.Current.AppBarForeground, CLOSE_BUTTON_SIZE);
  Utils.QueryString('pyxClientControls_msg', 'TOOLTIP_Close').Then((tooltip) => {
    if (tooltip && !button.__destroyed) button.SetTooltip(tooltip);
  });
  return button;
}
