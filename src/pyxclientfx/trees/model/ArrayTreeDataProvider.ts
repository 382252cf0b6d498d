import { Promise } from '../../core/Promise';
import { removeFirst } from '../../core/registrations';
import type { ITreeDataChangesListener, ITreeDataProvider } from './interfaces';
import { TreeDataChangesNotifier } from './TreeDataChangesNotifier';
import type { TreeNodeItem } from './TreeNodeItem';

/** Holds a hierarchy in memory. A node gets its level when it is added, so build a subtree from the top down. */
export class ArrayTreeDataProvider implements ITreeDataProvider {
  private m_rootNodes: TreeNodeItem[] = [];
  private readonly m_children = new Map<number, TreeNodeItem[]>();
  private readonly m_notifier = new TreeDataChangesNotifier();

  AddChangesListener(listener: ITreeDataChangesListener): void {
    this.m_notifier.AddListener(listener);
  }

  RemoveChangesListener(listener: ITreeDataChangesListener): void {
    this.m_notifier.RemoveListener(listener);
  }

  GetRootNodes(): Promise<TreeNodeItem[]> {
    return Promise.Resolve(this.m_rootNodes.slice());
  }

  GetRootNodesCount(): Promise<number> {
    return Promise.Resolve(this.m_rootNodes.length);
  }

  GetChildNodes(parent: TreeNodeItem): Promise<TreeNodeItem[]> {
    return Promise.Resolve(this.m_children.get(parent.id)?.slice() ?? []);
  }

  GetChildNodesCount(parent: TreeNodeItem): Promise<number> {
    return Promise.Resolve(this.m_children.get(parent.id)?.length ?? 0);
  }

  /** A tree view shows the change after its next `Refresh`. */
  AddRootNode(root: TreeNodeItem): void {
    root.nodeLevel = 1;
    this.m_rootNodes.push(root);
    this.m_notifier.NotifyNodeInserted(root, null, this.m_rootNodes.length - 1);
  }

  /** A tree view shows the change after its next `Refresh`. */
  RemoveRootNode(root: TreeNodeItem): void {
    if (!removeFirst(this.m_rootNodes, root)) return;
    this.m_children.delete(root.id);
    this.m_notifier.NotifyNodeDeleted(root, null);
  }

  /** A tree view shows the change after its next `Refresh`. */
  AddChildNode(parent: TreeNodeItem, child: TreeNodeItem): void {
    const siblings = this.m_children.get(parent.id) ?? [];
    this.m_children.set(parent.id, siblings);
    parent.hasChildren = true;
    child.SetParentNode(parent);
    siblings.push(child);
    this.m_notifier.NotifyNodeInserted(child, parent, siblings.length - 1);
  }

  /** A tree view shows the change after its next `Refresh`. */
  AddChildNodes(parent: TreeNodeItem, children: readonly TreeNodeItem[]): void {
    for (const child of children) this.AddChildNode(parent, child);
  }

  /** A tree view shows the change after its next `Refresh`. */
  RemoveChildNode(parent: TreeNodeItem, child: TreeNodeItem): void {
    const siblings = this.m_children.get(parent.id) ?? [];
    if (!removeFirst(siblings, child)) return;
    parent.hasChildren = siblings.length > 0;
    this.m_notifier.NotifyNodeDeleted(child, parent);
  }

  /** Removes all nodes. Display lists drop their rows, and load the new roots at the next refresh. */
  Empty(): void {
    this.m_rootNodes = [];
    this.m_children.clear();
    this.m_notifier.NotifyFullUpdateRequested();
  }
}
