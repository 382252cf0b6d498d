import { Corners } from '../../core/enums';
import type { HorizontalButtonPickerView } from './HorizontalButtonPickerView';

/** The corners that a button of a column shares with its picker. */
export function getColumnCorners(isFirst: boolean, isLast: boolean): Corners {
  return (isFirst ? Corners.Top : Corners.None) | (isLast ? Corners.Bottom : Corners.None);
}

/** Stacks a picker's buttons, unless its size is unchanged. The last button takes what is left of the height. */
export function layOutColumn(
  picker: HorizontalButtonPickerView,
  width: number,
  height: number,
  isSymmetric: boolean,
): void {
  if (!picker._StoreSize(width, height)) return;
  const buttons = picker._GetButtons();
  const border = picker._GetButtonBorderWidth();
  const buttonHeight = Math.floor((height + (buttons.length + 1) * border) / buttons.length);
  buttons.forEach((button, index) => {
    button.AlignLeftToLeft(picker);
    button.AlignRightToRight(picker);
    if (index === 0) button.AlignTopToTop(picker);
    else button.AlignTopToBottom(buttons[index - 1], -border);
    if (index === buttons.length - 1) {
      button.AlignBottomToBottom(picker);
    } else {
      button._UnsetBottomDependency();
      if (isSymmetric || !button.m_height) button.SetHeight(buttonHeight);
    }
    picker._MarkIfSelected(button, index);
  });
}
