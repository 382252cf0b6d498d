import { CheckBoxState } from '../../core/enums';
import { Promise } from '../../core/Promise';
import { TreeNodeItem } from '../model/TreeNodeItem';
import type { TreeNodeView } from '../rows/TreeNodeView';
import { treeStrings } from '../strings';
import type { TreeView } from '../TreeView';
import type { SelectedNodes } from './SelectedNodes';
import type { TreeCellEditing } from './TreeCellEditing';

/** Fetches the nodes of a tree's rows, and shows them in its row views. */
export class TreeRows {
  /** The width of the widest row since the last expansion or collapse, in a tree without columns. */
  LongestRow = 0;

  constructor(
    private readonly m_tree: TreeView,
    private readonly m_selectedNodes: SelectedNodes,
    private readonly m_editing: TreeCellEditing,
  ) {}

  /** Builds the row views again, for other columns. */
  Rebuild(): void {
    const views = this.m_tree._GetRowViews();
    if (views.length === 0) return;
    this.m_tree.CloseCellEditor();
    for (const view of views) {
      view.RemoveAllViews();
      view.PopulateItemView();
    }
    this.m_tree.GetListView().Update();
  }

  SetCount(count: number): void {
    this.m_selectedNodes.Realign((row) => (row < count ? row : undefined));
    this.m_tree.GetListView().SetItemCount(count, 0);
  }

  /** Right after rows have moved, the view at the item's position still shows another node, so the node decides. */
  FindView(item: TreeNodeItem): TreeNodeView | undefined {
    const tree = this.m_tree;
    const showsItem = (view: TreeNodeView) =>
      view.GetNodeData()?.id === item.id && tree._GetRowView(view.GetRowIndex()) === view;
    return tree._FindItemId(item) === undefined ? undefined : tree._GetRowViews().find(showsItem);
  }

  /** Resolves with the row's node, or with null if it cannot be had. */
  Fetch(row: number): Promise<TreeNodeItem | null> {
    const tree = this.m_tree;
    const fetched = tree.m_displayList?.GetDisplayNode(row) ?? Promise.Resolve(null);
    return fetched
      .Catch(() => tree._GetLoadedItem(row))
      .Then((node) => {
        if (!node || tree.Lifetime.IsEnded) return null;
        const parentState = tree.ShouldPropagateIsChecked() ? node.GetParentNode()?.checkBoxState : undefined;
        if (parentState === CheckBoxState.On || parentState === CheckBoxState.Off) node.checkBoxState = parentState;
        tree.ShouldNodeCheckboxBeChecked(row, node);
        this._AdoptSelection(node, row);
        return node;
      });
  }

  /** A range can select rows before they are loaded. */
  private _AdoptSelection(node: TreeNodeItem, row: number): void {
    if (this.m_selectedNodes.Knows(row) || !this.m_tree.GetListView().IsItemSelected(row)) return;
    this.m_selectedNodes.Remember(row, node);
    node.isSelected = true;
  }

  /** Shows the loading text until the node arrives. A loaded node arrives before anything is drawn, and needs none. */
  ShowPlaceholder(view: TreeNodeView, row: number): void {
    if (this.m_tree._GetLoadedItem(row)) return;
    const placeholder = new TreeNodeItem();
    placeholder.isDisabled = true;
    placeholder.labelItalic = true;
    placeholder.displayLabel = `${treeStrings.Texts.LABEL_Loading}...`;
    this._Configure(view, placeholder, row);
  }

  ShowNode(view: TreeNodeView, node: TreeNodeItem, row: number): void {
    const list = this.m_tree.GetListView();
    if (node.isSelected && !list.IsItemSelected(row) && this.m_tree._GetLoadedItem(row) === node) {
      // The node may be selected at the position that it had before a change notice.
      this.m_selectedNodes.Realign();
      list._SelectItem(row, 0, false, true);
    }
    this._Configure(view, node, row);
  }

  private _Configure(view: TreeNodeView, node: TreeNodeItem, row: number): void {
    this.m_editing.BeforeRowShows(view, node);
    view.ConfigureNode(node, row);
  }

  /** Widens the list of a tree without columns to its widest row. */
  FitWidth(): void {
    const tree = this.m_tree;
    if (tree.GetColumnCount() > 0 || this.LongestRow <= 0) return;
    tree.GetListView().SetWidth(Math.max(tree.GetWidth(), this.LongestRow));
  }
}
