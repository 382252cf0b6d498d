import type { Promise } from '../../pyxclientfx/core/Promise';

const switchedRecords = new WeakSet<object>();

/**
 * Sends a request that makes the host switch a record's sharing, at most once for each record. Until the list brings a
 * new record, the old one still shows the former state, and a second request would undo the first.
 */
export function switchSharing(record: object, send: () => Promise<unknown>): void {
  if (switchedRecords.has(record)) return;
  switchedRecords.add(record);
  send().Catch(() => switchedRecords.delete(record));
}
