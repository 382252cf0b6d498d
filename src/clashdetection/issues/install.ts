/*
 * Starts the shared sync manager afresh, then makes the issue classes and one array helper
 * reachable by name through `ClashDetection` and the global object.
 */
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { ClashDetection } from '../core/namespaces';
import { ClashForm, ClashFormMode } from './ClashForm';
import { ClashIssuesAttachmentsPage } from './ClashIssuesAttachmentsPage';
import { ClashIssuesController } from './ClashIssuesController';
import { ClashIssuesDetailsPage } from './ClashIssuesDetailsPage';
import { SyncManager } from './SyncManager';

export function installClashIssues(): void {
  // Cleared first, so that the next call can't find a manager left in this static field by an
  // earlier installation.
  SyncManager.s_syncManager = null;
  SyncManager.GetManager();
  publish(ClashDetection, { SyncManager });
  publish(globalThis, {
    ClashForm,
    ClashFormMode,
    ClashIssuesAttachmentsPage,
    ClashIssuesController,
    ClashIssuesDetailsPage,
    findArrayItem,
  });
}

/** Only scripts outside the bundle use this. */
function findArrayItem<Item>(array: readonly Item[], predicate: (item: Item) => unknown): Item | undefined {
  return array.find(predicate);
}
