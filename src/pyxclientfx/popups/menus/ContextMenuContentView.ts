/*
 * Turns a vertical button picker into the body of a context menu. The constructor reads the menu
 * colors from the current scheme once and hands them to the picker, and the style override later
 * recolors the label and icon of rows that are disabled.
 */
import type { Button } from '../../controls/buttons/Button';
import type { ButtonPickerColors } from '../../controls/pickers/HorizontalButtonPickerView';
import { VerticalButtonPickerView } from '../../controls/pickers/VerticalButtonPickerView';
import { ButtonState } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';

/** The rows of a context menu: buttons of different heights, none of which is chosen to begin with. */
export class ContextMenuContentView extends VerticalButtonPickerView {
  private m_contextMenuConfiguration: ButtonPickerColors;

  constructor() {
    super();
    const scheme = ColorScheme.Current;
    this.m_contextMenuConfiguration = {
      inactiveBackgroundColor: scheme.ContextMenuBackground,
      inactiveForegroundColor: scheme.ContextMenuForeground,
      inactiveMouseOverBackgroundColor: scheme.ContextMenuMouseOverBackground,
      inactiveMouseOverForegroundColor: scheme.ContextMenuMouseOverForeground,
      borderColor: scheme.ContextMenuBorder,
    };
    this.ConfigureColors(this.m_contextMenuConfiguration);
    // The surrounding ContextMenu draws the border and insets this view by its width.
    this.SetBorderWidth(0);
    this.IgnoreFirstChoiceAsActiveChoice();
  }

  override KeepSymmetric(): boolean {
    return false;
  }

  /**
   * The inherited style goes first, so that the disabled color is the last one set. Separators are
   * disabled rows too.
   */
  override ApplyButtonStyle(button: Button, state: ButtonState): void {
    super.ApplyButtonStyle(button, state);
    if (state !== ButtonState.Disabled) return;
    const { DisabledForegroundColor } = ColorScheme.Current;
    button.GetLabelView()?.SetTextColor(DisabledForegroundColor);
    button.GetIconView()?.SetIconColor(DisabledForegroundColor);
  }
}
