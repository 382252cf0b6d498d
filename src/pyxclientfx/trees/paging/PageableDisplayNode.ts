import type { Promise } from '../../core/Promise';
import { removeFirst } from '../../core/registrations';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import type { CancellationToken } from './CancellationToken';

/** A page of children that has been requested and has not arrived. */
export interface PageLoad {
  readonly start: number;
  readonly token: CancellationToken;
  readonly placed: Promise<void>;
}

/** Where a row stands in the hierarchy. */
interface RowPlace {
  readonly parent: PageableDisplayNode;
  /** The child position. */
  readonly position: number;
  /** The row, counted below the parent. */
  readonly row: number;
}

/**
 * One node of a paged list's mirror of the hierarchy. Its loaded children may have gaps, so that a jump to a far row
 * loads one page, and not all the pages before it.
 */
export class PageableDisplayNode {
  IsChildrenCountResolved = false;
  /** The pages on their way. A reset forgets them, and they are dropped when they arrive. */
  PageLoads: PageLoad[] = [];
  /** The expansion that waits for its count. */
  PendingExpansion: Promise<number> | null = null;
  /** A count is dropped if this number changes while it is on its way. */
  TimesCollapsed = 0;
  private m_children: PageableDisplayNode[] = [];
  private m_expandedChildren: PageableDisplayNode[] = [];
  private m_childrenCount = 0;
  private m_expanded = false;

  /**
   * @param Item null only for the tree root, like the parent
   * @param Index the position among the parent's children
   * @param childrenCount negative if unknown; a node with a count starts expanded
   */
  constructor(
    public Item: TreeNodeItem | null,
    readonly Parent: PageableDisplayNode | null,
    public Index: number,
    childrenCount = -1,
  ) {
    if (childrenCount >= 0) this.ChildrenCount = childrenCount;
  }

  get IsRoot(): boolean {
    return this.Parent === null;
  }

  /** Names the node in log lines. It uses the id, because a label can be text that a user typed. */
  get Label(): string {
    return this.Item ? `#${this.Item.id}` : '*Root*';
  }

  get IsExpanded(): boolean {
    return this.m_expanded;
  }

  get ChildrenCount(): number {
    return this.m_childrenCount;
  }

  /** Storing a count resolves and expands the node. */
  set ChildrenCount(count: number) {
    this.m_childrenCount = count;
    this.IsChildrenCountResolved = true;
    if (this.m_expanded) return;
    this.m_expanded = true;
    const expandedSiblings = this.Parent?.m_expandedChildren;
    expandedSiblings?.splice(countBefore(expandedSiblings, this.Index), 0, this);
  }

  /** The loaded children, by position. */
  get Children(): readonly PageableDisplayNode[] {
    return this.m_children;
  }

  /** The expanded children, by position. All other children take exactly one row. */
  get ExpandedChildren(): readonly PageableDisplayNode[] {
    return this.m_expandedChildren;
  }

  /** The number of rows below the node, as far as the known counts tell. */
  get KnownRowCount(): number {
    return this.CountRowsBefore(Number.POSITIVE_INFINITY);
  }

  /** Returns the number of rows that the children before a position take, with their shown descendants. */
  CountRowsBefore(position: number): number {
    let rows = Math.min(position, this.m_childrenCount);
    for (const child of this.m_expandedChildren) {
      if (child.Index >= position) break;
      rows += child.KnownRowCount;
    }
    return rows;
  }

  /** Finds a row below the node. It steps over the expanded children only, because all others take one row each. */
  LocateRow(row: number): RowPlace {
    let position = row;
    for (const child of this.m_expandedChildren) {
      if (position <= child.Index) break;
      const rowBelowChild = position - child.Index - 1;
      const childRows = child.KnownRowCount;
      if (rowBelowChild < childRows) return child.LocateRow(rowBelowChild);
      position -= childRows;
    }
    return { parent: this, position, row };
  }

  /** Returns the child at a position, if it is loaded. */
  GetChild(position: number): PageableDisplayNode | null {
    const child = this.m_children[countBefore(this.m_children, position)];
    return child?.Index === position ? child : null;
  }

  /** False once the parent has collapsed, or the node has been deleted. */
  get IsLoaded(): boolean {
    return !this.Parent || this.Parent.GetChild(this.Index) === this;
  }

  /** Whether the node is still loaded below that one: a collapse, a deletion or a reload cuts it off. */
  IsBelow(ancestor: PageableDisplayNode | null): boolean {
    return this.IsLoaded && (this.Parent === ancestor || Boolean(this.Parent?.IsBelow(ancestor)));
  }

  /** Adds the loaded descendants to a map, by the ids of their items. */
  IndexDescendants(nodes: Map<number, PageableDisplayNode>): void {
    for (const child of this.m_children) {
      if (child.Item) nodes.set(child.Item.id, child);
      child.IndexDescendants(nodes);
    }
  }

  /** Returns the position after the last child that is loaded before the given position. */
  FindGapStart(position: number): number {
    return (this.m_children[countBefore(this.m_children, position) - 1]?.Index ?? -1) + 1;
  }

  /** Loads a child, unless one is loaded there: rows, selection and expansion depend on the item that came first. */
  PlaceChild(item: TreeNodeItem, position: number): void {
    const slot = countBefore(this.m_children, position);
    if (this.m_children[slot]?.Index === position) return;
    this.m_children.splice(slot, 0, new PageableDisplayNode(item, this, position));
  }

  /** Adds a new child. If it would not follow a loaded one, it only counts, and comes with its page. */
  InsertChild(item: TreeNodeItem, position: number): void {
    this._ShiftChildren(position, 1);
    this.m_childrenCount++;
    if (this.FindGapStart(position) === position) this.PlaceChild(item, position);
  }

  RemoveChild(child: PageableDisplayNode): void {
    removeFirst(this.m_children, child);
    removeFirst(this.m_expandedChildren, child);
    this._ShiftChildren(child.Index, -1);
    this.m_childrenCount--;
  }

  /** Removes a child of unknown position. The children after the first gap may have moved, so they are dropped. */
  RemoveUnloadedChild(): void {
    if (this.m_childrenCount > 0) this.m_childrenCount--;
    const kept = this.m_children.filter((child, slot) => child.Index === slot);
    this.m_children = kept;
    this.m_expandedChildren = kept.filter((child) => child.IsExpanded);
  }

  /** Forgets the count and the loaded children. With the flag it also collapses, even if the count is still on its way. */
  Reset(resetExpandedFlag: boolean): void {
    if (resetExpandedFlag) {
      this.TimesCollapsed++;
      this.PendingExpansion = null;
    }
    if (resetExpandedFlag && this.m_expanded) {
      this.m_expanded = false;
      removeFirst(this.Parent?.m_expandedChildren, this);
    }
    this.m_childrenCount = 0;
    this.IsChildrenCountResolved = false;
    this.m_children = [];
    this.m_expandedChildren = [];
    this.PageLoads = [];
  }

  private _ShiftChildren(fromPosition: number, distance: number): void {
    for (const child of this.m_children.slice(countBefore(this.m_children, fromPosition))) child.Index += distance;
  }
}

/** Returns how many of the nodes, which are sorted by position, stand before the position. */
function countBefore(nodes: readonly PageableDisplayNode[], position: number): number {
  let low = 0;
  let high = nodes.length;
  while (low < high) {
    const middle = (low + high) >>> 1;
    if (nodes[middle].Index < position) low = middle + 1;
    else high = middle;
  }
  return low;
}
