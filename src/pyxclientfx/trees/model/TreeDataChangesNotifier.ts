import { callAll, removeFirst } from '../../core/registrations';
import type { ITreeDataChangesListener } from './interfaces';
import type { TreeNodeItem } from './TreeNodeItem';

/**
 * Notifies a provider's listeners at once, in the order in which they were added. Its methods take the node before the
 * parent, while the listeners receive the parent first.
 */
export class TreeDataChangesNotifier {
  private readonly m_listeners: ITreeDataChangesListener[] = [];

  /** A listener that is added twice is notified twice. */
  AddListener(listener: ITreeDataChangesListener): void {
    this.m_listeners.push(listener);
  }

  RemoveListener(listener: ITreeDataChangesListener): void {
    removeFirst(this.m_listeners, listener);
  }

  NotifyNodeInserted(node: TreeNodeItem, parent: TreeNodeItem | null, position: number): void {
    callAll(this.m_listeners, (listener) => listener._OnTreeNodeInserted(parent, node, position));
  }

  NotifyNodeUpdated(oldNode: TreeNodeItem, newNode: TreeNodeItem): void {
    callAll(this.m_listeners, (listener) => listener._OnTreeNodeUpdated(oldNode, newNode));
  }

  NotifyNodeDeleted(node: TreeNodeItem | null, parent: TreeNodeItem | null): void {
    callAll(this.m_listeners, (listener) => listener._OnTreeNodeDeleted(parent, node));
  }

  NotifyUpdateFinished(): void {
    callAll(this.m_listeners, (listener) => listener._OnTreeUpdateFinished());
  }

  NotifyFullUpdateRequested(): void {
    callAll(this.m_listeners, (listener) => listener._OnFullTreeUpdateRequested());
  }
}
