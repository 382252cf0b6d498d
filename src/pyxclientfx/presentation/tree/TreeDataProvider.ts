import { describeRejection } from '../../core/describeFailure';
import { CheckBoxState } from '../../core/enums';
import { LOGW } from '../../core/log';
import type { Promise } from '../../core/Promise';
import type { ITreeDataChangesListener, ITreeDataProvider, ITreeNodeFactory } from '../../trees/model/interfaces';
import { TreeDataChangesNotifier } from '../../trees/model/TreeDataChangesNotifier';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { NavNodeKey } from '../keys/NavNodeKey';
import type { QxId } from '../keys/QxInstanceKey';
import type { PageOptions, RequestOptions } from '../messages';
import type { INavNode, NodeChange, NodePathEntry } from '../nodes/INavNode';
import { StyleHelper } from '../nodes/StyleHelper';
import { PresentationManager } from '../PresentationManager';

declare module '../../trees/model/TreeNodeItem' {
  interface TreeNodePayload {
    INavNode?: INavNode;
  }
}

/** Finds the items that the provider's view has loaded. */
export interface INodesLookup {
  _FindTreeNode(nodeId: QxId): TreeNodeItem | null;
  _IsRootNode(nodeId: QxId): boolean;
  /** Returns a new map of the loaded items, by their node ids as text. */
  _IndexTreeNodes?(): Map<string, TreeNodeItem>;
}

const navNodeOf = (item: TreeNodeItem) => TreeDataProvider.GetINavNodeFromTreeNodeItem(item);
const manager = () => PresentationManager.GetManager();

/** Supplies a tree with one of the host's hierarchies. It caches nothing: every call makes a request and new items. */
export abstract class TreeDataProvider implements ITreeDataProvider {
  private readonly m_notifier = new TreeDataChangesNotifier();
  /** The loaded items by node id, while `_WithIndexedItems` runs. */
  private m_indexedItems: Map<string, TreeNodeItem> | undefined;

  constructor(
    private readonly m_nodesFactory: ITreeNodeFactory,
    private readonly m_lookup: INodesLookup,
  ) {}

  /** The owner calls this when it no longer needs the provider. */
  OnDestroy(): void {}

  /** Returns the host's record of an item that such a provider has made; undefined for any other item. */
  static GetINavNodeFromTreeNodeItem(item: TreeNodeItem): INavNode {
    return item.nodeQxData?.INavNode as INavNode;
  }

  // Requests

  /** A failure is logged, and gives an empty list. */
  GetRootNodes(pageOptions?: PageOptions): Promise<TreeNodeItem[]> {
    const nodes = manager().GetRootNodes(pageOptions, this._CreateRootNodesQueryOptions());
    return orEmpty(nodes.Then((reply) => this.CreateTreeNodeItems(reply)));
  }

  GetRootNodesCount(): Promise<number> {
    return manager().GetRootNodesCount(this._CreateRootNodesQueryOptions());
  }

  /** A failure is logged, and gives an empty list. */
  GetChildNodes(parent: TreeNodeItem, pageOptions?: PageOptions): Promise<TreeNodeItem[]> {
    return orEmpty(this.GetChildNodesOrReject(parent, pageOptions));
  }

  /** For callers that must tell a failure from a node without children. */
  GetChildNodesOrReject(parent: TreeNodeItem, pageOptions?: PageOptions): Promise<TreeNodeItem[]> {
    const nodes = manager().GetChildren(navNodeOf(parent), pageOptions, this._CreateChildNodesQueryOptions());
    return nodes.Then((reply) => {
      const children = this.CreateTreeNodeItems(reply);
      for (const child of children) child.SetParentNode(parent);
      return children;
    });
  }

  GetChildNodesCount(parent: TreeNodeItem): Promise<number> {
    return manager().GetChildrenCount(navNodeOf(parent), this._CreateChildNodesQueryOptions());
  }

  GetNodePaths(keyPaths: NavNodeKey[][], markedIndex: number): Promise<NodePathEntry[]> {
    return manager().GetNodePaths(keyPaths, markedIndex, this._CreateNodesPathQueryOptions());
  }

  abstract _CreateRootNodesQueryOptions(): RequestOptions;
  abstract _CreateChildNodesQueryOptions(): RequestOptions;
  abstract _CreateNodesPathQueryOptions(): RequestOptions;

  // Items

