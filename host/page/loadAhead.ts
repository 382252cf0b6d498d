import { Database } from '../engine/model/Database';

/** Loads what every model takes to open. Called once the first screen shows, so that neither waits for the other. */
export function loadAhead(): void {
  // A failure shows when the model opens.
  Promise.all([import('./viewport/Renderer'), Database.prepare()]).catch(() => {});
}
