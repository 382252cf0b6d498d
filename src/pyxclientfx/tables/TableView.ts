/*
 * Shows the rows of a data provider as a table, and passes sorting, filtering and edited values on
 * to the provider and its records. The provider does the sorting and filtering and hands out rows
 * by list position, while the table remembers the filter text, the sorted column and the column
 * filters so that it can apply them again. A change of filter closes the editor, clears the
 * selection, filters, scrolls to the top, sorts and finally asks for a new row count. The list
 * then gets its rows and views through the overrides at the end of the class. Cell editing is tied
 * to a list position and a display index, so the editor is closed before rows or columns move.
 */
import type { Button } from '../controls/buttons/Button';
import type { PackedColor } from '../core/colors';
import { SortDirection } from '../core/enums';
import { LatestRequest } from '../core/lifetime/LatestRequest';
import { LOGW } from '../core/log';
import { Promise } from '../core/Promise';
import { Utils } from '../core/Utils';
import { storeCommittedValue } from '../properties/committedValues';
import { whenTextsArrive } from '../properties/converters/whenTextsArrive';
import type { PropertyEditorHost } from '../properties/editors/PropertyEditor';
import type { PropertyDescription } from '../properties/PropertyDescription';
import type { PropertyRecord } from '../properties/PropertyRecord';
import { ColorScheme } from '../theming/ColorScheme';
import { LayoutScheme } from '../theming/LayoutScheme';
import type { View } from '../views/View';
import type { ColumnDescription } from './columns/ColumnDescription';
import { ColumnFilteringDialog } from './dialogs/ColumnFilteringDialog';
import { createTableHeaderCell, showSortState, tableHeaderLooks } from './header/createTableHeaderCell';
import { createColumnSplitter } from './header/headerViews';
import type { ColumnSortHost } from './header/hosts';
import { CellEditing } from './rows/CellEditing';
import { type CellItem, ownColor, textOfCell } from './rows/cells';
import { populateRow } from './rows/populateRow';
import type { RowCell } from './rows/RowCell';
import type { TableDataProvider } from './rows/TableDataProvider';
import { TableRowItem } from './rows/TableRowItem';
import { TableRowView } from './rows/TableRowView';
import { TableUtilities } from './rows/TableUtilities';
import { TableViewBase } from './TableViewBase';
import { TableViewColumn } from './TableViewColumn';

/** A record, its description and its new value, with the list position and the display index of its cell. */
type ValueChange = [record: PropertyRecord, description: PropertyDescription, value: unknown, row: number, col: number];
/**
 * The arguments of the two hooks for the secondary mouse button, in the order in which an override
 * receives them.
 */
type CellPointer = [view: TableRowView, displayIndex: number, x: number, y: number, pointerId: number];

