import type { Host } from '../../host/createHost';
import type { MemoryStore } from '../../host/storage/MemoryStore';
import { showModel } from '../features/showModel';
import { signIn } from '../features/signIn';
import type { Traveller } from './Traveller';

const MODEL_PATH = '/startOver.kelvra';
const PAGE_OF_SITE_VISIT = 'Choose another view of the open model, or read its documents';

/**
 * Returns a function that leads from any screen to the model's stage, with a fresh model and with the records that the
 * store has now.
 */
export function rememberStart(host: Host, records: MemoryStore, user: Traveller): () => Promise<void> {
  const initialRecords = structuredClone(records.collections);
  return async () => {
    user.isLost = true;
    await user.findsWayOut();
    user.isLost = false;
    records.collections = structuredClone(initialRecords);
    if (!host.cloud.session.user) await signIn(host);
    await showModel(host, undefined, MODEL_PATH);
    // The app keeps the open drawer and the chosen task, but the roads begin without the one and with the first task.
    if (user.sees('Close the drawer')) await user.press('Close the drawer');
    if (user.sees(PAGE_OF_SITE_VISIT)) await user.press('Open the menu', 'Tasks', 'Review');
  };
}
