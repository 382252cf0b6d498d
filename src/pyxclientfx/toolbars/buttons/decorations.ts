import { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { shared } from '../../core/shared';
import type { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';

/** Lays a shadow beneath its view, slightly displaced. */
function alignShadow(shadow: View, view: View): void {
  const { IconShadowHorizontalOffset: x, IconShadowVerticalOffset: y } = LayoutScheme.Current.Toolbar;
  shadow.LeftTopCorner().Align(view.LeftTopCorner(), x, false, y, false);
}

/** Gives an icon and its shadow the same size and, when one is named, the same framework image. */
export function configureIconPair(
  icon: IconView,
  shadow: IconView,
  width: number,
  height: number,
  image?: string,
): void {
  for (const view of [icon, shadow]) {
    view.SetDimensions(width, height);
    if (image) view.SetPath(new PlatformResourcePath(image));
  }
  alignShadow(shadow, icon);
}

/** Rounds the strip that marks an active button, and makes its shadow follow it on all sides. */
export function configureStripPair(strip: View, shadow: View): void {
  const sizes = LayoutScheme.Current.Toolbar;
  for (const view of [strip, shadow]) {
    view.SetCornerRadius(sizes.ActiveStripThickness / 2);
    view.SetDisablePointerEvents();
  }
  alignShadow(shadow, strip);
  shadow.AlignRightToRight(strip, -sizes.IconShadowHorizontalOffset);
  shadow.AlignBottomToBottom(strip, -sizes.IconShadowVerticalOffset);
}

/** Makes a text and its shadow single lines of a given height, as wide as their text. */
export function configureTextPair(text: TextView, shadow: TextView, height: number): void {
  for (const view of [text, shadow]) {
    view.SetDimensions(0, height);
    view.GetWidthFromPlatformTarget();
    view.SetTextAlignment(HorizontalAlignment.Center);
    view.SetTextVerticalAlignment(VerticalAlignment.Middle);
    // Cancels out the Windows text control's own padding.
    if (shared.s_context?.IsWpfPlatform()) view.SetTextPadding(-2, -4, -6, -8);
    view.SetIsMultiline(false);
    view.SetDisablePointerEvents();
  }
  alignShadow(shadow, text);
}

/** Where the label of a panel row starts: after the icon and the margins on both its sides. */
export function rowLabelInset(): number {
  const { GroupPanelButtonIconMargin, IconSize } = LayoutScheme.Current.Toolbar;
  return 2 * GroupPanelButtonIconMargin + IconSize;
}

/** The width that a panel row needs for a label. */
export function rowWidthFor(labelWidth: number): number {
  return rowLabelInset() + labelWidth + LayoutScheme.Current.Toolbar.GroupPanelButtonLabelRightMargin;
}
