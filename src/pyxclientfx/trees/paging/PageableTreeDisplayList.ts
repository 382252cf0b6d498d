import { Promise } from '../../core/Promise';
import { GetUniqueNumber } from '../../core/publishing/globals';
import { expandAncestors } from '../model/expandAncestors';
import type { ITreeDataProvider, ITreeDisplayList, LoadedRows } from '../model/interfaces';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { CancellationToken } from './CancellationToken';
import type { PageableDisplayNode } from './PageableDisplayNode';
import { type IPagedList, PagingHelpers, type Walk } from './PagingHelpers';
import { IteratedNodes, TreeIterator } from './TreeIterator';

export const DEFAULT_PAGE_SIZE = 20;

/**
 * The display list for hierarchies that are too large to load whole. It loads only the pages whose rows are asked for,
 * and compares items by id. It leaves the items' `expanded` marks to the tree view.
 */
export class PageableTreeDisplayList implements ITreeDisplayList, IPagedList {
  /** What page loads start from. */
  LoadingPromise: Promise<void> | null = null;
  private m_dataProvider: ITreeDataProvider | null = null;
  private m_cancellationToken = new CancellationToken();
  /** The load of the tree root. A rejected one stays until the cache is invalidated. */
  private m_treeDisplayRootPromise: Promise<void> | null = null;
  private m_treeDisplayRoot: PageableDisplayNode | null = null;
  /** The node whose rows are shown: the tree root, or a node below it. */
  private m_displayRoot: PageableDisplayNode | null = null;
  private m_visibleLoadedNodes: LoadedRows | null = null;
  private m_hierarchyValidationId = 0;
  /** Stands at the row that was asked for last, so that the next row costs one step. */
  private m_iterator: TreeIterator | null = null;
  /** Saves a search of the tree for each update of a batch. Its entries can be out of date. */
  private readonly m_nodesByItemId = new Map<number, PageableDisplayNode>();

  constructor(
    provider: ITreeDataProvider | null,
    private readonly m_pageSize: number,
  ) {
    this.SetDataProvider(provider);
  }

  GetPageSize(): number {
    return this.m_pageSize;
  }

  /** Without a provider, the list has no rows. */
  SetDataProvider(provider: ITreeDataProvider | null): void {
    if (provider === this.m_dataProvider) return;
    this.m_dataProvider?.RemoveChangesListener(this);
    this.m_dataProvider = provider;
    provider?.AddChangesListener(this);
    this.InvalidateCache();
  }

  GetDataProvider(): ITreeDataProvider | null {
    return this.m_dataProvider;
  }

  /** Changes whenever a node expands or collapses, which invalidates the iterators. */
  get HierarchyValidationId(): number {
    return this.m_hierarchyValidationId;
  }

  /** Forgets all loaded nodes, and the display root. */
  InvalidateCache(): void {
    this.m_displayRoot = null;
    this.m_treeDisplayRoot = null;
    this.m_treeDisplayRootPromise = null;
    this.LoadingPromise = null;
    this.m_visibleLoadedNodes = null;
  }

  /** Stops the loads under way. Follow it with `InvalidateCache` and a refresh. */
  AbortRequests(): void {
    this.m_cancellationToken.Cancel();
    this.m_cancellationToken = new CancellationToken();
  }

  /** A caller that still waits when the cache is invalidated gets the root of the new load. */
  public GetDisplayRoot(): Promise<PageableDisplayNode> {
    if (this.m_displayRoot) return Promise.Resolve(this.m_displayRoot);
    this.m_treeDisplayRootPromise ??= this._LoadTreeRoot();
    const load = this.m_treeDisplayRootPromise;
    return load.Then(
      () => {
        if (load === this.m_treeDisplayRootPromise) this._RenewValidationId();
        return this.GetDisplayRoot();
      },
      (reason) => (load === this.m_treeDisplayRootPromise ? Promise.Reject(reason) : this.GetDisplayRoot()),
    );
  }

  GetDisplayCount(): Promise<number> {
    return this.GetDisplayRoot().Then((root) =>
      PagingHelpers.ComputeDisplayCount(root, this.m_dataProvider, this.m_cancellationToken),
    );
  }

