/*
 * Shows records as rows under a header and turns taps and keys into hook calls. `items` holds the
 * records and `filteredItems` the subset that the filter leaves; the other methods read whichever
 * applies through `_GetShownItems`. A change to records, filter or highlight ends in
 * `ReloadTable`, and the list then asks `CreateItemView` for rows and `ConfigureItemView` to fill
 * them. Presses come back by position and are translated to an index before a hook runs. Check
 * states live in the records, with a count and an all-checked flag beside them that the press
 * handlers keep in step.
 */
import { Button } from '../../pyxclientfx/controls/buttons/Button';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { HorizontalScrollView } from '../../pyxclientfx/views/scrolling/HorizontalScrollView';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { DeviceIsPhone } from '../helpers/device';
import { pressByKeyboard } from '../helpers/pressByKeyboard';
import type { CheckBoxButton } from './CheckBoxButton';
import {
  createHeaderCell,
  createRowCell,
  getCellText,
  getCheckBox,
  IconCell,
  isIconShown,
  showLink,
  type TableCell,
  tintCell,
} from './tableCells';
import {
  type Checkable,
  DefaultColorScheme,
  DefaultLayoutScheme,
  PhoneLayoutScheme,
  readField,
  readText,
  TABLE_COLUMN_TYPE,
  type TableColorScheme,
  type TableColumn,
  type TableLayoutScheme,
} from './tableTypes';

/**
 * `rowCells` is in the order of `Columns`, so a cell's place in it is also its column index.
 */
export type TableRowView = ContainerView & { rowCells: TableCell[] };

/**
 * A fixed header over scrolling rows, one for each record, with a text filter, one highlighted row and check boxes. It
 * starts hidden. An *index* counts in `items`; a *position* counts in the rows that the filter leaves.
 */
export class YarrowUiTableView<Item extends object = object> extends HorizontalScrollView {
  public static readonly DefaultColorScheme = DefaultColorScheme;
  public static readonly DefaultLayoutScheme = DefaultLayoutScheme;
  public static readonly PhoneLayoutScheme = PhoneLayoutScheme;

  public ColumnCount = 0;
  /** The caller's own array. After reordering it, call `ForceApplyFilter`. */
  items: Checkable<Item>[] = [];
  /** Unset while no filter is active. */
  filteredItems?: Checkable<Item>[];
  /**
   * The text as the caller gave it, or null. `_SetFilter` sets it together with `filteredItems`,
   * so the two agree on whether a filter is active.
   */
  private m_filterText: string | null = null;
  readonly colorScheme: TableColorScheme;
  readonly layoutScheme: TableLayoutScheme;
  readonly header = new ContainerView();
  /** The list of the rows. Its `m_selectedItem` is the highlight, by index; callers may set that to null. */
  readonly grid = new ListView();
  /**
   * Kept up to date by the press handlers, not counted from the records.
   */
  CheckedItemsCount = 0;
  /**
   * While this is true, a record is marked as checked when its row is filled, and
   * `GetCheckedItems` returns the shown records without looking at their marks.
   */
  AllItemsChecked = false;
  CheckAllButton?: CheckBoxButton;

  /** With `enableCellPresses`, each cell reports its own taps and rows are never selected. */
  constructor(
    readonly Columns: readonly TableColumn[],
    colorScheme?: TableColorScheme | null,
    layoutScheme?: TableLayoutScheme | null,
    private readonly enableCellPresses = false,
  ) {
    super();
    const layout = layoutScheme ?? (DeviceIsPhone() ? PhoneLayoutScheme : DefaultLayoutScheme);
    // Both schemes must be set before the header and rows are built, because the cell functions
    // read them from this table.
    this.colorScheme = colorScheme ?? DefaultColorScheme;
    this.layoutScheme = uiContext().IsWpfPlatform() ? withWholeBorder(layout) : layout;
    this.SetBackgroundColor(0x00000000);
    this.header.SetBackgroundColor(this.colorScheme.TableHeaderCellColor);
    this.header.SetHeight(layout.TableHeaderHeight);
    this.header.LeftTopCorner().Align(this.LeftTopCorner());
    this.AddView(this.header);
    this._AddRowList();
    this.SetupHeaderColumns();
    this.Hide();
  }

