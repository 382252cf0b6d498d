import type { PackedColor } from '../../core/colors';
import { HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import type { TextInputView } from '../../text/TextInputView';
import type { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { View } from '../../views/View';

/** Gives a text the editors' colour and size, and centres it vertically. */
export function styleEditorText(text: TextView): void {
  text.SetTextColor(ColorScheme.Current.PropertyEditorForegroundColor);
  text.SetTextSize(LayoutScheme.Current.PropertyEditorTextSize);
  text.SetTextVerticalAlignment(VerticalAlignment.Middle);
}

/** Gives a control the editors' background, border and corners. */
export function styleEditorBox(box: View): void {
  box.SetBackgroundColor(ColorScheme.Current.PropertyEditorBackgroundColor);
  box.SetBorderColor(ColorScheme.Current.PropertyEditorBorderColor);
  box.SetBorderWidth(LayoutScheme.Current.PropertyEditorBorderWidth);
  box.SetCornerRadius(LayoutScheme.Current.PropertyEditorCornerRadius);
}

/** Puts a control at the left or right of its editor, or else in the middle. */
export function alignControl(control: View, editor: View, alignment: HorizontalAlignment): void {
  if (alignment === HorizontalAlignment.Left) control.LeftEdgeMidpoint().Align(editor.LeftEdgeMidpoint());
  else if (alignment === HorizontalAlignment.Right) control.RightEdgeMidpoint().Align(editor.RightEdgeMidpoint());
  else control.Midpoint().Align(editor.Midpoint());
}

/** Colours a field's border while it has the focus or lies under the pointer. It takes over the field's focus hooks. */
export function highlightField(
  field: TextInputView,
  hoverColor: PackedColor,
  onFocusChanged: (hasFocus: boolean) => void,
): void {
  const { PageButtonActiveBackground: focusColor, PropertyEditorBorderColor: normalColor } = ColorScheme.Current;
  let isFocused = false;
  const showFocus = (hasFocus: boolean) => {
    isFocused = hasFocus;
    field.SetBorderColor(hasFocus ? focusColor : normalColor);
    onFocusChanged(hasFocus);
    return true;
  };
  const showHover = (color: PackedColor) => {
    if (!isFocused) field.SetBorderColor(color);
    return true;
  };
  field.OnFocus = () => showFocus(true);
  field.OnBlur = () => showFocus(false);
  field.OnPointerEnter = () => showHover(hoverColor);
  field.OnPointerLeave = () => showHover(normalColor);
}
