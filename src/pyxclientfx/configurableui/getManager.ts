import type { ConfigurableUiManager } from './manager/ConfigurableUiManager';

let manager: ConfigurableUiManager;

/** Returns the one manager of the configurable UI, which exists once the framework has started. */
export function getManager(): ConfigurableUiManager {
  return manager;
}

/** Called by the manager's constructor. */
export function setManager(newManager: ConfigurableUiManager): void {
  manager = newManager;
}
