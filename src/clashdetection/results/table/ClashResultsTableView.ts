import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { SelectionMode, SortDirection } from '../../../pyxclientfx/core/enums';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGW } from '../../../pyxclientfx/core/log';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import type { PropertyRecord } from '../../../pyxclientfx/properties/PropertyRecord';
import { showSortState } from '../../../pyxclientfx/tables/header/createTableHeaderCell';
import { ItemsTableDataProvider } from '../../../pyxclientfx/tables/rows/ItemsTableDataProvider';
import type { TableRowItem } from '../../../pyxclientfx/tables/rows/TableRowItem';
import { TableView } from '../../../pyxclientfx/tables/TableView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import type { SortableList } from '../../../yarrowui/sorting/SortOptionsView';
import { parseUtc } from '../../core/dates';
import type { ColumnValue } from '../../core/messages';
import type { StatusCounts } from '../messages';
import { extractColumnValues, type ResultRecord } from '../rows/ResultRecord';
import { LOCAL_EDIT_ICON, RESULT_COLUMNS, type ResultColumnKey } from '../rows/resultColumns';
import { queryResults, type ReportIds } from '../rows/resultQueries';
import { addUpStatuses } from '../rows/statusCounts';
import { ClashResultsTableViewConfig, SYNC_STATUS_KEY } from './ClashResultsTableViewConfig';

/** The statement orders the rows by this column. */
const LOAD_ORDER_KEY = 'CreatedDate';

/** In a narrower table, the columns with little content shrink, so that the subject shows without scrolling. */
const COMPACT_BELOW = 960;
const COMPACT_WIDTHS = new Map([
  [SYNC_STATUS_KEY, 32],
  ['Id', 72],
  ['Result', 110],
]);

/** The columns that sort by a number. Their texts would put 10.00 before 9.00, and C-10000 before C-9999. */
const SORT_VALUES: Partial<Record<ResultColumnKey, (result: ResultRecord) => number>> = {
  Id: ({ clashId }) => Number(/\d+$/.exec(clashId)?.[0] ?? -1),
  Clearance: ({ clearance }) => clearance ?? -1,
  CreatedDate: ({ createdOn }) => parseUtc(createdOn)?.getTime() ?? 0,
};

/** The table of clash results. It reloads on the refresh message; each row's `data` is a `ResultRecord`. */
export class ClashResultsTableView extends TableView implements SortableList {
  private clashResultsStatusCounts = countStatuses([]);
  private m_rows: ItemsTableDataProvider;
  private m_results: readonly ResultRecord[] = [];
  private m_reportIds: ReportIds = null;
  private readonly m_load = new LatestRequest(this.Lifetime);

  constructor() {
    super(ClashResultsTableViewConfig.columns);
    this._SetupTable();
    this.Lifetime.OnMessage('ClashDetection.Message.RefreshDataAndReloadTable', (reportIds) => {
      this.m_reportIds = Array.isArray(reportIds) ? reportIds : null;
      this._Load(this._SetLoading(true));
    });
    this.Lifetime.OnMessage('ClashDetection.Message.ResultsChangedElsewhere', () => this._Load());
  }

  /** Hook, called with true before a load and with false after it. The load waits for the promise. */
  _SetLoading(_isLoading: boolean): Promise<void> {
    return Promise.Resolve();
  }

  /** Hook, called with the key of the sorted column, or without one when a load has restored the original order. */
  OnSortChanged(_key: string | undefined, _isDescending: boolean): void {}

  /** Hook, called when a load has brought another name for the selected result. */
  OnSelectedResultRenamed(_result: ResultRecord): void {}

  GetClashResultsStatusCounts(): StatusCounts {
    return this.clashResultsStatusCounts;
  }

  /** Whether the last load has brought that result, even if the filter hides it. */
  HasResult({ resultId }: ResultRecord): boolean {
    return this.m_results.some((result) => result.resultId === resultId);
  }

  override SortColumn(columnIndex: number, changeDirection?: boolean, reload?: boolean): void {
    super.SortColumn(columnIndex, changeDirection, reload);
    this.OnSortChanged(this._GetSortedKey(), this._IsDescending());
  }

