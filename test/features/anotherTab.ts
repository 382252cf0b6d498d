import type { Host } from '../../host/createHost';
import { Database } from '../../host/engine/model/Database';
import { UserRecords } from '../../host/engine/model/UserRecords';

/** The open model's records as another tab of the same user has them. The host hears at once of what is changed there. */
export async function recordsInAnotherTab({ engine, models, storage }: Host): Promise<UserRecords> {
  const { records } = models;
  const others = new UserRecords(storage, engine.requireSrcPath(), await Database.open(), records.currentUserId);
  others.written.subscribe((kind) => void records.refresh(kind));
  await others.load();
  return others;
}
