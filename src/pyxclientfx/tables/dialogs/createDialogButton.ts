import { Button, type PressedHandler } from '../../controls/buttons/Button';
import { ButtonState, Cursor, HorizontalAlignment } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';

/** Creates a button with an empty, centred label, as the dialogs of a table show it. */
export function createDialogButton(
  width: number,
  height: number,
  onPressed: PressedHandler,
  applyStyle = styleDialogButton,
): Button {
  const button = new Button();
  button.SetDimensions(width, height);
  button.SetLabel('');
  button.GetLabelView()?.SetTextAlignment(HorizontalAlignment.Center);
  button.OnApplyStyle(() => applyStyle(button));
  button.OnPressed(onPressed);
  return button;
}

/** Replaces the button's own styling, which would dim a disabled one once more. An active button looks pressed. */
export function styleDialogButton(button: Button): boolean {
  const colors = ColorScheme.Current;
  const state = button.GetCurrentState();
  const isDisabled = state === ButtonState.Disabled;
  button.SetCursor(isDisabled ? Cursor.Default : Cursor.Pointer);
  button.GetLabelView()?.SetTextColor(isDisabled ? colors.DialogButtonDisabledText : colors.DialogButtonText);
  if (isDisabled) button.SetBackgroundColor(colors.DialogButtonDisabled);
  else if (button.IsActive() || state === ButtonState.Pressed) button.SetBackgroundColor(colors.DialogButtonPressed);
  else if (state === ButtonState.MouseOver) button.SetBackgroundColor(colors.DialogButtonHover);
  else button.SetBackgroundColor(colors.DialogButtonBackground);
  return false;
}
