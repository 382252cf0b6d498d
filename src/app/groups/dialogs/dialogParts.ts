/*
 * Builds the pieces that the group dialogs share: the row with a name field, the row of tool
 * buttons, the stack of two rows, and the wiring of text changes. The rows get an explicit height
 * when they are built, because the stack adds up those heights and the dialogs size themselves by
 * the result. Widths are left to the view that holds the rows.
 */
import type { ActionButton } from '../../../pyxclientfx/controls/buttons/ActionButton';
import { FontWeight, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import type { DialogContainerView } from '../../../pyxclientfx/popups/DialogContainerView';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { TextInputView } from '../../../pyxclientfx/text/TextInputView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { bodySize, createActionButton, createLabel, rowHeight } from '../components/parts';
import { groupStrings } from '../strings';

export function showModal(dialog: DialogContainerView): void {
  dialog.ShowCentered(null, null, true);
}

interface NameRowLayout {
  height: number;
  /** Above the label. */
  top: number;
  /** Between the label and the field. */
  gap: number;
  /** After the field. */
  right: number;
}

/** Creates a row with a label and a text field beside it. */
export function createNameRow(labelText: string, layout: NameRowLayout): { row: ContainerView; field: TextInputView } {
  const row = new ContainerView();
  row.SetHeight(layout.height);
  const label = createLabel(labelText);
  label.AlignLeftToLeft(row, LayoutScheme.Current.SmallMargin);
  label.AlignTopToTop(row, layout.top);
  const field = new TextInputView();
  noteTypedText(field);
  // Uses the body size, while the field's own height is that of a list row.
  field.SetTextSize(bodySize());
  field.SetTextWeight(FontWeight.Bold);
  field.SetTextVerticalAlignment(VerticalAlignment.Middle);
  field.SetBorderWidth(1);
  field.SetBorderColor(ColorScheme.Current.WidgetForeground);
  field.SetHeight(rowHeight());
  // The left edge is tied to the label and the right edge to the row, so the field fills whatever
  // width the label leaves. A longer label makes the field shorter.
  field.LeftEdgeMidpoint().Align(label.RightEdgeMidpoint(), layout.gap);
  field.AlignRightToRight(row, layout.right);
  // The visible label is a separate view, so the field is given the same text as its own name.
  setAccessibleName(field, labelText);
  row.AddView(label);
  row.AddView(field);
  return { row, field };
}

export function onTextChange(field: TextInputView, handle: () => void): void {
  field.OnChange = () => {
    handle();
    return true;
  };
}

export function createToolsRow(buttons: readonly ActionButton[]): ContainerView {
  const { AppBarIconSize, SmallMargin, VerySmallMargin } = LayoutScheme.Current;
  const row = new ContainerView();
  // The margin is counted once because it lies only above the buttons: with icons of 32 and a
  // margin of 4, the row is 36 high and the buttons reach its bottom.
  row.SetHeight(AppBarIconSize + VerySmallMargin);
  buttons.forEach((button, index) => {
    button.SetHeight(AppBarIconSize);
    button.AlignTopToTop(row, VerySmallMargin);
    if (index === 0) button.AlignLeftToLeft(row, SmallMargin);
    else button.AlignLeftToRight(buttons[index - 1], 2 * SmallMargin);
    row.AddView(button);
  });
  return row;
}

/** Stacks two rows in a view of their total height. */
export function stackRows(upper: ContainerView, lower: ContainerView): ContainerView {
  const view = new ContainerView();
  // The heights are read once, here. Both rows need theirs beforehand, and a later change to one
  // does not resize the stack.
  view.SetHeight(upper.GetHeight() + lower.GetHeight());
  upper.AlignTopToTop(view);
  lower.AlignTopToBottom(upper);
  view.AddView(upper);
  view.AddView(lower);
  return view;
}

export function createToolButton(
  onPressed: () => void,
  icon: string,
  tooltip: keyof typeof groupStrings.Texts,
): ActionButton {
  // The tooltip is given as a key and looked up when the button is created, so it has the texts in
  // force at that moment.
  return createActionButton(onPressed, `userdefinedgroups/${icon}`, groupStrings.Texts[tooltip]);
}