  // Hooks

  /** Called for a newly selected row. To highlight it, call `SelectItem`. */
  OnRowTap(_item: Item, _rowView: View | null, _index: number, _section: number): void {}
  /**
   * Called in cell-press mode only. `_index` counts in `items`, also while a filter is active.
   */
  OnCellPressGesture(_item: Item, _index: number, _columnIndex: number): void {}
  OnLinkTap(_link: string): void {}
  /**
   * Runs after the record, its box, the count and the check-all box have changed, so it sees the
   * new state.
   */
  protected OnItemButtonToggled(_item: Item, _isChecked: boolean, _checkedCount: number): void {}
  protected OnColumnButtonToggled(_columnIndex: number, _areAllChecked: boolean): void {}
  protected OnRowPointerDown(
    _rowView: View,
    _position: number,
    _section: number,
    ..._event: Parameters<View['OnPointerDown']>
  ): void {}

  // Records

  /** Drops the filter, the highlight and the count of checked records. */
  SetItems(items: Item[]): void {
    // The new records must be in place first, because clearing the filter reloads the list from
    // them.
    this.items = items;
    this.ClearFilter();
    if (!this.CheckAllButton) return;
    this.CheckAllButton.SetEnabled(items.length > 0);
    this.CheckedItemsCount = 0;
    this._SetAllItemsChecked(false);
  }

  GetItems(): Item[] {
    return this.items;
  }

  AddItem(item: Item): void {
    this.items.push(item);
    // Without a filter `_PassesFilter` is false and `filteredItems` is unset, so the record goes
    // to `items` alone. With one, appending to both keeps the same order, and the highlight and
    // scroll offset stay as they are.
    if (this._PassesFilter(item)) this.filteredItems?.push(item);
    this.ReloadTable();
  }

  /** The highlight keeps its index, and so moves to another record. */
  AddItemToFront(item: Item): void {
    this.items.unshift(item);
    if (this._PassesFilter(item)) this.filteredItems?.unshift(item);
    this.ReloadTable();
  }

  ReplaceItemAt(index: number, item: Item): void {
    this.items[index] = item;
    // An active filter is run again, since the new record may pass where the old one did not; that
    // also drops the highlight. Without a filter the highlight stays on this index.
    this.ForceApplyFilter();
  }

  public FindItemIndex(item: Item): number | undefined {
    return findIndex(this.items, item);
  }

  public FindFilteredItemIndex(item: Item): number | undefined {
    return findIndex(this.filteredItems ?? [], item);
  }

  ReloadTable(): void {
    // The count is set even if it is unchanged, because callers such as `SelectItemAt` rely on it
    // to redraw the rows.
    this.grid.SetItemCount(this._GetShownItems().length);
  }

  // The highlight

  SelectItem(item: Item): void {
    this.SelectItemAt(this.FindItemIndex(item) ?? -1);
  }

  SelectItemAt(index: number): void {
    // `position` holds an index in `items` here, not a place among the filtered rows. An index out
    // of range, such as the -1 for an unknown record, clears the highlight.
    this.grid.m_selectedItem = index >= 0 && index < this.items.length ? { position: index, section: 0 } : null;
    this.ReloadTable();
  }

  GetSelectedItem(): Item | null {
    return this.items[this.GetSelectedItemIndex() ?? -1] ?? null;
  }

  public GetSelectedItemIndex(): number | null {
    return this.grid.m_selectedItem?.position ?? null;
  }

  DeselectSelectedItem(): void {
    if (this.GetSelectedItemIndex() === null) return;
    this._DropHighlight();
    this.ReloadTable();
  }

  // The filter

  /** Shows the records that contain the text in a `TEXT` column, ignoring case. A blank text clears the filter. */
  ApplyFilter(text?: string | null): void {
    // Only the blank test trims: ' b' filters with its space, while '  ' becomes null. The same
    // text again returns early and so keeps the highlight and the scroll offset.
    const filterText = text?.trim() ? text : null;
    if (filterText !== this.m_filterText) this._SetFilter(filterText);
  }

  ClearFilter(): void {
    this._SetFilter(null);
  }

