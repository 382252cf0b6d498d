/*
 * Adds the switch and the level slider for smart transparency. The page reads the stored values
 * straight from the local state, but sends changes to the host as a command with either the
 * enabled or the value member. The switch also enables the slider. Changes of the level wait for a
 * short delay, so dragging does not flood the host.
 */
import { SliderControl } from '../../../pyxclientfx/controls/native/SliderControl';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { setAccessibleName } from '../../../pyxclientfx/views/helpers/setAccessibleName';
import { LocalStateAdapter } from '../../../yarrowui/core/LocalStateAdapter';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { LayoutScheme } from '../../kit/theme/LayoutScheme';
import { structuralStrings } from '../strings';

const MESSAGE = 'BwView.Command.SetSmartTransparency';
const MAX_LEVEL = 100;
const DEFAULT_LEVEL = 35;
const SEND_DELAY_MS = 250;
const localState = LocalStateAdapter('Vantrel.BwView');

/** For the structural edition. */
export function addSmartTransparencySection(column: SettingsColumn): void {
  const label = structuralStrings.Texts.LABEL_SmartTransparency;
  const setEnabled = (enabled: boolean) => {
    sendWithoutReply(MESSAGE, { enabled });
    slider.SetEnabled(enabled);
  };
  const toggle = column.AddSwitch(label, setEnabled);
  const slider = column.Add(createLevelSlider(), LayoutScheme.smallMargin);
  setAccessibleName(slider, label);

  const showEnabled = slider.Lifetime.Bind((isEnabled: unknown) => {
    // Only a stored false keeps the switch off; null and true both turn it on. ShowStored returns
    // false if the user was quicker, and then nothing is sent.
    if (isEnabled === false || !toggle.ShowStored(true)) return;
    // Nothing stored counts as on, which the host may not know yet.
    setEnabled(true);
  });
  // With null the slider keeps its default of 35. Reading the level does not depend on the switch,
  // so the level also shows while the slider is disabled.
  localState.GetValue(
    'SmartTransparencyValue',
    slider.Lifetime.Bind((level) => level !== null && slider.SetCurrentValue(Number(level))),
  );
  localState.GetValue('SmartTransparency', showEnabled, () => showEnabled(true));
}

function createLevelSlider(): SliderControl {
  const slider = new SliderControl();
  slider.SetHeight(LayoutScheme.tableRowHeight);
  slider.SetMaxValue(MAX_LEVEL);
  slider.SetCurrentValue(DEFAULT_LEVEL);
  slider.SetEnabled(false);
  // The delay outlives the slider, so that a change made just before leaving the page is not lost.
  const change = new LatestRequest(new Lifetime());
  slider.OnValueChanged = (value) => {
    // Each new value replaces the one still waiting, so 36, 37 and 100 in quick succession send
    // only 100.
    change.Begin().Delay(SEND_DELAY_MS, () => sendWithoutReply(MESSAGE, { value }));
  };
  return slider;
}
