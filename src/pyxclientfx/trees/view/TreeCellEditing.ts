/*
 * Edits one tree cell at a time, in two steps. A press on an editable cell marks it, and the press
 * of its row then asks the tree to activate an editor for the mark. A commit closes the editor,
 * reports the value to the tree and updates the row view or the node. The single mark is the
 * shared state: it ties the editor to a node, a view, a row and a column, and closing clears it.
 */
import { toText } from '../../properties/converters/comparison';
import type { PropertyDescription } from '../../properties/PropertyDescription';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { CellEditor } from '../../tables/base/CellEditor';
import { recordOf } from '../../tables/rows/cells';
import type { TreeNodeItem } from '../model/TreeNodeItem';
import type { TreeNodeView } from '../rows/TreeNodeView';
import type { TreeView } from '../TreeView';

/** The cell that was pressed. Its node and view are kept, because its row may scroll away during the edit. */
interface MarkedCell {
  readonly node: TreeNodeItem;
  readonly view: TreeNodeView;
  readonly row: number;
  readonly displayIndex: number;
  editor?: CellEditor;
}

/** Edits a tree's cells in place. A press marks a cell, and the row's press that follows opens its editor. */
export class TreeCellEditing {
  private m_marked: MarkedCell | null = null;

  constructor(private readonly m_tree: TreeView) {}

  private get _Editor(): CellEditor | undefined {
    return this.m_marked?.editor;
  }

  OnCellPressed(view: TreeNodeView, displayIndex: number): void {
    // A press inside the cell that is being edited must not close its own editor.
    if (this._Editor && this.m_marked?.view === view && this.m_marked.displayIndex === displayIndex) return;
    if (this._Editor) this.m_tree.CloseCellEditor();
    const node = view.GetNodeData();
    const record = this._FindCellRecord(view, node, displayIndex);
    // The first displayed column can be edited if the node allows it, even with a readonly record
    // or none; other columns need a writable record.
    const isEditable = (displayIndex === 0 && node.isEditable) || (record && !record.IsReadonly);
    if (isEditable) this.m_marked = { node, view, row: view.GetRowIndex(), displayIndex };
  }

  OnRowPressed(node: TreeNodeItem, row: number): void {
    if (this.m_marked?.row === row) {
      if (!this._Editor) this.m_tree.ActivateCellEditor(node);
    } else if (this._Editor) this.m_tree.CloseCellEditor();
  }

  /** Ends the edit before its row view is reused. */
  BeforeRowShows(view: TreeNodeView, node: TreeNodeItem): void {
    // Nodes are compared by identity, so showing the same node again in this view leaves the edit
    // open.
    if (this.m_marked?.view === view && this.m_marked.node !== node) this.m_tree.CloseCellEditor();
  }

  Activate(node: TreeNodeItem): void {
    const marked = this.m_marked;
    if (!marked) return;
    const { view, displayIndex } = marked;
    const description = this.m_tree.GetDisplayColumn(displayIndex)?.m_columnDescription.propertyDescription;
    const cell = view.GetNodeCell(displayIndex);
    // The record that the cell already shows comes first; the lookup serves cells that hold none.
    const record = cell?.m_primaryCell?.m_propertyRecord ?? this._FindCellRecord(view, node, displayIndex);
    const covered = cell?.m_primaryCell?.m_cellTextViews ?? cell?.m_textView;
    if (!description || !cell || !record || !covered) return;
    view.RemoveEditor(displayIndex);
    // The editor is stored in the mark before it is activated, so `_Editor` already finds it if
    // activation leads back here.
    marked.editor = new CellEditor(this.m_tree, { row: view, cell, covered, description, record });
    marked.editor.Activate();
  }

  Commit(record: PropertyRecord, description: PropertyDescription, value: unknown): void {
    // Closing clears `m_marked`, so the mark is held here for the row and column below. Without a
    // mark, both are reported as -1.
    const marked = this.m_marked;
    if (marked) this.m_tree.CloseCellEditor();
    this.m_tree._OnPropertyValueChanged(record, description, value, marked?.row ?? -1, marked?.displayIndex ?? -1);
    // After scrolling, the view may show another node. Then only an edited label, in column 0, is
    // written to the node itself.
    if (marked && marked.view.GetNodeData() === marked.node) {
      marked.view._OnPropertyValueChanged(record, description, value, marked.displayIndex);
    } else if (marked?.displayIndex === 0) marked.node.displayLabel = toText(value);
    this.m_tree.Refresh();
  }

  /** The mark goes last: the editor commits typed text while it closes. */
  Close(): void {
    this._Editor?.Close();
    this.m_marked = null;
  }

  private _FindCellRecord(view: TreeNodeView, node: TreeNodeItem, displayIndex: number): PropertyRecord | undefined {
    const column = this.m_tree.GetDisplayColumn(displayIndex);
    return recordOf(column && view.GetCellItem(node, column.ColumnIndex, column.m_columnDescription.key));
  }
}
