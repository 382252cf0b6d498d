/*
 * Builds the title bar of a dialog in three steps that share one container and one label. The bar
 * is placed first, then `addTitle` adds and returns the label, and `addTitleButtons` hangs buttons
 * on that label and pads its text.
 */
import { Corners, HorizontalAlignment, VerticalAlignment } from '../core/enums';
import { uiContext } from '../core/shared';
import { TextView } from '../text/TextView';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { ContainerView } from '../views/ContainerView';
import { alignEdges } from '../views/helpers/edges';
import type { View } from '../views/View';

/** Lays a container along the top of a dialog and colours it as its title bar. */
export function placeTitleBar(titleBar: ContainerView, dialog: ContainerView, height: number): void {
  titleBar.LeftTopCorner().Align(dialog.LeftTopCorner());
  titleBar.RightEdge().Align(dialog.RightEdge());
  // The bar grows by the status bar's height, while the label in `addTitle` keeps the plain
  // height.
  titleBar.SetHeight(height + uiContext().GetApplicationStatusBarHeightIos());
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
  alignEdges(label, titleBar);
  titleBar.AddView(label);
  return label;
}

/** Puts the buttons inside the right end of the title, whose text stays in the middle and clear of them. */
export function addTitleButtons(
  titleBar: ContainerView,
  label: TextView,
  topRightButton: View,
  minimizeButton: View | null = null,
): void {
  const margin = LayoutScheme.Current.SmallMargin;
  // Sums the margins and the fixed button widths. With a margin of 8 and two buttons 30 wide, it
  // is 8 + 38 + 38 = 84.
  let room = margin;
  let neighbour: View | null = null;
  for (const button of [topRightButton, minimizeButton]) {
    if (!button) continue;
    button.RightEdgeMidpoint().Align(neighbour ? neighbour.LeftEdgeMidpoint() : label.RightEdgeMidpoint(), margin);
    titleBar.AddView(button);
    neighbour = button;
    // A button without a fixed width adds only its margin, so set the width before this call.
    room += margin + (button.IsWidthFixed() ? button.GetWidth() : 0);
  }
  // Equal padding on both sides keeps the text centred, though the buttons are only on the right.
  label.SetTextPadding(room, 0, room, 0);
}
