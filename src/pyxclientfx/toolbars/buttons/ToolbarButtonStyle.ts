import type { PackedColor } from '../../core/colors';
import type { ButtonState } from '../../core/enums';
import type { IconView } from '../../images/IconView';
import type { TextView } from '../../text/TextView';
import type { View } from '../../views/View';
import type { AbstractToolbarButtonControl as ToolbarButton } from './AbstractToolbarButtonControl';

/**
 * The whole look of a toolbar button. The button creates its decorations, each with a shadow, and has the style
 * configure them once. It asks for colours and fonts whenever its state changes.
 */
export interface ToolbarButtonStyle {
  SetInitialStyle(button: ToolbarButton): void;
  /** Called when the label has outgrown the button. */
  SetButtonSize(button: ToolbarButton, label: TextView): void;
  ConfigureActiveStrip(button: ToolbarButton, strip: View, shadow: View): void;
  ShowActiveToolStrip(button: ToolbarButton): boolean;
  ConfigureExpandArrow(button: ToolbarButton, arrow: IconView, shadow: IconView): void;
  ConfigureIcon(button: ToolbarButton, icon: IconView, shadow: IconView): void;
  ConfigureLabel(button: ToolbarButton, label: TextView, shadow: TextView): void;
  SetLabelStyle(state: ButtonState, label: TextView, shadow: TextView): void;
  SetBackground(button: ToolbarButton, state: ButtonState): void;
  SetBorderColor(button: ToolbarButton, state: ButtonState): void;
  GetForegroundColor(state: ButtonState): PackedColor;
  GetForegroundShadowColor(state: ButtonState): PackedColor;
}
