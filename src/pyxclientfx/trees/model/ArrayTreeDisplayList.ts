import { LOGW } from '../../core/log';
import { Promise } from '../../core/Promise';
import { expandAncestors } from './expandAncestors';
import type { ITreeDataProvider, ITreeDisplayList } from './interfaces';
import type { TreeNodeItem } from './TreeNodeItem';

/** The index that stands for "after the last row". */
const AT_END = -1;

/** An expansion whose rows have not all arrived. */
interface Expansion {
  readonly done: Promise<number>;
  /** The children that were deleted since the request. The provider's answer may still list them. */
  readonly deleted: Set<TreeNodeItem>;
}

/**
 * Keeps every visible row of a hierarchy in one array, each node followed by its shown descendants. It compares nodes
 * by identity, and suits hierarchies that are small enough to load whole.
 */
export class ArrayTreeDisplayList implements ITreeDisplayList {
  /** Absent until the rows are loaded, and after a full update. */
  protected m_displayNodeArray: TreeNodeItem[] | undefined;
  protected m_dataProvider: ITreeDataProvider;
  protected m_displayRootNode: TreeNodeItem | null = null;
  protected m_expandChildren = true;
  /** An expansion that is no longer in here inserts nothing. */
  private readonly m_expansions = new Map<TreeNodeItem, Expansion>();

  constructor(provider: ITreeDataProvider) {
    this.SetDataProvider(provider);
  }

  SetDataProvider(provider: ITreeDataProvider): void {
    if (provider === this.m_dataProvider) return;
    this.m_dataProvider?.RemoveChangesListener(this);
    this.m_dataProvider = provider;
    provider.AddChangesListener(this);
    this._DropRows();
  }

  GetDataProvider(): ITreeDataProvider {
    return this.m_dataProvider;
  }

  GetDisplayCount(): Promise<number> {
    return this._ReadRows((rows) => rows.length);
  }

  GetDisplayNode(index: number): Promise<TreeNodeItem | undefined> {
    return this._ReadRows((rows) => rows[index]);
  }

  FindDisplayNode(node: TreeNodeItem): number {
    return this.m_displayNodeArray?.indexOf(node) ?? -1;
  }

  GetVisibleLoadedDisplayNodes(): readonly TreeNodeItem[] {
    return this.m_displayNodeArray ?? [];
  }

  GetAllLoadedDisplayNodes(): readonly TreeNodeItem[] {
    return this.GetVisibleLoadedDisplayNodes();
  }

  _OnTreeNodeInserted(parent: TreeNodeItem | null, node: TreeNodeItem, position: number): void {
    if (this._ShowsChildrenOf(parent)) this.AddDisplayNode(node, this.GetArrayPosition(parent, position));
  }

  _OnTreeNodeUpdated(oldNode: TreeNodeItem, newNode: TreeNodeItem): void {
    const row = this.FindDisplayNode(oldNode);
    if (row >= 0) this.m_displayNodeArray?.splice(row, 1, newNode);
  }

  /** Removes the rows at once, so that a refresh right after the deletion gets the right count. */
  _OnTreeNodeDeleted(parent: TreeNodeItem | null, node: TreeNodeItem | null): void {
    if (!node || !this.m_displayNodeArray) return;
    if (parent) this.m_expansions.get(parent)?.deleted.add(node);
    this.Collapse(node, false);
    this.RemoveDisplayNode(node);
  }

  _OnFullTreeUpdateRequested(): void {
    this._DropRows();
  }

  _OnTreeUpdateFinished(): void {}

  /**
   * Shows the node's children, and below them the deeper levels that are marked as expanded. Resolves with the number
   * of children once all those rows are there. A node without a row is only marked.
   * @param expandedChild loads the children although the node is marked already
   */
  Expand(node: TreeNodeItem, expandedChild = false): Promise<number> {
    if (node.expanded && !expandedChild) return Promise.Resolve(this.m_expansions.get(node)?.done).Then(() => 0);
    node.expanded = true;
    const isCurrent = () => this.m_expansions.get(node)?.done === done;
    const end = () => isCurrent() && this.m_expansions.delete(node);
    const deleted = new Set<TreeNodeItem>();
    const done: Promise<number> = this.m_dataProvider.GetChildNodes(node).Then((children) => {
      const remaining = children.filter((child) => !deleted.has(child));
      return isCurrent() ? this._ShowChildren(node, remaining) : 0;
    });
    this.m_expansions.set(node, { done, deleted });
    done.Then(end, end);
    return done;
  }

  ExpandAncestors(node: TreeNodeItem): Promise<unknown> {
    return expandAncestors(this, node);
  }

  /** Without `collapseDescendants`, the descendants keep their marks, and the next expansion shows them again. */
  Collapse(node: TreeNodeItem, collapseDescendants = false): Promise<number> {
    if (!node.expanded) return Promise.Resolve(0);
    node.expanded = false;
    this.m_expansions.delete(node);
    const row = this.FindDisplayNode(node);
    if (row < 0) return Promise.Resolve(0);
    const removed = this.m_displayNodeArray?.splice(row + 1, this._FindSubtreeEnd(row) - row - 1) ?? [];
    if (collapseDescendants) for (const descendant of removed) descendant.expanded = false;
    return Promise.Resolve(removed.length);
  }

  CollapseAllNodes(): void {
    const rows = this.m_displayNodeArray;
    if (!rows) return;
    for (const node of rows) node.expanded = false;
    const topLevel = this._TopLevel;
    this.m_displayNodeArray = rows.filter((node) => node.nodeLevel === topLevel);
  }

