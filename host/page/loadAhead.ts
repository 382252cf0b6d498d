import type { Host } from '../createHost';
import { Database } from '../engine/model/Database';
import type { OpenModel } from '../engine/model/OpenModel';

/** Safari has no idle callbacks. */
const whenIdle = window.requestIdleCallback ?? ((callback: () => void) => setTimeout(callback, 50));

/** Loads what every model takes to open. Called once the first screen shows, so that neither waits for the other. */
export function loadAhead({ engine, evaluator }: Host): void {
  // A failure shows when the model opens.
  Promise.all([import('./viewport/spareRenderer'), Database.prepare()])
    .then(([{ prepareSpare }]) => prepareSpare())
    .then(() => evaluator.threads?.prepare())
    .catch(() => {});
  engine.onOpen((model) => void prepareDrawing(model).catch(() => {}));
}

/** Uses the time in which the user chooses a view. It ends when the model closes. */
async function prepareDrawing({ geometry, database }: OpenModel): Promise<void> {
  const { MergedGeometry } = await import('./viewport/MergedGeometry');
  const nextTurn = () =>
    new Promise<void>((resolve, reject) => {
      whenIdle(() => (database.isOpen ? resolve() : reject(new Error('The model was closed'))));
    });
  await MergedGeometry.prepare(geometry, { nextTurn });
}
