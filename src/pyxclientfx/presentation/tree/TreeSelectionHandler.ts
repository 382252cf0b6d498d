import { PyxClientFx } from '../../core/facade/PyxClientFx';
import type { TreeNodeItem } from '../../trees/model/TreeNodeItem';
import type { TreeView } from '../../trees/TreeView';
import type { NavNodeKey } from '../keys/NavNodeKey';
import type { NavNodeKeySet } from '../keys/NavNodeKeySet';
import { ListSelectionHandler, type SelectionMethods } from '../selection/ListSelectionHandler';
import type { SelectionChangeEvent } from '../selection/SelectionChangeEvent';
import { TreeDataProvider } from './TreeDataProvider';

/** Joins a tree to the main level of the unified selection, which then alone decides which rows show as selected. */
export abstract class TreeSelectionHandler extends ListSelectionHandler<TreeNodeItem, TreeView> {
  GetNavNodeKeyFromItem(item: TreeNodeItem): NavNodeKey {
    return TreeDataProvider.GetINavNodeFromTreeNodeItem(item).Key;
  }

  /** The rows ask `IsItemSelected` when the refresh configures them. */
  override _Select(event: SelectionChangeEvent, _keys: NavNodeKeySet): void {
    const tree = this.m_view;
    if (!tree || event.IsSubSelection) return;
    tree.GetListView().ResetSelection();
    tree.Refresh();
  }

  /** While the user's new selection is being made, the unified selection still holds the old one. */
  IsItemSelected(item: TreeNodeItem): boolean {
    if (this.IsInSelectionChange) return item.isSelected;
    return PyxClientFx.Selection.Selection.Contains(this.GetNavNodeKeyFromItem(item));
  }

  protected override _CreateForwarders(): SelectionMethods<TreeNodeItem> & Pick<TreeView, 'IsItemSelected'> {
    return { ...super._CreateForwarders(), IsItemSelected: (item) => this.IsItemSelected(item) };
  }

  protected override _PrepareView(tree: TreeView): void {
    super._PrepareView(tree);
    tree.SetShouldPropagateIsSelected(false);
  }
}