/** A table that sorts, filters and edits the rows of a data provider. A row's item id is its position in the list. */
export class TableView
  extends TableViewBase<TableRowItem, TableRowView, TableViewColumn>
  implements ColumnSortHost, PropertyEditorHost
{
  static override readonly ViewType: number = 32;

  /**
   * Null until a provider is supplied or set. The methods allow for that, so columns can be set up
   * and filters chosen before there are rows.
   */
  private m_dataProvider: TableDataProvider | null;
  /**
   * Holds the same array that was passed in, not a copy. Undefined is stored as null.
   */
  private m_columnDescriptions: readonly ColumnDescription[] | null = null;
  /**
   * Null means that there is no text filter. `ApplyFilter` turns blank text into null, so null is
   * the only form of "none" to test for.
   */
  m_filterText: string | null = null;
  m_filterCaseSensitive = false;
  /** The `ColumnIndex` of the sorted column. */
  m_sortColumnIndex: number | null = null;
  private m_alternateRowColors = false;
  /**
   * Handed to the list when the columns are set up. Change it with `SetRowHeight`, since assigning
   * the field alone doesn't tell the list.
   */
  m_rowHeight = LayoutScheme.Current.TableRowHeight;
  private m_cellEditingEnabled = false;
  /**
   * Undefined until the localised texts arrive, which is after the constructor has finished.
   */
  private m_l10nTrue?: string;
  private m_l10nFalse?: string;
  private readonly m_editing: CellEditing = new CellEditing(this);
  /**
   * Keeps a late row count from replacing a newer one, and ends with the table's lifetime.
   */
  private readonly m_reload = new LatestRequest(this.Lifetime);

  /** Calls `_SupplyDataProvider` and `UpdateColumnDescriptions` before a subclass's fields are initialised. */
  constructor(columns?: readonly ColumnDescription[] | null) {
    super();
    this.Lifetime.Guard(Promise.All([Utils.GetTrueString(), Utils.GetFalseString()])).Then((texts) => {
      [this.m_l10nTrue, this.m_l10nFalse] = texts;
      // Boolean cells may already have been drawn without their localised texts, so the list is
      // updated once these are there.
      this.m_listView.Update();
    });
    this.m_dataProvider = this._SupplyDataProvider();
    this.UpdateColumnDescriptions(columns);
  }

  /** A subclass that always has the same provider returns it here. */
  protected _SupplyDataProvider(): TableDataProvider | null {
    return null;
  }

  UpdateColumnDescriptions(columns: readonly ColumnDescription[] | null | undefined): void {
    // Has to come first: text that is still being typed is committed with the display index of a
    // column that is about to go.
    this.CloseCellEditor();
    // Read before `SetColumnDescriptions`, because afterwards the descriptors no longer tell
    // whether the provider is still hiding rows.
    const wasFiltered = this.m_filterDescriptors?.IsActive;
    this.SetColumnDescriptions(columns);
    this.m_columnDescriptions = columns ?? null;
    const list = this.m_listView;
    list.SetBackgroundColor(ColorScheme.Current.TableRowBackgroundColor);
    list.SetRowHeight(this.m_rowHeight);
    list.SetFocusable(true);
    list.IsArrowKeySelectionNavigationEnabled = true;
    this.SetSelectionMode(this.m_selectionMode);
    this.m_header?.SetBackgroundColor(ColorScheme.Current.TableHeaderBackgroundColor);
    this.SetHeaderHeight(LayoutScheme.Current.TableHeaderHeight);
    // Cells can be drawn before the texts for their column's type have loaded. The list is updated
    // when they arrive.
    for (const column of this.DisplayedColumns)
      whenTextsArrive(this.Lifetime, column.FilterMemberType, () => list.Update());
    // The filters went with the columns, so the rows that they hid come back.
    if (wasFiltered) this.ApplyFilterDescriptors();
  }
  get ColumnDescriptions(): readonly ColumnDescription[] | null {
    return this.m_columnDescriptions;
  }

  // The rows

  GetDataProvider(): TableDataProvider | null {
    return this.m_dataProvider;
  }
  /** Clears the filters and the selection. With `refresh`, the table's sort is applied to the new rows. */
  SetDataProvider(dataProvider: TableDataProvider, refresh = true): void {
    // Runs while the old provider is still in place, so that typed text is committed and the
    // selection cleared against the rows they belong to.
    this._LeaveRows();
    this.m_dataProvider = dataProvider;
    // This already reaches the new provider and asks for its row count. Without `refresh` the rows
    // therefore still appear, but in the provider's own order.
    this.ClearFilter(false);
    if (refresh) this.RefreshTable(false, true);
  }
  CreateRowItem(): TableRowItem {
    return new TableRowItem();
  }
  /** Asks the provider for the number of rows, and shows them again. */
  ReloadTable(): void {
    // Without a provider the list keeps the item count it has, and just the layout is brought up
    // to date.
    if (this.m_dataProvider) {
      // Several reloads may be waiting at once, for example one for 3 rows and a later one for the
      // single row that passes a filter. Only the latest may set the item count. If counting
      // fails, the old count stays and a warning is logged.
      this.m_reload.Track(this.m_dataProvider.Count).Then(
        (count) => this.m_listView.SetItemCount(count, 0),
        () => LOGW('The rows of a table could not be counted.'),
      );
    }
    this._UpdateLayoutIfRequired();
  }
  /**
   * Filters before it sorts. The sort is told not to reload, so the one reload at the end covers
   * it. Called without arguments, it shows the rows again in their present order, even if a value
   * has changed that would sort or filter differently.
   */
  RefreshTable(applyFilter = false, applySort = false): void {
    if (applyFilter) this.ForceApplyFilter(false);
    if (applySort) this.SortTable(false);
    this.ColorizeFilterColumnIcons();
    this.ReloadTable();
  }
  SetAlternateRowColors(value: boolean): void {
    this.m_alternateRowColors = value;
    this.ReloadTable();
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }
  SetRowHeight(value: number): void {
    if (value === this.m_rowHeight) return;
    this.m_rowHeight = value;
    this.m_listView.SetRowHeight(value);
    this.ReloadTable();
  }

  // Sorting. These methods take a column's `ColumnIndex`.

  /** The selected positions stay selected, whichever rows stand there afterwards. */
  SortColumn(columnIndex: number, changeDirection = false, reload = true): void {
    const column = this.GetColumnByIndex(columnIndex);
    // An unknown or unsortable column leaves the present sort, its icon and `m_sortColumnIndex` as
    // they were.
    if (!column?.m_sortable) return;
    // An edited value is reported with its list position, so it must be committed before the rows
    // move.
    this.CloseCellEditor();
    // Turns the direction only if this column is the sorted one already. A column that was left
    // descending is sorted descending again when the sort returns to it, and a further call with
    // `changeDirection` makes it ascending.
    if (changeDirection && column.m_sorted) {
      const isAscending = column.m_sortdirection === SortDirection.Ascending;
      column.m_sortdirection = isAscending ? SortDirection.Descending : SortDirection.Ascending;
    }
    // Goes through the hidden columns too. Otherwise a hidden column could still count as sorted
    // when it is shown again.
    for (const other of this.m_allColumns ?? []) {
      other.m_sorted = other === column;
      showSortState(other);
    }
    this.m_sortColumnIndex = columnIndex;
    // Taken before the sort and set again after it. These are positions: if position 0 is selected
    // in the order b, c, a, sorting by tag leaves position 0 selected, which now holds a.
    const selected = this.m_listView.GetSelectedItems();
    this.m_dataProvider?.Sort(columnIndex, column.m_sortdirection);
    if (selected.length > 0) this.m_listView._SetSelectedItems(selected, true);
    if (reload) this.ReloadTable();
  }
  /** Applies the current sort again, if there is one. */
  private SortTable(reload = true): void {
    // Compares with null because 0 is a valid column index.
    if (this.m_sortColumnIndex !== null) this.SortColumn(this.m_sortColumnIndex, false, reload);
  }
  /**
   * Brings the icon of one column up to date, without sorting and without changing which column
   * counts as sorted.
   */
  public ShowSortIcon(columnIndex: number): void {
    const column = this.GetColumnByIndex(columnIndex);
    if (column) showSortState(column, true);
  }

  // Filtering. It clears the selection and scrolls to the top.

  /** A blank text removes the text filter. The current text changes nothing, whatever `caseSensitive` says. */
  ApplyFilter(filterText: string | null | undefined, caseSensitive = false, applySort = true): void {
    // Only the test for blank text trims. Spaces around a real filter text are kept and passed to
    // the provider.
    const text = filterText?.trim() ? filterText : null;
    if (text === this.m_filterText) return;
    this.m_filterText = text;
    this.m_filterCaseSensitive = caseSensitive;
    this._ApplyTextFilter(applySort);
  }
  /** Removes the text filter and the column filters. */
  ClearFilter(applySort = true): void {
    this.m_filterText = null;
    this.m_filterCaseSensitive = false;
    // The column descriptors are emptied before the listing is renewed. The provider itself hears
    // of the change through `ApplyFilter` with a null text, not through `ApplyFilterDescriptors`.
    this._ClearColumnFilters();
    this._ApplyTextFilter(applySort);
  }
  /** Applies the current filters again, for rows that have changed. */
  ForceApplyFilter(applySort = true): void {
    // The column filters come second and so have the last word if both kinds are set. With no
    // filter of either kind nothing happens, and the selection survives.
    if (this.m_filterText !== null) this._ApplyTextFilter(applySort);
    if (this.m_filterDescriptors?.IsActive) this.ApplyFilterDescriptors(applySort);
  }
  /** Applies the column filters. If none of them is active, the text filter counts again. */
  ApplyFilterDescriptors(applySort = true): void {
    const filters = this.m_filterDescriptors;
    if (!filters || !this.IsColumnFilteringEnabled()) return;
    this._Relist(applySort, (provider) => {
      // Descriptors that are no longer active are passed on as well, so that the provider drops
      // the column filter it applied before. Only then is the text filter put back. With the text
      // "water" and a filter on tag c, the list shows c; once that filter is cleared, it shows the
      // rows with "Water" again.
      provider.ApplyFilterDescriptors(filters);
      if (!filters.IsActive && this.m_filterText !== null)
        provider.ApplyFilter(this.m_filterText, this.m_filterCaseSensitive);
    });
  }
  public GetFilterableColumn(columnIndex: number): TableViewColumn | undefined {
    return this.GetColumnByIndex(columnIndex);
  }
  OpenColumnFilteringDialog(columnIndex: number, _filterButton: Button | null, columnHeader: View): void {
    const column = this.GetFilterableColumn(columnIndex);
    if (!column) return;
    // Commits a value that is being typed before the dialog is made from the column and the
    // provider.
    this.CloseCellEditor();
    // Owned by the column header, so the dialog doesn't outlive the header when the header is
    // replaced.
    const dialog = columnHeader.Lifetime.Own(new ColumnFilteringDialog(column, this.m_dataProvider));
    // One callback serves both buttons, because `ApplyFilterDescriptors` finds out from the
    // descriptors whether a filter is active or was cleared.
    const apply = () => {
      this.ApplyFilterDescriptors(true);
      dialog.Dismiss();
    };
    dialog.OnFilterButtonPressed(apply);
    dialog.OnClearFilterButtonPressed(apply);
    dialog.ShowBelowHeader(columnHeader);
  }

  // Cells

  public PopulateItemView(view: TableRowView): void {
    populateRow(this, view);
  }
  /**
   * Null if the view has no cell at this display index, for example when it was populated for
   * fewer columns.
   */
  public GetRowCell(view: TableRowView, displayIndex: number): RowCell | null {
    return view.m_rowCells[displayIndex] ?? null;
  }
  GetCellView(view: TableRowView, displayIndex: number): View | null {
    return this.GetRowCell(view, displayIndex)?.GetActiveView() ?? null;
  }
  GetTrueText(): string | undefined {
    return this.m_l10nTrue;
  }
  GetFalseText(): string | undefined {
    return this.m_l10nFalse;
  }
  /**
   * The cell's or row's own colour wins over the scheme's. A colour of 0 counts as not set: with 0
   * in the cell and 0x111111ff in the row, the result is 0x111111ff. For a selected row, being
   * disabled makes no difference.
   */
  public DetermineForegroundColor(
    row: TableRowItem,
    cell: CellItem | null,
    _position: number,
    selected: boolean,
  ): PackedColor {
    const colors = ColorScheme.Current;
    if (selected) return ownColor(row, cell, 'foreColorSelected') || colors.TableRowSelectedForegroundColor;
    return (
      ownColor(row, cell, 'foreColor') ||
      (row.isDisabled ? colors.TableRowDisabledForegroundColor : colors.TableRowForegroundColor)
    );
  }
  /**
   * For an unselected row the order is its own colour, the alternate colour, the table's
   * background and then the scheme's. A selected row skips the middle two.
   */
  public DetermineBackgroundColor(
    row: TableRowItem,
    cell: CellItem | null,
    position: number,
    selected: boolean,
  ): PackedColor {
    const colors = ColorScheme.Current;
    if (selected) return ownColor(row, cell, 'backColorSelected') || colors.TableRowSelectedBackgroundColor;
    // The odd positions 1, 3, 5 and so on are tinted. The 0 for the others lets the chain below go
    // on to the next colour. It depends on the position and not on the row, so the pattern stays
    // even after a sort.
    const alternate = this.m_alternateRowColors && position % 2 === 1 ? colors.TableRowAlternateBackgroundColor : 0;
    return (
      ownColor(row, cell, 'backColor') || alternate || this.m_tableBackgroundColor || colors.TableRowBackgroundColor
    );
  }
  OnCellItemLongPressed(_view: TableRowView, _displayIndex: number): boolean {
    return false;
  }
  OnCellItemSecondaryMouseButtonDown(..._pointer: CellPointer): boolean {
    return false;
  }
  OnCellItemSecondaryMouseButtonUp(..._pointer: CellPointer): boolean {
    return false;
  }

  // Editing the cells of property columns

  /** Applies to the row views that are populated afterwards. */
  SetCellEditingEnabled(value: boolean): void {
    this.m_cellEditingEnabled = value;
  }
  IsCellEditingEnabled(): boolean {
    return this.m_cellEditingEnabled;
  }
  /**
   * Only marks the cell. `_OnItemPressed` deals with the press on the row, and a second press on
   * the marked cell opens the editor. `m_rowIndex` is the position that the view was last
   * configured for, so a reused view gives the right row.
   */
  OnCellItemPressed(view: TableRowView, displayIndex: number): boolean {
    this.m_editing.Mark(view.m_rowIndex, displayIndex);
    return false;
  }
  /** Opens the editor in the marked cell. */
  ActivateCellEditor(item: TableRowItem): void {
    this.m_editing.Open(item);
  }
  /**
   * Text still being typed is committed on the way. Call it while rows and columns stand where
   * they were when the editor opened.
   */
  CloseCellEditor(): void {
    this.m_editing.Close();
  }
  CommitPropertyValue(record: PropertyRecord, description: PropertyDescription, newPropertyValue: unknown): void {
    // Read before closing, because they describe the edit that closing brings to an end.
    const { Row, Column } = this.m_editing;
    this.CloseCellEditor();
    this._OnPropertyValueChanged(record, description, newPropertyValue, Row, Column);
    // The hook for changed values may have removed the table. The refresh neither filters nor
    // sorts, so an edited row stays where it is until the next sort, even if its new value belongs
    // elsewhere.
    if (!this.__destroyed) this.RefreshTable();
  }
  public _OnPropertyValueChanged(...change: ValueChange): void {
    const [record, description, value] = change;
    // The hook is asked first, and the value is written to the record only if it returns false.
    if (!this.OnPropertyValueChanged(...change)) storeCommittedValue(record, description, value);
  }
  /** Called for each committed value. Return true to take the value and leave the record unchanged. */
  OnPropertyValueChanged(..._change: ValueChange): boolean {
    return false;
  }

  // What the base class needs

  override _FindItemId(item: TableRowItem): number | undefined {
    // The provider finds the row's own index, which can differ from its place in the list. If the
    // provider can translate, the list position is returned: with b, c, a sorted by tag, c has the
    // row index 1 but the position 2. An unknown row, or no provider, gives undefined.
    const provider = this.m_dataProvider;
    const index = provider?.FindRowIndex(item) ?? -1;
    if (index < 0) return undefined;
    return provider?.GetFilteredRowIndexFromRowIndex ? provider.GetFilteredRowIndexFromRowIndex(index) : index;
  }
  /**
   * Ids and positions are the same number here, in both directions. An id therefore doesn't follow
   * its row through a sort or a filter, which is why the selection is cleared before filtering.
   */
  override _LookupItemId(position: number): number {
    return position;
  }
  override _LookupListIndex(itemId: number): number {
    return itemId;
  }
  override _GetItem(position: number): Promise<TableRowItem | null | undefined> {
    return this.m_dataProvider?.GetRow(position, false) ?? Promise.Resolve(null);
  }
  /**
   * The counterpart of `_GetItem` that answers at once, without a promise. Without a provider it
   * gives undefined.
   */
  override _GetLoadedItem(position: number): TableRowItem | null | undefined {
    return this.m_dataProvider?.GetLoadedRow(position, false);
  }
  override _CreateTableColumn(description: ColumnDescription, index: number): TableViewColumn {
    return new TableViewColumn(this, description, index);
  }
  override _CreateColumnHeader(width: number, column: TableViewColumn): View {
    return createTableHeaderCell(this, column, width);
  }
  override _CreateColumnSplitter(displayIndex: number, delayed: boolean): View {
    return createColumnSplitter(this, displayIndex, delayed, tableHeaderLooks());
  }
  override _Refresh(): void {
    this.RefreshTable();
  }
  override _ReorderColumn(oldDisplayIndex: number, newDisplayIndex: number): void {
    // A committed value is reported with its display index, which the next step changes.
    this.CloseCellEditor();
    this.ChangeDisplayIndex(oldDisplayIndex, newDisplayIndex);
    this.ShowHideColumn();
  }
  override _GetLowestReorderColumn(): number {
    return 0;
  }
  override _CreateItemView(): TableRowView {
    const view = new TableRowView();
    // The cells must exist before the view is configured, since `_ConfigureItemView` fills them
    // and doesn't create any.
    this.PopulateItemView(view);
    return view;
  }
  override _RepopulateItemViews(): void {
    // The editor sits inside one of the row views that are emptied below.
    this.CloseCellEditor();
    for (const view of this._GetRowViews()) {
      view.RemoveAllViews();
      this.PopulateItemView(view);
    }
  }
  /**
   * The row itself has not loaded yet, so the editing state learns the view's new position without
   * an item.
   */
  override _ConfigureLoadingItemView(view: TableRowView, position: number): void {
    this.m_editing.OnRowConfigured(view, position);
  }
  override _ConfigureItemViewSelection(
    view: TableRowView,
    item: TableRowItem,
    position: number,
    selected: boolean,
  ): void {
    // Null for the cell gives the row's own colours. All cells get this text colour here; a cell
    // with colours of its own gets them in `_ConfigureItemView`.
    const foreground = this.DetermineForegroundColor(item, null, position, selected);
    view.m_isDrawnSelected = selected;
    view.SetBackgroundColor(this.DetermineBackgroundColor(item, null, position, selected));
    for (const cell of view.m_rowCells) cell.SetForegroundColor(foreground);
  }
  override _ConfigureItemView(view: TableRowView, item: TableRowItem, position: number): void {
    // Comes before `m_rowIndex` and the cells are overwritten, while a reused view still describes
    // the row it showed before.
    this.m_editing.OnRowConfigured(view, position, item);
    view.m_rowIndex = position;
    // Views are addressed by display index, data by `ColumnIndex`. When the column with index 2
    // has been moved to the front, the first cell view shows the row's cell 2.
    for (const [displayIndex, column] of this.DisplayedColumns.entries()) {
      const rowCell = view.m_rowCells[displayIndex];
      // The view was populated for fewer columns than are displayed now, so there are no further
      // cells to fill.
      if (!rowCell) return;
      const cell = TableUtilities.GetCellFromRowWithKey(item, column.ColumnIndex, column.FilterMember);
      rowCell.ShowContent(cell, textOfCell(cell, column.ColumnDescription, this));
      rowCell.SetWidth(column.m_trueWidth);
      if (cell?.colors) {
        // Passing the cell lets its colours win, with the row's colours and then the scheme's as
        // fallbacks.
        rowCell.SetForegroundColor(this.DetermineForegroundColor(item, cell, position, item.isSelected));
        rowCell.SetBackgroundColor(this.DetermineBackgroundColor(item, cell, position, item.isSelected));
      } else {
        // Views are reused, so the background of a coloured cell would otherwise stay behind for
        // the next row.
        rowCell.ClearBackgroundColor();
      }
    }
  }
  override _OnItemPressed(item: TableRowItem, position: number): boolean {
    this.m_editing.OnRowPressed(item, position);
    // A press doesn't focus a native list, but the arrow keys should go on from the pressed row.
    if (!this.m_editing.IsOpen && !this.__destroyed) this.m_listView.SetFocus();
    return false;
  }

  private _ApplyTextFilter(applySort: boolean): void {
    // A null text is passed on too, and that is how the provider learns that the text filter is
    // gone.
    this._Relist(applySort, (provider) => provider.ApplyFilter(this.m_filterText, this.m_filterCaseSensitive));
  }

  /**
   * The common path of every filter change. The old listing is left before the provider filters,
   * and the sort comes last because it has to order the rows that remain. Without a provider, the
   * selection is still cleared and the list scrolled to the top.
   */
  private _Relist(applySort: boolean, filter: (provider: TableDataProvider) => void): void {
    this._LeaveRows();
    if (this.m_dataProvider) filter(this.m_dataProvider);
    this.m_listView.ScrollToVerticalOffset(0);
    // The first argument must be false. With true, `RefreshTable` would call `ForceApplyFilter`,
    // which comes back here for as long as a filter is set.
    this.RefreshTable(false, applySort);
  }

  /** Runs before the listing changes: a row that drops out of it could not be deselected afterwards. */
  private _LeaveRows(): void {
    // The editor closes first, so its value is committed while the row is still listed and
    // selected.
    this.CloseCellEditor();
    this.ResetSelection();
  }
}