  /** A loaded row doesn't wait for the rows above it that are still loading. */
  GetDisplayNode(index: number): Promise<TreeNodeItem | null> {
    const loaded = this.GetLoadedDisplayNode(index);
    if (loaded) return Promise.Resolve(loaded);
    const validationId = this.m_hierarchyValidationId;
    return this.GetDisplayRoot()
      .Then((root) => {
        if (this.m_iterator?.IsValid && this.m_iterator.CurrentIndex === index - 1) return this.m_iterator.Next;
        this.m_iterator = TreeIterator.CreateFromIndex(this._StartWalk(), validationId, root, index);
        return this.m_iterator.Current;
      })
      .Then((node) => node?.Item ?? null);
  }

  FindDisplayNode(item: TreeNodeItem): number {
    const found = PagingHelpers.FindDisplayNodeInBranch(this.m_displayRoot, item);
    return found.DidFind ? found.IteratedNodes : -1;
  }

  /** Resolves with the row of a child of an expanded parent, or of the display root for null, and loads its page. */
  GetNodeDisplayIndex(parent: TreeNodeItem | null, childIndex: number): Promise<number> {
    return this.GetDisplayRoot().Then((root) => {
      const iterator = TreeIterator.CreateFromNode(this._StartWalk(), this.m_hierarchyValidationId, root, parent);
      if (!iterator) return Promise.Reject('Failed to create iterator');
      return iterator.Next.Then(() => {
        iterator.IteratedNodes = IteratedNodes.Siblings;
        return iterator.Advance(childIndex);
      }).Then(() => iterator.CurrentIndex);
    });
  }

  GetVisibleLoadedDisplayNodes(): LoadedRows {
    this.m_visibleLoadedNodes ??= PagingHelpers.GetFlatNodesList(this.m_displayRoot);
    return this.m_visibleLoadedNodes;
  }

  GetLoadedDisplayNode(row: number): TreeNodeItem | null {
    const place = this.m_displayRoot?.LocateRow(row);
    return place?.parent.GetChild(place.position)?.Item ?? null;
  }

  GetAllLoadedDisplayNodes(): LoadedRows {
    return PagingHelpers.GetFlatNodesList(this.m_treeDisplayRoot);
  }

  _OnTreeNodeInserted(parent: TreeNodeItem | null, item: TreeNodeItem, position: number): void {
    const parentNode = parent ? this._FindInTree(parent) : this.m_treeDisplayRoot;
    if (!parentNode) return;
    const parentItem = parentNode.Item;
    if (parentNode.IsChildrenCountResolved && (!parentItem || parentItem.expanded)) {
      item.SetParentNode(parentItem);
      parentNode.InsertChild(item, position);
    } else parentNode.Reset(false);
    if (parentItem && !parentItem.hasChildren) {
      parentItem.hasChildren = true;
      // A node that lost its last child lost its mark too, but it is still open and shows the new child.
      parentItem.expanded ||= parentNode.IsExpanded;
    }
    this._OnRowsMoved();
  }

  _OnTreeNodeUpdated(oldItem: TreeNodeItem, newItem: TreeNodeItem): void {
    const node = this._FindIndexed(oldItem);
    if (!node) return;
    node.Item = newItem;
    for (const child of node.Children) child.Item?.SetParentNode(newItem);
    this.m_visibleLoadedNodes = null;
  }

  _OnTreeNodeDeleted(parent: TreeNodeItem | null, item: TreeNodeItem | null): void {
    const node = this._FindInTree(item);
    const isAtTopLevel = !parent && (item?.nodeLevel ?? 1) <= 1;
    const parentNode = node?.Parent ?? (isAtTopLevel ? this.m_treeDisplayRoot : this._FindInTree(parent));
    if (!parentNode?.IsChildrenCountResolved) return;
    if (node) parentNode.RemoveChild(node);
    else parentNode.RemoveUnloadedChild();
    if (parentNode.ChildrenCount === 0 && parentNode.Item) {
      parentNode.Item.hasChildren = false;
      parentNode.Item.expanded = false;
    }
    this._OnRowsMoved();
  }

  _OnFullTreeUpdateRequested(): void {
    this.InvalidateCache();
  }

  _OnTreeUpdateFinished(): void {
    this.m_nodesByItemId.clear();
  }

