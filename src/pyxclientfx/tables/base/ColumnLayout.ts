import { SplitterControl } from '../../controls/splitters/SplitterControl';
import type { ContainerView } from '../../views/ContainerView';
import type { View } from '../../views/View';
import type { FilterableColumn } from '../columns/FilterableColumn';
import type { TableViewBase } from '../TableViewBase';

/** Fills a table's header row, and keeps the widths of the columns, the header cells and the list in step. */
export class ColumnLayout {
  /** By display index. */
  private m_headerCells: View[] = [];
  /** True while widths are being changed. Layout reports are ignored meanwhile. */
  private m_isBusy = false;

  constructor(private readonly m_table: TableViewBase) {}

  /** Gives each column its described width again, and creates the header cells and splitters. */
  SetUpHeader(header: ContainerView): void {
    const table = this.m_table;
    const columns = table.DisplayedColumns;
    this.m_headerCells = [];
    header.RemoveAllViews();
    if (columns.length === 0) return;
    const total = sum(columns.map(describedWidth));
    for (const column of columns) {
      column.m_trueWidth = describedWidth(column);
      column.m_widthRatio = total > 0 ? column.m_trueWidth / total : 1 / columns.length;
      column.m_filterIconView = null;
    }
    this._SetContentWidth(total);
    if (!table.m_showColumnHeaders) {
      header.Hide();
      return;
    }
    header.Show();
    const views = columns.flatMap((column) => this._CreateHeaderViews(column));
    // The cells leave no room for a splitter after the last one. Bound to the right edge, it would have no width.
    const endsWithCell = views.at(-1) === this.m_headerCells.at(-1);
    header.FillH(views, 0, 0, endsWithCell ? 0 : null, 0);
  }

  FindHeaderCell(displayIndex: number): View | null {
    return this.m_headerCells[displayIndex] ?? null;
  }

  SetWidthDirectly(displayIndex: number, width: number): void {
    const table = this.m_table;
    const column = table.GetDisplayColumn(displayIndex);
    if (!column) return;
    column.m_trueWidth = Math.round(width);
    if (!table.m_proportionalColumnResizing) this._SetContentWidth(this._SumWidths());
    this.FindHeaderCell(displayIndex)?.SetWidth(this._GetHeaderCellWidth(column));
  }

  /** The column and those to its right share the change. */
  SetWidthProportionally(displayIndex: number, width: number): void {
    const table = this.m_table;
    const resized = table.GetDisplayColumn(displayIndex);
    if (!resized) return;
    const total = this._SumWidths() - resized.m_trueWidth + width;
    if (total <= 0) return;
    const affected = table.DisplayedColumns.slice(displayIndex);
    for (const column of affected) column.m_widthRatio = (column === resized ? width : column.m_trueWidth) / total;
    this._ApplyRatios(affected, this._GetInnerWidth(table.GetWidth()));
  }

  /** Shares a new width of the table among the columns. Returns false if that doesn't apply now. */
  FitToWidth(tableWidth: number): boolean {
    const table = this.m_table;
    if (!table.m_proportionalColumnResizing || this.m_isBusy || !table.IsVisible()) return false;
    const width = this._GetInnerWidth(tableWidth);
    this._SetContentWidth(width);
    table.m_bottomSpacer.SetWidth(width);
    this._ApplyRatios(table.DisplayedColumns, width);
    return true;
  }

  /** Returns the display index at which a dragged header cell would land. */
  ProposePlace(displayIndex: number, x: number, startX: number): number {
    const table = this.m_table;
    const left = (index: number) => table.GetColumnLeftPosition(index) ?? Number.NaN;
    const right = (index: number) => table.GetColumnRightPosition(index) ?? Number.NaN;
    const middle = (index: number) => (left(index) + right(index)) / 2;
    if (x >= left(displayIndex) && x <= right(displayIndex)) return displayIndex;
    if (x < startX) {
      for (let i = table._GetLowestReorderColumn(); i < displayIndex; i++) if (middle(i) > x) return i;
    } else {
      for (let i = table.GetColumnCount() - 1; i > displayIndex; i--) if (middle(i) < x) return i;
    }
    return displayIndex;
  }

  private _CreateHeaderViews(column: FilterableColumn): View[] {
    const table = this.m_table;
    const index = column.m_displayIndex;
    const cell = table._CreateColumnHeader(this._GetHeaderCellWidth(column), column, index);
    this.m_headerCells.push(cell);
    const endsAtTableEdge = table.m_proportionalColumnResizing && index === table.GetColumnCount() - 1;
    if (!table.m_manualColumnResizing || endsAtTableEdge) return [cell];
    return [cell, table._CreateColumnSplitter(index, table.m_delayedColumnResizing)];
  }

  /** A splitter takes half of its width from each neighbour. */
  private _GetHeaderCellWidth({ m_trueWidth, m_displayIndex }: FilterableColumn): number {
    if (!this.m_table.m_manualColumnResizing) return m_trueWidth;
    const isOuter = m_displayIndex === 0 || m_displayIndex === this.m_table.GetColumnCount() - 1;
    return Math.max(0, m_trueWidth - SplitterControl.GetDefaultSize() / (isOuter ? 2 : 1));
  }

  private _ApplyRatios(columns: readonly FilterableColumn[], width: number): void {
    this.m_isBusy = true;
    try {
      for (const column of columns)
        this.m_table.SetColumnWidthDirectly(column.m_displayIndex, width * column.m_widthRatio);
    } finally {
      this.m_isBusy = false;
    }
  }

  private _GetInnerWidth(tableWidth: number): number {
    return Math.max(0, tableWidth - 2 * this.m_table.GetBorderWidth());
  }

  private _SumWidths(): number {
    return sum(this.m_table.DisplayedColumns.map((column) => column.m_trueWidth));
  }

  private _SetContentWidth(width: number): void {
    this.m_table.m_listView.SetWidth(width);
    this.m_table.m_header?.SetWidth(width);
  }
}

function describedWidth(column: FilterableColumn): number {
  return column.ColumnDescription.width || 0;
}

function sum(numbers: number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}
