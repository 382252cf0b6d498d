/*
 * Gives the icon button a slightly wider frame and its own look while pressed. Presses are
 * reported without a button type or further members.
 */
import type { PackedColor } from '../../core/colors';
import { ButtonState } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { type QxButtonArguments, QxIconButton } from './QxIconButton';

/** Switches a boolean property on and off. */
export class QxToggleButton extends QxIconButton {
  constructor(...args: QxButtonArguments) {
    super(...args);
    const [, , , iconSize] = args;
    // Replaces the width of just `iconSize` that the base constructor set.
    this.SetWidth(iconSize + LayoutScheme.Current.VerySmallMargin);
    this._StartStyling();
  }

  protected override _ReportPress(): void {
    this._Report();
  }

  protected override _GetColor(state: ButtonState): PackedColor | null {
    // Shows the active colour during a press, whichever value the press leads to.
    return state === ButtonState.Pressed ? this.m_colors.active : super._GetColor(state);
  }
}