  /** Follows a change that the caller has made to `items`. */
  ForceApplyFilter(): void {
    // With a filter this also drops the highlight and scrolls to the top; without one it only
    // redraws.
    if (this.m_filterText) this._SetFilter(this.m_filterText);
    else this.ReloadTable();
  }

  public ItemContainsText(item: Item, lowerCaseText: string): boolean {
    return this.Columns.some(
      ({ type, key }) => type === TABLE_COLUMN_TYPE.TEXT && readText(item, key).toLowerCase().includes(lowerCaseText),
    );
  }

  // Check boxes

  /** Returns the checked ones among the shown records. */
  GetCheckedItems(): Item[] {
    const shown = this._GetShownItems();
    // This is the table's own array, not a copy, so changing it changes the table.
    if (this.AllItemsChecked) return shown;
    return this.CheckedItemsCount === 0 ? [] : shown.filter((item) => item.IsChecked);
  }

  private UpdateCheckboxButton(button: CheckBoxButton, isChecked: boolean): void {
    button.ShowChecked(isChecked);
  }

  private UpdateCheckAllButton(total: number): void {
    const { length } = this._GetShownItems();
    // Compares the checked count with the shown rows: 2 of 3 clears the box and 3 of 3 sets it. An
    // empty table, or a count above the number of shown rows, leaves it as it is.
    if (total < length) this._SetAllItemsChecked(false);
    else if (length > 0 && total === length) this._SetAllItemsChecked(true);
  }

  private OnAllItemsToggled(isChecked: boolean): void {
    const shown = this._GetShownItems();
    this.CheckedItemsCount = isChecked ? shown.length : 0;
    // Marks only the records that the filter leaves; hidden ones keep their state.
    for (const item of shown) item.IsChecked = isChecked;
    this.ReloadTable();
  }

  /** Returns the press handler of a record's check box. */
  private ButtonPressGestureHandler(item: Checkable<Item>): (button: CheckBoxButton) => true {
    return (button) => {
      // The order matters: the record flips first, then the count follows it, and then the
      // check-all box follows the count. With three checked rows, unchecking one gives 2, which
      // clears `AllItemsChecked`; if that stayed true, the next fill would check the record again.
      item.IsChecked = !item.IsChecked;
      this.UpdateCheckboxButton(button, item.IsChecked);
      this.CheckedItemsCount += item.IsChecked ? 1 : -1;
      this.UpdateCheckAllButton(this.CheckedItemsCount);
      this.OnItemButtonToggled(item, item.IsChecked, this.CheckedItemsCount);
      return true;
    };
  }

  /** Returns the press handler of a column's check-all box. */
  private CaptureColumnHeaderToggle(columnIndex: number): () => void {
    return () => {
      if (!this.CheckAllButton?.IsEnabled()) return;
      // The flag flips before the records are written, because its new value is what they receive.
      this._SetAllItemsChecked(!this.AllItemsChecked);
      this.OnAllItemsToggled(this.AllItemsChecked);
      this.OnColumnButtonToggled(columnIndex, this.AllItemsChecked);
    };
  }

  // Header and rows

  public SetupHeaderColumns(): void {
    this.ColumnCount = this.Columns.length;
    const width = this.Columns.reduce((sum, column) => sum + column.width, 0);
    this.header.SetWidth(width);
    this.grid.SetWidth(width);
    // New cells replace the old ones, so this can run again. If several columns have check boxes,
    // the last becomes `CheckAllButton`.
    const cells = this.Columns.map((column) => createHeaderCell(column, this));
    for (const [columnIndex, cell] of cells.entries()) {
      const checkBox = getCheckBox(cell);
      checkBox?.OnPressed(this.CaptureColumnHeaderToggle(columnIndex));
      if (checkBox) this.CheckAllButton = checkBox;
    }
    // A new box starts unchecked, so it is brought in line with the count that already exists.
    this.UpdateCheckAllButton(this.CheckedItemsCount);
    this.header.RemoveAllViews();
    this.header.FillH(cells, 0, 0, 0, 0);
  }

