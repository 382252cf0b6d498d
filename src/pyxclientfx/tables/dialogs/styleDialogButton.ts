import type { Button } from '../../controls/buttons/Button';
import { ButtonState } from '../../core/enums';
import { ColorScheme } from '../../theming/ColorScheme';

/** Colours a button of a table's dialog for its state. An active button looks pressed. Returns true: it is handled. */
export function styleDialogButton(button: Button): true {
  const colors = ColorScheme.Current;
  const state = button.GetCurrentState();
  const isDisabled = state === ButtonState.Disabled;
  button.GetLabelView()?.SetTextColor(isDisabled ? colors.DialogButtonDisabledText : colors.DialogButtonText);
  if (isDisabled) button.SetBackgroundColor(colors.DialogButtonDisabled);
  else if (button.IsActive() || state === ButtonState.Pressed) button.SetBackgroundColor(colors.DialogButtonPressed);
  else if (state === ButtonState.MouseOver) button.SetBackgroundColor(colors.DialogButtonHover);
  else button.SetBackgroundColor(colors.DialogButtonBackground);
  return true;
}
