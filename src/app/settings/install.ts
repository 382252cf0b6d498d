/*
 * Loads both tables of texts first, then publishes the general pane under the Tessivane namespace
 * and registers it as the settings page called General.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUiSettings } from '../../yarrowui/settings/YarrowUiSettings';
import { Tessivane } from '../kit/Tessivane';
import { GeneralSettingsPane } from './GeneralSettingsPane';
import { SettingsUi, structuralStrings } from './strings';

export function installSettings(): void {
  SettingsUi.Load();
  structuralStrings.Load();
  publish(Tessivane, { GeneralSettingsPane });
  YarrowUiSettings.RegisterSettingsPage('General', GeneralSettingsPane);
}