  override OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super.OnLayoutChanged(left, top, width, height);
    for (const [index, { ColumnDescription: column }] of this.DisplayedColumns.entries()) {
      const wanted = (width < COMPACT_BELOW && COMPACT_WIDTHS.get(column.key)) || column.width;
      if (wanted !== this.GetColumnWidth(index)) this.SetColumnWidth(index, wanted);
    }
  }

  // What the sort button drives

  /** Takes a column of the results statement, and keeps the current direction. */
  SetSortByField(fieldName: string): void {
    const column = RESULT_COLUMNS.find(({ field }) => field === fieldName);
    if (column) this._SortBy(column.key, this._IsDescending());
  }

  SetSortDescending(descending: boolean): void {
    this._SortBy(this._GetSortedKey() ?? LOAD_ORDER_KEY, descending);
  }

  Refresh(): void {
    this.ReloadTable();
  }

  ScrollToVerticalOffset(offset: number): void {
    this.m_listView.ScrollToVerticalOffset(offset);
  }

  /** A table has no display modes. */
  GetMode(): undefined {
    return undefined;
  }

  private _SetupTable(): void {
    this.m_rows = new ItemsTableDataProvider(this.ColumnDescriptions ?? []);
    this.SetDataProvider(this.m_rows);
    this.SetBorderWidth(1);
    this.SetBorderColor(ColorScheme.Current.ForegroundColor);
    this.SetColumnFilteringEnabled(false);
    this.SetColumnReordering(false);
    this.SetManualColumnResizing(false);
    this.SetAlternateRowColors(false);
    this.SetSelectionMode(SelectionMode.Single);
    this.SetCellEditingEnabled(false);
    this.RequestLayoutChangedCallback();
  }

  /**
   * Only the newest load counts. If it fails, the rows stay as they are. Without a cover to wait for, it takes over what
   * another tab has changed: the user goes on with the table meanwhile, so it stays sorted and scrolled as it is.
   */
  private _Load(cover?: Promise<void>): void {
    const load = this.m_load.Begin();
    load
      .Guard((cover ?? Promise.Resolve()).Then(() => queryResults(this.m_reportIds)))
      .Then((reply) => reply?.rows && this._ShowRows(reply.rows, !cover))
      .Catch(() => LOGW('The clash results could not be loaded'))
      .Then(load.Bind(() => this._SetLoading(false)));
  }

  private _ShowRows(rows: readonly ColumnValue[][], staysInPlace: boolean): void {
    const results = rows.map(extractColumnValues);
    const selected = this.GetSelectedItems()[0]?.data as ResultRecord | undefined;
    this.m_results = results;
    this.clashResultsStatusCounts = countStatuses(results);
    sendToUiThread('ClashDetection.Messages.StatusCount', { clashStatusCount: this.clashResultsStatusCounts });
    const items = results.map((result) => this._CreateRow(result));
    this.m_rows.SetItems(items);
    // The search box keeps its text.
    if (this.m_filterText !== null) this.m_rows.ApplyFilter(this.m_filterText, this.m_filterCaseSensitive);
    const column = this._GetSortedColumn();
    if (column && staysInPlace) this.m_rows.Sort(column.ColumnIndex, column.m_sortdirection);
    else this._ForgetSort();
    this.ReloadTable();
    const index = results.findIndex(({ resultId }) => resultId === selected?.resultId);
    const position = this.m_rows.GetFilteredRowIndexFromRowIndex(index);
    if (position === undefined) {
      this.ResetSelection();
      return;
    }
    this._KeepSelected(items[index], position);
    if (!staysInPlace) this.Lifetime.Guard(this.m_rows.Count).Then(() => this.ScrollItemIntoView(position));
    if (results[index].name !== selected?.name) this.OnSelectedResultRenamed(results[index]);
  }

  /**
   * So the user can go on from the result whose issue has just been edited. It counts as no new selection: its pair is
   * hilited.
   */
  private _KeepSelected(item: TableRowItem, position: number): void {
    item.isSelected = true;
    this.m_listView._RemapSelectedItems((selected) => {
      selected.index = position;
      return true;
    });
  }

  private _CreateRow(result: ResultRecord): TableRowItem {
    const row = this.CreateRowItem();
    row.data = result;
    row.cells = [
      { key: SYNC_STATUS_KEY, iconResourcePath: result.localEdit ? new ResourcePath(LOCAL_EDIT_ICON) : null },
      ...RESULT_COLUMNS.map(({ key, textOf }) => ({
        key,
        value: cellValue(textOf(result), SORT_VALUES[key]?.(result)),
      })),
    ];
    return row;
  }

  private _SortBy(key: string, descending: boolean): void {
    const column = this.GetColumnByKey(key);
    if (!column) return;
    column.m_sortdirection = descending ? SortDirection.Descending : SortDirection.Ascending;
    this.SortColumn(column.ColumnIndex, false, false);
  }

  /** New rows are listed as the statement orders them, so no header may claim to be sorted. */
  private _ForgetSort(): void {
    const column = this._GetSortedColumn();
    if (!column) return;
    this.m_sortColumnIndex = null;
    column.m_sorted = false;
    showSortState(column);
    this.OnSortChanged(undefined, false);
  }

  private _GetSortedColumn() {
    return this.GetColumnByIndex(this.m_sortColumnIndex ?? -1);
  }

  private _GetSortedKey(): string | undefined {
    return this._GetSortedColumn()?.ColumnDescription.key;
  }

  private _IsDescending(): boolean {
    return this._GetSortedColumn()?.m_sortdirection === SortDirection.Descending;
  }
}

function cellValue(text: string, sortValue?: number): PropertyRecord {
  return { Value: sortValue ?? text, DisplayValue: text, Description: text, Unit: '', IsReadonly: true };
}

function countStatuses(results: readonly ResultRecord[]): StatusCounts {
  return addUpStatuses(results.map(({ status }) => [status, 1]));
}