  CreateItemView(): TableRowView {
    const rowCells = this.Columns.map((column) => createRowCell(column, this));
    const row = Object.assign(new ContainerView(), { rowCells });
    for (const cell of rowCells) this._ConnectCell(cell);
    row.FillH(rowCells, 0, 0, 0, 0);
    // In cell-press mode the row itself does not listen, as its cells report their own presses.
    if (!this.enableCellPresses) row.RegisterPlatformTargetPressGestureListener();
    return row;
  }

  /** Rows are reused for other records, so everything that depends on the record is set each time. */
  ConfigureItemView(row: TableRowView, position: number, section: number): void {
    const item = this._GetShownItems()[position];
    // A position past the shown records has nothing to fill, so the row stays as it is.
    if (!item) return;
    const highlighted = this.GetSelectedItemIndex();
    // The highlight is an index in `items` and `position` may count in a filtered list, so the two
    // are compared through the record. With 'b1' at index 1 and filtered to position 0, comparing
    // the numbers would miss it.
    const isHighlighted = item === this.GetSelectedItem() && this.FindItemIndex(item) === highlighted;
    this.ConfigureItemViewSelection(row, isHighlighted);
    if (!this.enableCellPresses) row.OnPressGesture = () => this._OnRowPressed(position, section);
    row.OnPointerDown = (...event) => {
      this.OnRowPointerDown(row, position, section, ...event);
      return false;
    };
    for (const [columnIndex, cell] of row.rowCells.entries()) {
      this._FillCell(cell, item, this.Columns[columnIndex]);
      // Must follow `_FillCell`, which gives link cells their link handler; this replaces it, so a
      // press reports the cell and does not open the link.
      if (this.enableCellPresses) this._ReportCellPresses(cell, position, columnIndex);
    }
  }

  private ConfigureItemViewSelection(row: TableRowView, isHighlighted: boolean): void {
    const colors = this.colorScheme;
    row.SetBackgroundColor(isHighlighted ? colors.TableRowSelectedCellColor : colors.TableRowCellColor);
    for (const cell of row.rowCells)
      tintCell(cell, isHighlighted ? colors.TableRowSelectedTextColor : colors.TableRowTextColor);
  }

  OnItemSelected(position: number, section: number): void {
    const item = this._GetShownItems()[position];
    // Translates the position to an index: with 'a', 'b1', 'b2' filtered by "b", position 0 is
    // reported as index 1.
    if (item) this.OnRowTap(item, this.grid.GetItemView(position, section), this.items.indexOf(item), section);
  }

  private _AddRowList(): void {
    const { grid } = this;
    grid.SetBackgroundColor(0x00000000);
    grid.SetRowHeight(this.layoutScheme.TableRowHeight);
    grid.SetFocusable(true);
    grid.IsArrowKeySelectionNavigationEnabled = true;
    // Left unset in cell-press mode, so a selection in the list does not reach `OnRowTap`.
    if (!this.enableCellPresses)
      grid.OnItemSelected = (position, section = 0) => this.OnItemSelected(position, section);
    grid.CreateItemView = () => this.CreateItemView();
    grid.ConfigureItemView = (row, position, section) => this.ConfigureItemView(row as TableRowView, position, section);
    grid.LeftTopCorner().Align(this.header.LeftBottomCorner());
    grid.AlignBottomToBottom(this);
    this.AddView(grid);
    if (uiContext().IsWpfPlatform()) View.SetFocusedView(grid);
  }

  private _ConnectCell(cell: TableCell): void {
    const button = cell instanceof Button ? cell : getCheckBox(cell);
    if (this.enableCellPresses) {
      cell.RegisterPlatformTargetPressGestureListener();
      // The handler is looked up at the key press, because `_ReportCellPresses` assigns it later
      // and anew for each record.
      if (!button) pressByKeyboard(cell, () => cell.OnPressGesture());
      return;
    }
    // Taps fall through to the row. `_FillCell` turns pointer events on again for check boxes, and
    // `showLink` does so for complete links.
    cell.SetDisablePointerEvents();
    // The Tab key reaches a row's buttons instead of the list, so they pass the selection keys on.
    button?.RegisterKeyDownMessageListener((event) => {
      const isUsed = this.grid.OnKeyDown(event);
      // The focus moves only if the list used the key, so other keys leave it on the button.
      if (isUsed) View.SetFocusedView(this.grid);
      return isUsed;
    });
  }

