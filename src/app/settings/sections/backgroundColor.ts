/*
 * Lets the user replace the background of the model views with a colour of their own. Switch and
 * picker share one message, which carries the override and the whole colour, so a change of either
 * sends both. The returned function shows the host's values without undoing what the user has
 * already chosen.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { FullColorPickerView } from '../../kit/colors/FullColorPickerView';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import type { ShowSettings } from '../ShowSettings';
import { SettingsUi } from '../strings';

export function addBackgroundColorSection(column: SettingsColumn): ShowSettings {
  let isOverridden = false;
  const toggle = column.AddSwitch(SettingsUi.Texts.LABEL_SettingsBackgroundColorLabel, (isOn) => {
    setOverridden(isOn);
    const { red, green, blue } = picker.GetRGBValue();
    send(red, green, blue);
  });
  const picker = column.Add(new FullColorPickerView());
  let isColorChosen = false;
  // From here on the stored colour no longer moves the picker, even if the settings arrive late.
  picker.UpdateColorOnDragCompleted = (...color) => {
    isColorChosen = true;
    send(...color);
  };
  const veil = column.AddVeil(picker);

  function setOverridden(isOn: boolean): void {
    isOverridden = isOn;
    setShown(veil, !isOn);
    // The keyboard must not reach it either.
    if (isOn) picker.UnsetDisablePointerEvents();
    else picker.SetDisablePointerEvents();
  }
  setOverridden(false);

  function send(red: number, green: number, blue: number): void {
    sendWithoutReply('AppSettings.Message.OverrideBackgroundColor', {
      'AppSettings.Message.OverrideBackgroundColor': isOverridden,
      'AppSettings.Message.BackgroundColor.Red': red,
      'AppSettings.Message.BackgroundColor.Green': green,
      'AppSettings.Message.BackgroundColor.Blue': blue,
    });
  }

  return ({ OverrideBackgroundColor, red, green, blue }) => {
    const isOn = Boolean(OverrideBackgroundColor);
    // The override must be set before the picker gets its colour: the colour that comes back is
    // sent together with isOverridden. If the user was quicker, ShowStored returns false and the
    // user's choice stands.
    if (toggle.ShowStored(isOn)) setOverridden(isOn);
    // The picker sends back whatever it is given, so an incomplete colour would be stored.
    const isComplete = typeof red === 'number' && typeof green === 'number' && typeof blue === 'number';
    if (isComplete && !isColorChosen) picker.UpdateSlider(red, green, blue);
  };
}