  private CreateTreeNodeItem(node: INavNode): TreeNodeItem {
    const item = this.m_nodesFactory.CreateNode();
    item.displayLabel = node.Label;
    item.description = node.Description ?? '';
    item.hasChildren = node.HasChildren;
    item.labelForeColor = StyleHelper.GetForeColor(node);
    item.labelBackColor = StyleHelper.GetBackColor(node);
    item.labelBold = StyleHelper.IsBold(node);
    item.labelItalic = StyleHelper.IsItalic(node);
    item.iconPathCollapsed = manager().GetImagePath(node.CollapsedImageId);
    item.iconPathExpanded = manager().GetImagePath(node.ExpandedImageId);
    item.displayCheckBox = node.IsCheckboxVisible ?? false;
    item.checkBoxState = node.IsChecked ? CheckBoxState.On : CheckBoxState.Off;
    item.isCheckBoxEnabled = node.IsCheckboxEnabled ?? false;
    item.autoExpand = node.ExtendedData.AutoExpand ?? false;
    item.nodeQxData = { INavNode: node };
    return item;
  }

  private CreateTreeNodeItems(nodes: readonly INavNode[]): TreeNodeItem[] {
    return nodes.map((node) => this.CreateTreeNodeItem(node));
  }

  // Changes. Those that concern nothing that the view has loaded are dropped.

  AddChangesListener(listener: ITreeDataChangesListener): void {
    this.m_notifier.AddListener(listener);
  }

  RemoveChangesListener(listener: ITreeDataChangesListener): void {
    this.m_notifier.RemoveListener(listener);
  }

  NotifyNodeInserted(node: INavNode, position: number): void {
    const isRoot = this.m_lookup._IsRootNode(node.ParentNodeId);
    const parent = isRoot ? null : this.m_lookup._FindTreeNode(node.ParentNodeId);
    if (!isRoot && !parent) return;
    const item = this.CreateTreeNodeItem(node);
    item.SetParentNode(parent);
    this.m_notifier.NotifyNodeInserted(item, parent, position);
  }

  /** The new item takes the place, the id and the state of the old one, so that its row stays. */
  NotifyNodeUpdated(node: INavNode, changes?: readonly NodeChange[] | null): void {
    const renaming = changes?.find((change) => change.Name === 'NodeId');
    const oldId = renaming ? (renaming.OldValue as QxId) : node.NodeId;
    const oldItem = this.m_indexedItems ? this.m_indexedItems.get(String(oldId)) : this.m_lookup._FindTreeNode(oldId);
    if (!oldItem) return;
    const item = this.CreateTreeNodeItem(node);
    item.SetParentNode(oldItem.GetParentNode());
    item.id = oldItem.id;
    item.isSelected = oldItem.isSelected;
    item.expanded = oldItem.expanded && node.HasChildren;
    this.m_indexedItems?.delete(String(oldId));
    this.m_indexedItems?.set(String(node.NodeId), item);
    this.m_notifier.NotifyNodeUpdated(oldItem, item);
  }

  NotifyNodeDeleted(node: INavNode): void {
    const item = this.m_lookup._FindTreeNode(node.NodeId);
    const parent = this.m_lookup._FindTreeNode(node.ParentNodeId);
    // Listeners take a missing parent for the root level, and would remove a row there.
    if (item || parent || this.m_lookup._IsRootNode(node.ParentNodeId)) this.m_notifier.NotifyNodeDeleted(item, parent);
  }

  NotifyUpdateFinished(): void {
    this.m_notifier.NotifyUpdateFinished();
  }

  NotifyFullUpdateRequested(): void {
    this.m_notifier.NotifyFullUpdateRequested();
  }

  /** Runs many `NotifyNodeUpdated` calls with one search of the loaded items. Nothing may be inserted or deleted. */
  protected _WithIndexedItems(notifyUpdates: () => void): void {
    this.m_indexedItems = this.m_lookup._IndexTreeNodes?.();
    try {
      notifyUpdates();
    } finally {
      this.m_indexedItems = undefined;
    }
  }
}

function orEmpty(items: Promise<TreeNodeItem[]>): Promise<TreeNodeItem[]> {
  return items.Catch((reason) => {
    // An exception means that the host's nodes lack something.
    const details = reason instanceof Error ? ` ${describeRejection(reason)}` : '';
    LOGW(`The nodes of a tree could not be loaded.${details}`);
    return [];
  });
}
