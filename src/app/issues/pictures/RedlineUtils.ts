/*
 * Maps a button's interaction state to theme colours and paints them on its background, icon and
 * border. The colour scheme is read on each call, so a changed theme shows the next time a button
 * is styled.
 */
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { ButtonState } from '../../../pyxclientfx/core/enums';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';

export const RedlineUtils = {
  /** Colours a large button. States that it doesn't know keep their colours. */
  ApplyButtonStyle(button: Button, state: ButtonState): undefined {
    const colors = ColorScheme.Current;
    if (state === ButtonState.Pressed || state === ButtonState.Active) {
      paint(button, colors.WidgetTabActiveIconColor, colors.ForegroundColorInverted);
    } else if (state === ButtonState.MouseOver) {
      paint(button, colors.WidgetTabHoverIconColor, colors.ForegroundColorInverted);
    } else if (state === ButtonState.Normal) {
      paint(button, colors.WidgetBackground, colors.ForegroundColor, colors.WidgetBorder);
    }
  },
};

/**
 * Without a fourth argument the border takes the background colour, as for pressed, active and
 * hovered buttons.
 */
function paint(button: Button, background: PackedColor, icon: PackedColor, border = background): void {
  button.SetBackgroundColor(background);
  button.GetIconView()?.SetIconColor(icon);
  button.SetBorderColor(border);
}
