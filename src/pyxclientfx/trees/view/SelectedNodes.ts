import type { LoadedRows } from '../model/interfaces';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import type { TreeView } from '../TreeView';

/** Returns where a row is after a change, or undefined if it is gone. */
type RowMove = (row: number) => number | undefined;

/** A list selects positions. This remembers their nodes, so that the selection can follow them when rows move. */
export class SelectedNodes {
  /** May hold rows that are no longer selected. A row that was selected before it was loaded has no entry. */
  private m_nodes = new Map<number, TreeNodeItem>();

  constructor(private readonly m_tree: TreeView) {}

  Remember(row: number, node: TreeNodeItem | null | undefined): void {
    if (node) this.m_nodes.set(row, node);
    else this.m_nodes.delete(row);
  }

  Knows(row: number): boolean {
    return this.m_nodes.has(row);
  }

  /**
   * Moves each selected position to its node's row, without calling a hook. A node without a row is deselected as
   * automatic.
   * @param moveUnloaded moves the positions whose nodes are not known
   */
  Realign(moveUnloaded: RowMove = (row) => row): void {
    const list = this.m_tree.GetListView();
    if (list.GetSelectedItemCount() === 0) return;
    const rows = this.m_tree._GetLoadedRows();
    const before = this.m_nodes;
    const moves = new Map<number, number>();
    const lost: number[] = [];
    let rowsById: Map<number, number> | undefined;
    const findRow = (node: TreeNodeItem, oldRow: number) => {
      if (rows[oldRow]?.id === node.id) return oldRow;
      rowsById ??= findRows(rows, before.values());
      return rowsById.get(node.id);
    };

    this.m_nodes = new Map();
    for (const { index } of list.GetSelectedItems()) {
      const node = before.get(index);
      const row = node ? findRow(node, index) : moveUnloaded(index);
      if (row === undefined) lost.push(index);
      else if (node) this.Remember(row, rows[row]);
      if (row !== undefined && row !== index) moves.set(index, row);
    }
    // The list's own deselection would report the node that now stands at the position.
    for (const row of lost) list.m_selectedItems.remove(list._GenerateIndexIdentifier(row, 0));
    if (moves.size > 0) {
      list._RemapSelectedItems((item) => {
        item.index = moves.get(item.index) ?? item.index;
        return true;
      });
    }
    for (const row of lost) this._ReportDeselected(before.get(row), row);
  }

  private _ReportDeselected(node: TreeNodeItem | undefined, row: number): void {
    if (!node) return;
    node.isSelected = false;
    this.m_tree.OnItemDeselected(node, null, row, true);
  }
}

/** Returns the rows of those nodes that have one, by id. */
function findRows(rows: LoadedRows, nodes: Iterable<TreeNodeItem>): Map<number, number> {
  const wanted = new Set(Array.from(nodes, (node) => node.id));
  const found = new Map<number, number>();
  for (let row = 0; row < rows.length && found.size < wanted.size; row++) {
    const id = rows[row]?.id;
    if (id !== undefined && wanted.has(id)) found.set(id, row);
  }
  return found;
}
