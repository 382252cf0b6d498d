/*
 * Lays out a square button that shows only an icon. The size is fixed by the layout scheme, so
 * unlike a labelled row it never depends on the label, which is hidden and not listened to. Strip,
 * arrow and icon are aligned to the button's edges, corner or centre and follow it. Subclasses
 * reuse this layout and swap the table of looks.
 */
import type { Button } from '../../controls/buttons/Button';
import type { ButtonState } from '../../core/enums';
import type { IconView } from '../../images/IconView';
import type { TextView } from '../../text/TextView';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { PlatformColors } from '../../theming/PlatformColors';
import type { View } from '../../views/View';
import { configureIconPair, configureStripPair } from './decorations';
import { TOOL_LOOKS } from './looks';
import { ToolbarButtonColors } from './ToolbarButtonColors';
import type { ToolbarButtonStyle } from './ToolbarButtonStyle';

/** A square icon button on the strip, with a bar along its top while it is active. */
export class ToolbarButtonWithoutLabelStyle extends ToolbarButtonColors implements ToolbarButtonStyle {
  /**
   * The inherited methods read this table at each call and not during construction, so a subclass
   * can replace it by redeclaring the field.
   */
  protected readonly m_looks = TOOL_LOOKS;

  SetInitialStyle(button: Button): void {
    // The initial size is also the final one, so the label is left out here.
    this.SetButtonSize(button);
  }

  SetButtonSize(button: Button, _label?: TextView): void {
    const { ButtonSize } = LayoutScheme.Current.Toolbar;
    button.SetDimensions(ButtonSize, ButtonSize);
  }

  ConfigureActiveStrip(button: Button, strip: View, shadow: View): void {
    const { ActiveStripThickness, ActiveStripMargin: margin } = LayoutScheme.Current.Toolbar;
    strip.SetHeight(ActiveStripThickness);
    strip.LeftTopCorner().Align(button.LeftTopCorner(), margin, false, margin, false);
    // Aligned on the left and right, the strip spans the button less a margin at each end: 40 wide
    // with margins of 2 gives 36.
    strip.AlignRightToRight(button, margin);
    configureStripPair(strip, shadow);
  }

  ConfigureExpandArrow(button: Button, arrow: IconView, shadow: IconView): void {
    const { ExpandArrowSize: size, ExpandArrowMargin: margin } = LayoutScheme.Current.Toolbar;
    configureIconPair(arrow, shadow, size, size, 'taskmanager/dropdownarrow_light_8.png');
    arrow.RightBottomCorner().Align(button.RightBottomCorner(), margin, false, margin, false);
  }

  ConfigureIcon(button: Button, icon: IconView, shadow: IconView): void {
    const { IconSize } = LayoutScheme.Current.Toolbar;
    configureIconPair(icon, shadow, IconSize, IconSize);
    icon.Midpoint().Align(button.Midpoint());
  }

  ConfigureLabel(_button: Button, label: TextView, shadow: TextView): void {
    // The button still creates both text views and may set their text. Hiding them keeps the text
    // off the square, and also leaves the button's description without a name.
    label.Hide();
    shadow.Hide();
  }

  SetLabelStyle(_state: ButtonState, _label: TextView, _shadow: TextView): void {}

  /** The border's width depends on the button's place in the strip, so the layout controller sets it. */
  SetBorderColor(button: Button, _state: ButtonState): void {
    button.SetBorderColor(PlatformColors.Background._5);
  }
}
