import type { ConfigurableUiManager } from './manager/ConfigurableUiManager';

let manager: ConfigurableUiManager;

/** The one manager of the configurable UI; it stands once the framework has started. */
export function getManager(): ConfigurableUiManager {
  return manager;
}

/** Called by the manager as it is built. */
export function setManager(newManager: ConfigurableUiManager): void {
  manager = newManager;
}
