/*
 * Adds two plain switches, one for empty properties and one for opening models directly. Each
 * switch gets its state from two sources, the local state and the host's settings, through
 * ShowStored. The first writes the local state itself and refreshes the properties pane; the
 * second leaves the storing to the host.
 */
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { LocalStateAdapter } from '../../../yarrowui/core/LocalStateAdapter';
import type { SettingsColumn } from '../../kit/settings/SettingsColumn';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { ShowSettings } from '../ShowSettings';
import { SettingsUi } from '../strings';

const HIDE_EMPTY = 'AppSettings.Message.HideEmptyPropertyValues';
const DIRECT_OPEN = 'AppSettings.Message.DirectFileOpen';
const localState = LocalStateAdapter('Vantrel.Tessivane');

/** The switch says whether empty properties show. The stored value says the opposite. */
export function addEmptyPropertiesSection(column: SettingsColumn): ShowSettings {
  const toggle = column.AddSwitch(SettingsUi.Texts.LABEL_DisplayEmptyProperties, (isOn) => hideEmptyProperties(!isOn));
  localState.GetValue(
    HIDE_EMPTY,
    toggle.Lifetime.Bind((isHidden) => typeof isHidden === 'boolean' && toggle.ShowStored(!isHidden)),
  );
  return ({ HideEmptyProperties }) => toggle.ShowStored(!HideEmptyProperties);
}

export function addDirectOpenSection(column: SettingsColumn): ShowSettings {
  const toggle = column.AddSwitch(SettingsUi.Texts.LABEL_SettingsDirectFileOpen, (isOn) =>
    sendWithoutReply(DIRECT_OPEN, { [DIRECT_OPEN]: isOn }),
  );
  localState.GetValue(
    DIRECT_OPEN,
    toggle.Lifetime.Bind((isOn) => toggle.ShowStored(isOn === true)),
  );
  return ({ DirectFileOpen }) => toggle.ShowStored(Boolean(DirectFileOpen));
}

function hideEmptyProperties(isHidden: boolean): void {
  // The pane changes only after the value is saved. The flag must be set before the filter runs,
  // since the filter is what applies it. Without a pane only the storing happens.
  localState.SaveValue(HIDE_EMPTY, isHidden, () => {
    TessivaneUi.PropertiesPane?.SetHideEmptyProperties(isHidden);
    TessivaneUi.PropertiesPane?.FilterProperties();
  });
}