  /** Loads the node's number of children, which expands it. */
  private ExpandInternal(node: PageableDisplayNode): Promise<number> {
    return PagingHelpers.ResolveChildrenCount(node, this.m_dataProvider, this.m_cancellationToken).Then((count) => {
      this._OnShapeChanged();
      return count;
    });
  }

  Expand(item: TreeNodeItem, _expandedChild = false): Promise<number> {
    const node = PagingHelpers.FindDisplayNodeInBranch(this.m_displayRoot, item).Node;
    if (!node || node.IsExpanded) return Promise.Resolve(0);
    // Only the first caller gets the count, because each caller shifts the selection by its result.
    if (node.PendingExpansion) return node.PendingExpansion.Then(() => 0);
    const expansion = this.ExpandInternal(node);
    const end = () => {
      if (node.PendingExpansion === expansion) node.PendingExpansion = null;
    };
    node.PendingExpansion = expansion;
    expansion.Then(end, end);
    return expansion;
  }

  IsExpanded(item: TreeNodeItem): boolean {
    return PagingHelpers.FindDisplayNodeInBranch(this.m_displayRoot, item).Node?.IsExpanded ?? false;
  }

  /** Expanding loads no children, so this reaches only as far as the ancestors are loaded. */
  ExpandAncestors(item: TreeNodeItem): Promise<unknown> {
    return expandAncestors(this, item);
  }

  /** The descendants are always forgotten. */
  Collapse(item: TreeNodeItem, _collapseDescendants = false): Promise<number> {
    const node = PagingHelpers.FindDisplayNodeInBranch(this.m_displayRoot, item).Node;
    if (!node?.IsExpanded) return Promise.Resolve(0);
    const removedRows = node.KnownRowCount;
    node.Reset(true);
    this._OnShapeChanged();
    return Promise.Resolve(removedRows);
  }

  CollapseAllNodes(): void {
    if (!this.m_displayRoot) return;
    for (const child of this.m_displayRoot.Children) child.Reset(true);
    this._OnShapeChanged();
  }

  /** Collapses the previous display root, unless the new one is deeper or is the tree root. */
  SetDisplayRootNode(item: TreeNodeItem | null = null): Promise<number> {
    const node = item ? this._FindInTree(item) : this.m_treeDisplayRoot;
    if (!node) return Promise.Resolve(0);
    const previous = this.m_displayRoot;
    if (previous?.Item && node.Item && previous.Item.nodeLevel >= node.Item.nodeLevel) previous.Reset(true);
    this.m_displayRoot = node;
    this._OnRowsMoved();
    return this.ExpandInternal(node);
  }

  /** Has no effect: a newly loaded node always starts collapsed. */
  SetExpandChildren(_value: boolean): void {}

  private _LoadTreeRoot(): Promise<void> {
    const load: Promise<void> = (this.m_dataProvider?.GetRootNodesCount() ?? Promise.Resolve(0)).Then((count) => {
      if (load !== this.m_treeDisplayRootPromise) return;
      this.m_treeDisplayRoot = PagingHelpers.CreateDisplayRoot(count);
      this.m_displayRoot = this.m_treeDisplayRoot;
    });
    return load;
  }

  private _StartWalk(): Walk {
    const onNodesLoaded = () => {
      this.m_visibleLoadedNodes = null;
    };
    return { list: this, token: this.m_cancellationToken, onNodesLoaded };
  }

  private _FindInTree(item: TreeNodeItem | null): PageableDisplayNode | null {
    return PagingHelpers.FindDisplayNodeInBranch(this.m_treeDisplayRoot, item).Node;
  }

  private _FindIndexed({ id }: TreeNodeItem): PageableDisplayNode | undefined {
    const known = this.m_nodesByItemId.get(id);
    if (known?.Item?.id === id && known.IsBelow(this.m_treeDisplayRoot)) return known;
    this.m_nodesByItemId.clear();
    this.m_treeDisplayRoot?.IndexDescendants(this.m_nodesByItemId);
    return this.m_nodesByItemId.get(id);
  }

  private _RenewValidationId(): void {
    this.m_hierarchyValidationId = GetUniqueNumber();
  }

  private _OnShapeChanged(): void {
    this._RenewValidationId();
    this.m_visibleLoadedNodes = null;
  }

  /** The iterator goes too, because its node may now stand at another row. */
  private _OnRowsMoved(): void {
    this.m_visibleLoadedNodes = null;
    this.m_iterator = null;
  }
}
