import { Promise } from '../../core/Promise';
import { ancestorsOf } from '../model/expandAncestors';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import { walkLevel } from '../model/walkHierarchy';
import type { TreeView } from '../TreeView';
import type { SelectedNodes } from './SelectedNodes';

/** Expands and collapses a tree's nodes through its display list, and keeps the selection and the marks in step. */
export class TreeExpansion {
  constructor(
    private readonly m_tree: TreeView,
    private readonly m_selectedNodes: SelectedNodes,
  ) {}

  Expand(item: TreeNodeItem, refresh: boolean): Promise<number> {
    const tree = this.m_tree;
    const expansion = tree.m_displayList?.Expand(item) ?? Promise.Resolve(0);
    // The flat list marks the item at once, so the user can collapse it again before its children arrive.
    const wasMarked = item.expanded;
    return tree.Lifetime.Guard(expansion).Then(
      (added) => {
        this._ShowState(item, tree.m_displayList?.IsExpanded?.(item) ?? (item.expanded || !wasMarked));
        if (added === 0) return 0;
        const itemRow = tree._FindItemId(item) ?? Number.POSITIVE_INFINITY;
        this.m_selectedNodes.Realign((row) => (row > itemRow ? row + added : row));
        if (refresh) tree.Refresh();
        return added;
      },
      (reason) => {
        this._ShowState(item, item.expanded);
        return Promise.Reject(reason);
      },
    );
  }

  Collapse(item: TreeNodeItem): Promise<number> {
    const tree = this.m_tree;
    this.m_selectedNodes.Realign();
    const itemRow = tree._FindItemId(item) ?? Number.POSITIVE_INFINITY;
    this._DeselectDescendants(item, itemRow);
    return tree.Lifetime.Guard(tree.m_displayList?.Collapse(item, false) ?? Promise.Resolve(0)).Then((removed) => {
      this.m_selectedNodes.Realign((row) => {
        if (row <= itemRow) return row;
        return row > itemRow + removed ? row - removed : undefined;
      });
      this._ShowState(item, false);
      tree.Refresh();
      return removed;
    });
  }

  /** Leaves only the top rows, and deselects the others. It doesn't refresh. */
  CollapseAll(): void {
    const tree = this.m_tree;
    const hasSelection = tree.GetListView().GetSelectedItemCount() > 0;
    const rowsBefore = hasSelection ? tree._GetLoadedRows().length : 0;
    tree.m_displayList?.CollapseAllNodes();
    const rows = tree._GetLoadedRows();
    for (const node of rows) if (node) node.expanded = false;
    if (rows.length < rowsBefore) this.m_selectedNodes.Realign(() => undefined);
  }

  /** Expands the item's ancestors, and then calls the function; not if an expansion fails. */
  Reveal(item: TreeNodeItem, onRevealed: () => void): void {
    const { m_displayList: displayList, Lifetime } = this.m_tree;
    if (!displayList) return;
    Lifetime.Guard(displayList.ExpandAncestors(item)).Then(
      () => {
        // The paged list leaves the marks to the view.
        for (const ancestor of ancestorsOf(item)) ancestor.expanded ||= displayList.FindDisplayNode(ancestor) >= 0;
        onRevealed();
      },
      () => {},
    );
  }

  ScrollTo(item: TreeNodeItem): void {
    const tree = this.m_tree;
    const displayList = tree.m_displayList;
    if (!displayList || displayList.FindDisplayNode(item) < 0) return;
    tree.Refresh();
    // The list has the row only once the refresh has its count, which arrives before this one.
    tree.Lifetime.Guard(displayList.GetDisplayCount()).Then(() => {
      const row = displayList.FindDisplayNode(item);
      if (row >= 0) tree.GetListView().ScrollItemIntoView(row, 0);
    });
  }

  WithRoots(use: (roots: TreeNodeItem[]) => void): void {
    this.m_tree.GetDataProvider()?.GetRootNodes().Then(this.m_tree.Lifetime.Bind(use));
  }

  /** One step of a walk through the hierarchy, which ends when the tree is destroyed. */
  Walk(
    nodes: readonly TreeNodeItem[],
    visit: (node: TreeNodeItem) => void,
    next: (nodes: TreeNodeItem[]) => void,
  ): void {
    walkLevel(this.m_tree.GetDataProvider(), nodes, visit, this.m_tree.Lifetime.Bind(next));
  }

  /** Also ends the item's loading display, whether or not its row is still on the screen. */
  private _ShowState(item: TreeNodeItem, isExpanded: boolean): void {
    const view = this.m_tree.GetNodeView(item);
    item.expanded = isExpanded;
    view?.SetExpanded(isExpanded);
    if (!item.isLoading) return;
    item.isLoading = false;
    if (view) view.SetStopLoading();
    else this.m_tree.BlockViewInteraction(false);
  }

  private _DeselectDescendants(item: TreeNodeItem, itemRow: number): void {
    const list = this.m_tree.GetListView();
    if (list.GetSelectedItemCount() === 0) return;
    const rows = this.m_tree._GetLoadedRows();
    for (let row = itemRow + 1; row < rows.length; row++) {
      const node = rows[row];
      if (node && node.nodeLevel <= item.nodeLevel) break;
      if (node) list._DeselectItem(row, 0, true);
    }
  }
}
