import { LatestRequest } from '../../core/lifetime/LatestRequest';
import { LOGW } from '../../core/log';
import type { PropertyRecord } from '../../properties/PropertyRecord';
import { CellEditor } from '../base/CellEditor';
import { TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import type { TableView } from '../TableView';
import { recordOf } from './cells';
import type { TableRowItem } from './TableRowItem';
import type { TableRowView } from './TableRowView';

interface OpenEditor {
  editor: CellEditor;
  view: TableRowView;
  item: TableRowItem;
}

/** The editing of a table's cells. A press marks a cell, and the next press on its row opens the editor there. */
export class CellEditing {
  /** The list position and the display index of the marked cell, or -1. */
  Row = -1;
  Column = -1;
  private m_open: OpenEditor | null = null;
  private readonly m_marking: LatestRequest;

  constructor(private readonly m_table: TableView) {
    this.m_marking = new LatestRequest(m_table.Lifetime);
  }

  get IsOpen(): boolean {
    return this.m_open !== null;
  }

  /** Marks the cell when its row arrives. A cell that can't be edited leaves the mark where it is. */
  Mark(row: number, column: number): void {
    if (row === this.Row && column === this.Column) return;
    const table = this.m_table;
    const shown = table._GetLoadedItemAt(row);
    if (!this.m_open && shown && !this._FindEditableRecord(shown, column)) return;
    table.CloseCellEditor();
    this.m_marking.Track(table._GetItem(table._LookupItemId(row))).Then(
      (item) => {
        if (!item || !this._FindEditableRecord(item, column)) return;
        this.Row = row;
        this.Column = column;
      },
      () => LOGW(`Row ${row} of a table could not be loaded for editing.`),
    );
  }

  OnRowPressed(item: TableRowItem, position: number): void {
    if (position === this.Row && !this.m_open) this.m_table.ActivateCellEditor(item);
    else if (position !== this.Row && this.m_open) this.m_table.CloseCellEditor();
  }

  /** Closes the editor if its row view is about to show another row. */
  OnRowConfigured(view: TableRowView, position: number, item?: TableRowItem): void {
    const open = this.m_open;
    if (open?.view === view && (position !== this.Row || (item && item !== open.item))) this.m_table.CloseCellEditor();
  }

  Open(item: TableRowItem): void {
    const table = this.m_table;
    const view = table._GetRowView(this.Row);
    const cell = view?.m_rowCells[this.Column];
    const description = table.GetDisplayColumn(this.Column)?.ColumnDescription.propertyDescription;
    const record = this._FindEditableRecord(item, this.Column);
    if (!view || !cell?.m_textView || !description || !record) return;
    this._RemoveEditor();
    const editor = new CellEditor(table, { row: view, cell, covered: cell.m_textView, description, record });
    this.m_open = { editor, view, item };
    editor.Activate();
  }

  /** Text that was typed is committed while the cell is still marked. */
  Close(): void {
    this._RemoveEditor();
    this.m_marking.Cancel();
    this.Row = -1;
    this.Column = -1;
  }

  private _RemoveEditor(): void {
    const editor = this.m_open?.editor;
    this.m_open = null;
    editor?.Close();
  }

  private _FindEditableRecord(item: TableRowItem, displayIndex: number): PropertyRecord | undefined {
    const column = this.m_table.GetDisplayColumn(displayIndex);
    if (column?.ColumnDescription.type !== TABLE_COLUMN_TYPE.PROPERTY) return undefined;
    const record = recordOf(item.cells?.[column.ColumnIndex]);
    return record?.IsReadonly ? undefined : record;
  }
}
