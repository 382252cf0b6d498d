import { type Corners, HorizontalAlignment } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { Button } from '../buttons/Button';
import { getColumnCorners, layOutColumn } from './buttonColumn';
import { HorizontalButtonPickerView } from './HorizontalButtonPickerView';

const DEFAULT_BUTTON_HEIGHT = 32;

/** A column of buttons, one for each choice, of which one is marked as chosen. */
export class VerticalButtonPickerView extends HorizontalButtonPickerView {
  override _InitFields(): void {
    super._InitFields();
    this.m_textHorizontalAlignment = HorizontalAlignment.Left;
  }

  /** A title without an icon is inset from the border. */
  override _StyleNewLabel(button: Button): void {
    super._StyleNewLabel(button);
    if (!button.GetIconView()) button.GetLabelView()?.AlignLeftToLeft(button, LayoutScheme.Current.SmallMargin);
  }

  override _GetOuterCorners(isFirst: boolean, isLast: boolean): Corners {
    return getColumnCorners(isFirst, isLast);
  }

  override LayoutChanged(_left: number, _top: number, width: number, height: number): void {
    layOutColumn(this, width, height, this.KeepSymmetric());
  }

  /** Returns the sum of the buttons' explicit heights; a button without one counts as 32. */
  GetButtonHeights(): number {
    return this._GetButtons().reduce((sum, button) => sum + (button.m_height || DEFAULT_BUTTON_HEIGHT), 0);
  }
}
