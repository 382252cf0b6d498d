import { CheckBoxControl } from '../../controls/CheckBoxControl';
import { CheckBoxState } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { ContainerView } from '../../views/ContainerView';

export const CHECK_BOX_INSET = 2;
const ROW_PITCH = 20;

/** Creates a check box as the dialogs of a table show it. */
export function createCheckBox(): CheckBoxControl {
  const { PropertyEditorForegroundColor: color, DisabledForegroundColor } = ColorScheme.Current;
  const { TreeNodeHeight, TreeLabelTextSize, TreeCheckBoxIconViewDimension } = LayoutScheme.Current;
  return new CheckBoxControl(
    { IconForegroundColor: color, LabelForegroundColor: color, DisabledForegroundColor },
    { Height: TreeNodeHeight, LabelTextSize: TreeLabelTextSize, IconViewDimension: TreeCheckBoxIconViewDimension },
  );
}

/** Adds a check box as the given row of a list. The rows lie further apart where the boxes would overlap. */
export function addCheckBoxRow(list: ContainerView, box: CheckBoxControl, row: number): void {
  const pitch = Math.max(ROW_PITCH, LayoutScheme.Current.TreeCheckBoxIconViewDimension + 2 * CHECK_BOX_INSET);
  box.AlignLeftToLeft(list, CHECK_BOX_INSET);
  box.AlignTopToTop(list, CHECK_BOX_INSET + pitch * row);
  box.m_labelTextView.SetHeight(pitch);
  // A longer text ends in an ellipsis.
  box.m_labelTextView.UnsetGetWidthFromPlatformTarget();
  box.m_labelTextView.AlignRightToRight(list, CHECK_BOX_INSET);
  box.TakePressesOf(box.m_labelTextView);
  list.AddView(box);
}

export function setChecked(box: CheckBoxControl, isChecked: boolean): void {
  box.SetCheckedState(isChecked ? CheckBoxState.On : CheckBoxState.Off);
}

export function isChecked(box: CheckBoxControl): boolean {
  return box.GetCheckedState() === CheckBoxState.On;
}
