import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';

/** Goes to one of the stages of the UI configuration. */
export function openStage(id: string): void {
  ConfigurableUiManager.GetManager().Frontstage(id)?.Open();
}
