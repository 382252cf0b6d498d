import { ConfigurableUiManager } from './manager/ConfigurableUiManager';

/** Returns the one manager of the configurable UI, which exists once the framework has started. */
export function getManager(): ConfigurableUiManager {
  return ConfigurableUiManager.GetManager();
}
