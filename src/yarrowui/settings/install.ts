import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { YarrowUiSettings } from './YarrowUiSettings';
import { YarrowUiSettingsView } from './YarrowUiSettingsView';

export function installSettingsScreen(): void {
  publish(globalThis, { YarrowUiSettings, YarrowUiSettingsView });
  getManager().RegisterControl('SettingsControl', YarrowUiSettings);
}
