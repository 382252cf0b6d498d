import type { Host } from '../createHost';
import { Database } from '../engine/model/Database';
import type { OpenModel } from '../engine/model/OpenModel';
import { fetchForOffline } from '../engine/packaging/runPackaging';
import type { Session } from '../services/identity/Session';

/** Safari has no idle callbacks. */
const whenIdle = window.requestIdleCallback ?? ((callback: () => void) => setTimeout(callback, 50));

/** Loads what every model takes to open. Called once the first screen shows, so that neither waits for the other. */
export function loadAhead({ engine, evaluator, cloud }: Host): void {
  // A failure shows when the model opens.
  Promise.all([import('./viewport/spareRenderer'), Database.prepare()])
    .then(async ([{ prepareSpare, prepareRoundFaces }]) => {
      await prepareSpare();
      whenIdle(() => void prepareRoundFaces().catch(() => {}));
    })
    .then(() => evaluator.threads?.prepare())
    .then(() => onceSignedIn(cloud.session))
    .then(() => whenIdle(() => void fetchForOffline().catch(() => {})))
    .catch(() => {});
  engine.onOpen((model) => void prepareDrawing(model).catch(() => {}));
}

/** Only a signed-in user can import files. */
async function onceSignedIn(session: Session): Promise<void> {
  if (session.user) return;
  await new Promise<void>((resolve) => {
    const unsubscribe = session.onChange((isSignedIn) => {
      if (!isSignedIn) return;
      unsubscribe();
      resolve();
    });
  });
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