  /** The list takes the focus, so that the selection keys continue from the pressed row. */
  private _OnRowPressed(position: number, section: number): void {
    View.SetFocusedView(this.grid);
    this.grid.SelectItem(position, section, true);
  }

  private _FillCell(cell: TableCell, item: Checkable<Item>, column: TableColumn): void {
    // Asked first, because a check box cell is an `IconCell` too and would otherwise be treated as
    // an icon.
    const checkBox = getCheckBox(cell);
    // The width is read from the column on each fill, so existing rows follow a changed width
    // after a reload.
    cell.SetWidth(column.width);
    if (checkBox) {
      // Writes the state into the record: after check-all, a record added later becomes checked
      // when its row is filled.
      item.IsChecked = this.AllItemsChecked || !!item.IsChecked;
      cell.UnsetDisablePointerEvents();
      this.UpdateCheckboxButton(checkBox, item.IsChecked);
      // Bound anew on each fill, so that a reused box toggles the record it now shows.
      checkBox.OnPressed(() => this.ButtonPressGestureHandler(item)(checkBox));
    } else if (cell instanceof IconCell) {
      setShown(cell.icon, isIconShown(item, column));
    } else if (cell instanceof TextView) {
      cell.SetText(getCellText(item, column));
    } else {
      const link = showLink(cell, readField(item, column.key));
      // Null removes the handler that an earlier record left on this reused cell.
      cell.OnPressed(link ? () => this.OnLinkTap(link) : null);
    }
  }

  private _ReportCellPresses(cell: TableCell, position: number, columnIndex: number): void {
    const report = () => {
      // The record is looked up at the press and not kept from the fill, so a position that no
      // longer has a record reports nothing.
      const item = this._GetShownItems()[position];
      if (item) this.OnCellPressGesture(item, this.items.indexOf(item), columnIndex);
    };
    if (cell instanceof Button) cell.OnPressed(report);
    else cell.OnPressGesture = report;
  }

  private _GetShownItems(): Checkable<Item>[] {
    return this.filteredItems ?? this.items;
  }

  private _PassesFilter(item: Item): boolean {
    return !!this.m_filterText && this.ItemContainsText(item, this.m_filterText.toLowerCase());
  }

  private _SetFilter(text: string | null): void {
    // A highlight does not survive a new filter, even if its record still passes.
    this._DropHighlight();
    const lowerCaseText = text?.toLowerCase();
    this.m_filterText = text;
    this.filteredItems = lowerCaseText
      ? this.items.filter((item) => this.ItemContainsText(item, lowerCaseText))
      : undefined;
    this.grid.ScrollToVerticalOffset(0);
    this.ReloadTable();
  }

  /** Also frees the list's own selection, which would ignore the next tap on that row. */
  private _DropHighlight(): void {
    if (this.GetSelectedItemIndex() === null) return;
    this.grid.m_selectedItem = null;
    this.grid.ResetSelection();
  }

  private _SetAllItemsChecked(areChecked: boolean): void {
    this.AllItemsChecked = areChecked;
    // Changes only the flag and the header's box. The records are left alone, because unchecking
    // one row also comes through here and must not uncheck the rest.
    if (this.CheckAllButton) this.UpdateCheckboxButton(this.CheckAllButton, areChecked);
  }
}

function findIndex<Item>(items: readonly Item[], item: Item): number | undefined {
  // Compares by identity, so an equal copy of a record is not found. Undefined in place of -1 lets
  // callers use `??`.
  const index = items.indexOf(item);
  return index < 0 ? undefined : index;
}

/** The Windows desktop host draws no fractional borders. */
function withWholeBorder(scheme: TableLayoutScheme): TableLayoutScheme {
  // 0.5 and 0.3 both become 1, since a thin border must not vanish, and 1.5 becomes 2. A width of
  // 0 stays 0, which means no border.
  const width = scheme.TableBorderWidth;
  return { ...scheme, TableBorderWidth: width === 0 ? 0 : Math.max(1, Math.round(width)) };
}
