import type { Button } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { type ButtonState, LinearGradientOrientation } from '../../core/enums';
import { LinearGradient } from '../../theming/LinearGradient';
import type { Looks } from './looks';

/** The part of a button style that reads its colours from a table of looks. */
export abstract class ToolbarButtonColors {
  protected abstract readonly m_looks: Looks;

  /** The strip follows the active flag, so it stays while the button is hovered or disabled. */
  ShowActiveToolStrip(button: Button): boolean {
    return button.IsActive();
  }

  SetBackground(button: Button, state: ButtonState): void {
    const { background } = this.m_looks[state];
    if (typeof background === 'number') button.SetBackgroundColor(background);
    else button.SetBackgroundGradient(new LinearGradient(LinearGradientOrientation.Top_Bottom, background));
  }

  GetForegroundColor(state: ButtonState): PackedColor {
    return this.m_looks[state].foreground;
  }

  GetForegroundShadowColor(state: ButtonState): PackedColor {
    return this.m_looks[state].shadow;
  }
}
