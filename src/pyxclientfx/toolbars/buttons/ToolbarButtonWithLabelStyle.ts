/*
 * Lays out a button as a row whose width follows its label. The row starts at a minimum size; the
 * label then reports its measured width to the button, which calls `SetButtonSize` here if the row
 * is too narrow. The label's position and the row's width both build on `rowLabelInset`, so they
 * stay in step when the icon size or margins change. Colours come from the inherited lookup in
 * `m_looks`, while the font and the focus border are chosen here.
 */
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { ButtonState } from '../../core/enums';
import type { IconView } from '../../images/IconView';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import { PlatformTextStyles } from '../../theming/platformStyles';
import type { View } from '../../views/View';
import type { AbstractToolbarButtonControl as ToolbarButton } from './AbstractToolbarButtonControl';
import { configureIconPair, configureStripPair, configureTextPair, rowLabelInset, rowWidthFor } from './decorations';
import { PANEL_ROW_LOOKS } from './looks';
import { ToolbarButtonColors } from './ToolbarButtonColors';
import type { ToolbarButtonStyle } from './ToolbarButtonStyle';

const FOCUS_BORDER_WIDTH = 2;

/** A row of a group panel: an icon, a label and, for a group, a chevron. */
export class ToolbarButtonWithLabelStyle extends ToolbarButtonColors implements ToolbarButtonStyle {
  protected readonly m_looks = PANEL_ROW_LOOKS;

  SetInitialStyle(button: ToolbarButton): void {
    const sizes = LayoutScheme.Current.Toolbar;
    button.SetCornerRadius(sizes.CornerRadius);
    button.SetDimensions(sizes.GroupPanelButtonMinWidth, sizes.GroupPanelButtonHeight);
  }

  SetButtonSize(button: ToolbarButton, label: TextView): void {
    // Only the width follows the label. The height stays that of the layout scheme, the same one
    // that the label's text views are given.
    button.SetDimensions(rowWidthFor(label.GetWidth()), LayoutScheme.Current.Toolbar.GroupPanelButtonHeight);
  }

  ConfigureActiveStrip(button: ToolbarButton, strip: View, shadow: View): void {
    const sizes = LayoutScheme.Current.Toolbar;
    strip.SetWidth(sizes.ActiveStripThickness);
    strip.AlignLeftToLeft(button, sizes.GroupPanelActiveStripLeftMargin);
    strip.AlignTopToTop(button, sizes.ActiveStripMargin);
    // Pinned at top and bottom, the strip takes its height from the button, so only its thickness
    // is set as a width.
    strip.AlignBottomToBottom(button, sizes.ActiveStripMargin);
    configureStripPair(strip, shadow);
  }

  /** The button moves the chevron behind the label once the label's width is known. */
  ConfigureExpandArrow(button: ToolbarButton, arrow: IconView, shadow: IconView): void {
    const { GroupPanelExpandChevronWidth: width, GroupPanelExpandChevronHeight: height } = LayoutScheme.Current.Toolbar;
    const image = isDesktopDevice() ? 'toolbar/chevron_6x12.png' : 'toolbar/chevron_8x14.png';
    configureIconPair(arrow, shadow, width, height, image);
    arrow.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint());
  }

  ConfigureIcon(button: ToolbarButton, icon: IconView, shadow: IconView): void {
    const { IconSize, GroupPanelButtonIconMargin } = LayoutScheme.Current.Toolbar;
    configureIconPair(icon, shadow, IconSize, IconSize);
    icon.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint(), GroupPanelButtonIconMargin);
  }

  ConfigureLabel(button: ToolbarButton, label: TextView, shadow: TextView): void {
    configureTextPair(label, shadow, LayoutScheme.Current.Toolbar.GroupPanelButtonHeight);
    // The label starts after the icon and two margins: with a margin of 8 and an icon of 24, at 2
    // * 8 + 24 = 40.
    label.LeftEdgeMidpoint().Align(button.LeftEdgeMidpoint(), rowLabelInset());
    // The handler is attached before the callback is requested, so that no report is missed.
    // Without it the button would never learn the label's width and would stay at its minimum.
    label.OnLayoutChanged = (...frame) => button.OnLabelLayoutChanged(...frame);
    label.RequestLayoutChangedCallback();
  }

  SetLabelStyle(state: ButtonState, label: TextView, shadow: TextView): void {
    const { Body, Body1 } = PlatformTextStyles.Current;
    // The shadow gets the same style as the label, or its letters would no longer line up with
    // those above it.
    for (const view of [label, shadow]) view.SetStyle(state === ButtonState.Active ? Body1 : Body);
  }

  SetBorderColor(button: ToolbarButton, state: ButtonState): void {
    const isFocused = state === ButtonState.Focused;
    // Both values are written for each state, so leaving focus removes the border again.
    button.SetBorderWidth(isFocused ? FOCUS_BORDER_WIDTH : 0);
    button.SetBorderColor(isFocused ? PlatformColors.Primary.Tint : ColorScheme.Transparent);
  }
}
