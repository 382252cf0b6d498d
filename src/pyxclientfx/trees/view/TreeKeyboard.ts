/*
 * Puts the tree's own keys behind the list's key handling. The list sees each key first, and only
 * a key that it doesn't handle goes on to the selected row. Moves can end on a row whose node is
 * not loaded yet, so both paths finish by waiting for that node and selecting again.
 */
import { _GetKeyboard } from '../../core/input/Keyboard';
import type { KeyEvent } from '../../core/input/KeyEvent';
import type { TreeNodeView } from '../rows/TreeNodeView';
import type { TreeView } from '../TreeView';

/**
 * The keys of a tree. The list moves the selection; Right and Left expand and collapse the selected row, Space checks
 * it, and Enter presses it.
 */
export class TreeKeyboard {
  constructor(private readonly m_tree: TreeView) {
    const list = m_tree.GetListView();
    list.SetFocusable(true);
    list.IsArrowKeySelectionNavigationEnabled = true;
    // Bound before `OnKeyDown` is replaced; calling the list's method later would run the
    // replacement again without end.
    const navigate = list.OnKeyDown.bind(list);
    list.OnKeyDown = (event) => {
      if (!navigate(event)) return this._OnRowKey(event);
      this._SelectOnceLoaded();
      return true;
    };
  }

  /** A selection is reported only with its node, so a jump to a row that is not loaded is repeated when it is. */
  private _SelectOnceLoaded(): void {
    const tree = this.m_tree;
    const list = tree.GetListView();
    const { index } = list.GetLastSelectedItem();
    if (index < 0 || tree._GetLoadedItem(index)) return;
    tree.Lifetime.Guard(tree._GetItem(index)).Then((node) => {
      // The user may have moved on while the node was loading; a late answer must not pull the
      // selection back.
      if (!node || list.GetLastSelectedItem().index !== index) return;
      list._ResetSelection(true, false);
      tree.m_rowSelection.JumpTo(index);
      // Repeats for wherever the jump ended, and stops once that row is loaded or nothing is
      // selected.
      this._SelectOnceLoaded();
    });
  }

  private _OnRowKey({ Code, IsRepeat }: KeyEvent): boolean {
    const list = this.m_tree.GetListView();
    const { index } = list.GetLastSelectedItem();
    const node = this.m_tree._GetLoadedItem(index);
    const row = node && this.m_tree.GetNodeView(node);
    if (!row) return false;
    const { Left, Right, Space, Enter } = _GetKeyboard().KeyCodes;
    if (Code === Left || Code === Right) return this._OnSideKey(row, Code === Right);
    if (Code !== Space && Code !== Enter) return false;
    // A held key counts as handled but does nothing more, so holding Space doesn't keep toggling
    // the check box.
    if (IsRepeat) return true;
    if (Code === Space && row.ShouldDisplayCheckBox()) row._OnCheckBoxPressed();
    else if (Code === Enter && !node.isDisabled && !row.OnCellItemPressed(0)) this.m_tree._OnItemPressed(node, index);
    return true;
  }

  private _OnSideKey(row: TreeNodeView, isRight: boolean): boolean {
    const tree = this.m_tree;
    if (!tree._ExpandsByKeyboard()) return false;
    // Right on a collapsed row or Left on an expanded one changes the row; otherwise the key moves
    // the selection.
    if (row.HasChildren() && row.IsExpanded() !== isRight) return row._OnExpandCollapsePressed();
    const parent = row.GetNodeData().GetParentNode();
    // Children follow their parent directly: Right on expanded row 4 goes to row 5, while Left on
    // row 5 goes back to its parent in row 4.
    const firstChildRow = row.HasChildren() ? row.GetRowIndex() + 1 : undefined;
    const target = isRight ? firstChildRow : parent ? tree._FindItemId(parent) : undefined;
    if (target !== undefined && !tree._GetLoadedItem(target)?.isDisabled) {
      tree.GetListView()._SelectAndShow(target);
      this._SelectOnceLoaded();
    }
    return true;
  }
}
