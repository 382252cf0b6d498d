/*
 * Draws a check box as a button whose icon follows the flag given to `ShowChecked`. A press flips
 * nothing in here: the table changes its own state first and then calls `ShowChecked`, which keeps
 * the flag for `_Describe` and swaps the picture.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ResourcePath } from '../../pyxclientfx/images/paths/ResourcePath';
import type { ViewDescription } from '../../pyxclientfx/views/ViewDescription';

const SIZE = 48;
const ICON_SIZE = 24;

/** A button that only shows a check state; the table keeps the state. */
export class CheckBoxButton extends Button {
  private m_isChecked = false;

  constructor(private readonly m_color: PackedColor) {
    super();
    this.SetDimensions(SIZE, SIZE);
    this.ShowChecked(false);
  }

  ShowChecked(isChecked: boolean): void {
    this.m_isChecked = isChecked;
    this.SetIcon(new ResourcePath(isChecked ? 'checkbox_on_32.png' : 'checkbox_off_32.png'), this.m_color, ICON_SIZE);
  }

  override _Describe(): ViewDescription {
    return { ...super._Describe(), role: 'checkbox', isChecked: this.m_isChecked };
  }
}
