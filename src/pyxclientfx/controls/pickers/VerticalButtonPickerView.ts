import { Corners, HorizontalAlignment } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { Button } from '../buttons/Button';
import { HorizontalButtonPickerView } from './HorizontalButtonPickerView';

const DEFAULT_BUTTON_HEIGHT = 32;

/** A column of buttons, one for each choice, of which one is marked as chosen. */
export class VerticalButtonPickerView extends HorizontalButtonPickerView {
  override _InitFields(): void {
    super._InitFields();
    this.m_textHorizontalAlignment = HorizontalAlignment.Left;
  }

  /** A title that stands alone keeps clear of the border. */
  override _StyleNewLabel(button: Button): void {
    super._StyleNewLabel(button);
    if (!button.GetIconView()) button.GetLabelView()?.AlignLeftToLeft(button, LayoutScheme.Current.SmallMargin);
  }

  override _GetOuterCorners(isFirst: boolean, isLast: boolean): Corners {
    return (isFirst ? Corners.Top : Corners.None) | (isLast ? Corners.Bottom : Corners.None);
  }

  override LayoutChanged(_left: number, _top: number, width: number, height: number): void {
    if (!this._TakeSize(width, height)) return;
    const buttons = this._GetButtons();
    const border = this.GetBorderWidth();
    const buttonHeight = Math.floor((height + (buttons.length + 1) * border) / buttons.length);
    buttons.forEach((button, index) => {
      button.AlignLeftToLeft(this);
      button.AlignRightToRight(this);
      if (index === 0) button.AlignTopToTop(this);
      else button.AlignTopToBottom(buttons[index - 1], -border);
      if (index === buttons.length - 1) {
        button.AlignBottomToBottom(this);
      } else {
        button._UnsetBottomDependency();
        if (this.KeepSymmetric() || !button.m_height) button.SetHeight(buttonHeight);
      }
      this._MarkIfSelected(button, index);
    });
  }

  /** The sum of the heights that the buttons were given; one that was given none counts as 32 high. */
  GetButtonHeights(): number {
    return this._GetButtons().reduce((sum, button) => sum + (button.m_height || DEFAULT_BUTTON_HEIGHT), 0);
  }
}
