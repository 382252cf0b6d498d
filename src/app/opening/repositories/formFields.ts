/*
 * Builds the labels and inputs of form rows, and greys rows out or collapses them. Both input
 * classes pass through `styleInput`, so they share height, text size and colour. A text input then
 * gets its keyboard settings, and a password input is either a masked text input or, on the
 * Universal Windows Platform, a field class of its own. `HideView` and `ShowView` work as a pair
 * through `fullHeights`, whose weak keys let a discarded row be collected.
 */
import { FontWeight, TextFieldReturnKeyType, TextTransform, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { noteTypedText } from '../../../pyxclientfx/text/noteTypedText';
import { PasswordField } from '../../../pyxclientfx/text/PasswordField';
import { TextField } from '../../../pyxclientfx/text/TextField';
import { TextView } from '../../../pyxclientfx/text/TextView';
import type { View } from '../../../pyxclientfx/views/View';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { BLACK, smallMargin } from '../pageLayout';

export const INPUT_HEIGHT = 30;
/**
 * A factor, not a length. With a font size of 14 and a medium margin of 10, a label is 14 + 1.5 *
 * 10 = 29 high, and its text sits at the bottom.
 */
const LABEL_MARGINS = 1.5;
const PASSWORD_TOP_PADDING = 6;

/** The heights of collapsed rows. */
const fullHeights = new WeakMap<View, number>();

/** The empty upper part of a label separates its row from the one above. */
export function CreateLabelView(text: string): TextView {
  const { DefaultFontSize: size, MediumMargin } = LayoutScheme.current;
  const label = new TextView();
  label.Configure({
    height: size + LABEL_MARGINS * MediumMargin,
    text: { text, size, color: BLACK, weight: FontWeight.Bold, verticalAlignment: VerticalAlignment.Bottom },
  });
  return label;
}

export function CreateTextInputView(placeholderText = ''): TextField {
  const input = styleInput(new TextField(), placeholderText);
  noteTypedText(input);
  if (uiContext().IsUniversalWindowsPlatform()) input.SetTextPadding(smallMargin(), 0, 0, 0);
  input.SetReturnKeyType(TextFieldReturnKeyType.Next);
  input.SetTextTransform(TextTransform.NoAutoCapitalization);
  input.DisableSystemViewAutoCorrection();
  return input;
}

export function CreatePasswordInputView(placeholderText: string): TextField | PasswordField {
  // This branch skips `CreateTextInputView`, so the field gets no `noteTypedText` call and no
  // return key type. Callers must handle both classes.
  if (uiContext().IsUniversalWindowsPlatform()) {
    const field = styleInput(new PasswordField(), placeholderText);
    field.SetTextPadding(smallMargin(), PASSWORD_TOP_PADDING, 0, 0);
    return field;
  }
  const input = CreateTextInputView(placeholderText);
  input.SetSecureTextEntry(true);
  return input;
}

/** Greys a view out and makes it ignore input. */
export function DisableInputView(view: View): void {
  const grey = ColorScheme.current.InactiveContentBackgroundColor;
  view.SetBackgroundColor(grey);
  view.SetDisablePointerEvents();
  if (!(view instanceof TextField)) return;
  view.SetDisabledBackground(grey);
  view.SetEditable(false);
  view.DisableTextSelection();
}

/** Hides a row of a stack and closes the gap. */
export function HideView(view: View): void {
  // A second call finds height 0 and must not store it, or the real height, say 30, would be lost
  // to `ShowView`.
  if (view.GetHeight() !== 0) fullHeights.set(view, view.GetHeight());
  view.Hide();
  view.SetHeight(0);
}

export function ShowView(view: View): void {
  const height = fullHeights.get(view);
  view.Show();
  // A view that `HideView` has not collapsed has no entry and keeps its present height.
  if (height) view.SetHeight(height);
}

function styleInput<Input extends TextField | PasswordField>(input: Input, placeholderText: string): Input {
  input.SetHeight(INPUT_HEIGHT);
  input.SetTextSize(LayoutScheme.current.DefaultFontSize);
  input.SetTextColor(BLACK);
  input.SetTextVerticalAlignment(VerticalAlignment.Middle);
  input.SetPlaceholderText(placeholderText);
  return input;
}