  /** Inserts a row before the index, or after the last row for -1. */
  public AddDisplayNode(node: TreeNodeItem, index = AT_END): void {
    if (index === AT_END) this.m_displayNodeArray?.push(node);
    else this.m_displayNodeArray?.splice(index, 0, node);
  }

  public RemoveDisplayNode(node: TreeNodeItem): void {
    const row = this.FindDisplayNode(node);
    if (row >= 0) this.m_displayNodeArray?.splice(row, 1);
  }

  /** Returns the row at which the parent's child of that position belongs, or -1 for after the last row. */
  public GetArrayPosition(parent: TreeNodeItem | null, position: number): number {
    const rows = this.GetVisibleLoadedDisplayNodes();
    const parentRow = parent ? this.FindDisplayNode(parent) : -1;
    if (parent && parentRow < 0) return AT_END;
    const childLevel = (parent?.nodeLevel ?? 0) + 1;
    let siblingsPassed = 0;
    for (let row = parentRow + 1; row < rows.length; row++) {
      const { nodeLevel } = rows[row];
      if (nodeLevel < childLevel || (nodeLevel === childLevel && siblingsPassed++ === position)) return row;
    }
    return AT_END;
  }

  /** Returns the node of the next row, or without `checkChildren` the first one after the node's subtree. */
  public GetNextDisplayNode(node: TreeNodeItem, checkChildren = false): TreeNodeItem | undefined {
    const row = this.FindDisplayNode(node);
    if (row < 0) return undefined;
    return this.m_displayNodeArray?.[checkChildren ? row + 1 : this._FindSubtreeEnd(row)];
  }

  IsInDisplayList(node: TreeNodeItem): boolean {
    return this.FindDisplayNode(node) >= 0;
  }

  /** A node without children leaves the rows as they are. */
  SetDisplayRootNode(rootNode: TreeNodeItem | null = null): Promise<number> {
    if (this.m_displayRootNode) this.m_displayRootNode.expanded = false;
    this.m_displayRootNode = null;
    if (rootNode && !rootNode.hasChildren) return Promise.Resolve(0);
    const provider = this.m_dataProvider;
    return (rootNode ? provider.GetChildNodes(rootNode) : provider.GetRootNodes()).Then((nodes) => {
      if (provider !== this.m_dataProvider) return 0;
      const count = this.ProcessDisplayRootNodesResponse(nodes);
      if (count > 0) this.m_displayRootNode = rootNode;
      if (count > 0 && rootNode) rootNode.expanded = true;
      return Promise.All([...this.m_expansions.values()].map(({ done }) => done.Catch(() => 0))).Then(() => count);
    });
  }

  SetExpandChildren(value: boolean): void {
    this.m_expandChildren = value;
  }

  /** Makes the nodes the rows, unless there are none, and returns their number. */
  public ProcessDisplayRootNodesResponse(nodes: TreeNodeItem[] | null | undefined): number {
    if (!nodes?.length) return 0;
    this.m_displayNodeArray = nodes;
    if (this.m_expandChildren) this._ExpandMarked(nodes);
    else for (const node of nodes) node.expanded = false;
    return nodes.length;
  }

  /** The level of the top rows: above 1 while the children of a display root are shown. */
  private get _TopLevel(): number {
    return this.m_displayNodeArray?.[0]?.nodeLevel ?? 1;
  }

  private _DropRows(): void {
    this.m_displayNodeArray = undefined;
    this.m_expansions.clear();
  }

  /** Of several loads from the same provider, the last one to arrive wins. */
  private _ReadRows<T>(read: (rows: TreeNodeItem[]) => T): Promise<T> {
    if (this.m_displayNodeArray) return Promise.Resolve(read(this.m_displayNodeArray));
    const provider = this.m_dataProvider;
    return provider.GetRootNodes().Then((roots) => {
      if (provider !== this.m_dataProvider) return this._ReadRows(read);
      this.m_displayNodeArray = roots;
      return read(roots);
    });
  }

  private _ShowsChildrenOf(parent: TreeNodeItem | null): boolean {
    if (!this.m_displayNodeArray) return false;
    if (!parent) return !this.m_displayRootNode || this._TopLevel === 1;
    return parent.expanded && (parent === this.m_displayRootNode || this.IsInDisplayList(parent));
  }

  /** Returns the first row after the shown descendants of a row, which is the row count if they are the last. */
  private _FindSubtreeEnd(row: number): number {
    const rows = this.GetVisibleLoadedDisplayNodes();
    const { nodeLevel } = rows[row];
    let end = row + 1;
    while (end < rows.length && rows[end].nodeLevel > nodeLevel) end++;
    return end;
  }

  private _ShowChildren(node: TreeNodeItem, children: TreeNodeItem[]): Promise<number> | number {
    const rows = this.m_displayNodeArray;
    const row = this.FindDisplayNode(node);
    if (!rows || row < 0 || !node.expanded) return 0;
    // An insertion notice may have added a child while the list was on its way.
    const shown = new Set(rows.slice(row + 1, this._FindSubtreeEnd(row)));
    const added = shown.size > 0 ? children.filter((child) => !shown.has(child)) : children;
    this.m_displayNodeArray = rows.slice(0, row + 1).concat(added, rows.slice(row + 1));
    return this._ExpandMarked(added).Then(() => added.length);
  }

  /** Never rejects: a branch that cannot be restored must not fail the level above it. */
  private _ExpandMarked(nodes: readonly TreeNodeItem[]): Promise<unknown> {
    const warn = () => LOGW('The children of an expanded tree node could not be loaded.');
    return Promise.All(nodes.filter((node) => node.expanded).map((node) => this.Expand(node, true).Catch(warn)));
  }
}
