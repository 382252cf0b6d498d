import type { CheckBoxControl } from '../controls/CheckBoxControl';
import { type PackedColor, packColor } from '../core/colors';
import { isDesktopDevice } from '../core/contexts/isDesktopDevice';
import { SelectionMode } from '../core/enums';
import type { Promise } from '../core/Promise';
import { SectionListView } from '../lists/SectionListView';
import type { ContextMenuItem } from '../popups/menus/ContextMenu';
import { PopupEditorTracker } from '../properties/editors/PopupEditorTracker';
import type { PropertyEditor } from '../properties/editors/PropertyEditor';
import { ColorScheme } from '../theming/ColorScheme';
import { BubblingContainerView } from '../views/BubblingContainerView';
import { ContainerView } from '../views/ContainerView';
import { destroyView } from '../views/helpers/destroyView';
import { HorizontalScrollView } from '../views/scrolling/HorizontalScrollView';
import { View } from '../views/View';
import { ColumnLayout } from './base/ColumnLayout';
import { RowConfigurations } from './base/RowConfigurations';
import { RowSelection } from './base/RowSelection';
import type { ItemView, TableItem } from './base/TableItem';
import type { ColumnDescription } from './columns/ColumnDescription';
import { ColumnSet } from './columns/ColumnSet';
import type { FilterableColumn, FilterableTable } from './columns/FilterableColumn';
import { ColumnListDialog } from './dialogs/ColumnListDialog';
import { createCheckBox } from './dialogs/checkBoxes';
import { createColumnMenuItems, showColumnMenu } from './dialogs/columnMenu';
import { CompositeFilterDescriptorCollection } from './filters/CompositeFilterDescriptorCollection';
import { FilterCompositionLogicalOperator } from './filters/FilterOperator';
import type { ColumnReorderHost, ColumnResizeHost } from './header/hosts';

const SPACER_HEIGHT = 12;

type Nothing = null | undefined;
type Pointer = [x: number, y: number, pointerId: number, isTouch?: boolean];

/**
 * The base class of tables and trees: a header row above a list of rows, which scroll sideways together. A subclass
 * says what a row is. The constructor calls none of the subclass's hooks.
 *
 * A column has three numbers: its `ColumnIndex`, which never changes; its display index, counted from the left among the
 * shown columns; and its shown position, the index in `Columns`.
 */
export abstract class TableViewBase<
    Item extends TableItem = TableItem,
    Row extends ItemView = ItemView,
    Column extends FilterableColumn = FilterableColumn,
  >
  extends HorizontalScrollView
  implements FilterableTable, ColumnReorderHost, ColumnResizeHost
{
  readonly m_listView = new SectionListView();
  readonly m_bottomSpacer = new View();
  m_header: BubblingContainerView | null = null;
  m_selectionMode: SelectionMode = SelectionMode.Extended;
  private m_columnCount = 0;
  m_proportionalColumnResizing = false;
  m_manualColumnResizing = isDesktopDevice();
  /** Whether splitters resize on release instead of during the drag. */
  m_delayedColumnResizing = isDesktopDevice();
  m_showColumnHeaders = true;
  m_columnReordering = false;
  private m_columnFilteringEnabled = false;
  m_filterDescriptors: CompositeFilterDescriptorCollection | null = null;
  m_tableBackgroundColor?: PackedColor;
  /** The number of row configurations that wait for their item. */
  m_configureItemViewCalls = 0;
  private m_updateLayoutRequired = false;

  private m_columnSet: ColumnSet<Column> | null = null;
  private readonly m_columnLayout: ColumnLayout = new ColumnLayout(this);
  private readonly m_rowConfigurations: RowConfigurations = new RowConfigurations(this);
  readonly m_rowSelection: RowSelection = new RowSelection(this, this.m_listView);
  private readonly m_popupEditor = new PopupEditorTracker(this.Lifetime);
  /** The table's size when the popup of an editor opened. */
  private m_originalWidth?: number;
  private m_originalHeight?: number;

  constructor() {
    super();
    const list = this.m_listView;
    list.ItemsLookUpSelection = true;
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (view, ...row) => this.ConfigureItemView(view as Row, ...row);
    this.m_bottomSpacer.SetBackgroundColor(ColorScheme.Current.BackgroundColor);
    this.m_bottomSpacer.SetHeight(SPACER_HEIGHT);
    this.m_bottomSpacer.AlignBottomToBottom(this, this.GetBorderWidth());
    list.AlignLeftToLeft(this);
    list.AlignBottomToTop(this.m_bottomSpacer);
    this.AddView(this.m_bottomSpacer);
    this.AddView(list);
  }

  // What a subclass supplies

  abstract _CreateTableColumn(description: ColumnDescription, index: number): Column;
  /** The width already leaves room for the splitters. */
  abstract _CreateColumnHeader(width: number, column: Column, displayIndex: number): View;
  abstract _CreateColumnSplitter(displayIndex: number, delayed: boolean): View;
  abstract _CreateItemView(): Row;
  /** Rebuilds the cells of the existing row views for the current columns. */
  abstract _RepopulateItemViews(): void;
  /** Reloads the rows. */
  abstract _Refresh(): void;
  abstract _ReorderColumn(oldDisplayIndex: number, newDisplayIndex: number): void;
  /** The lowest display index that takes part in reordering. */
  abstract _GetLowestReorderColumn(): number;
  abstract _FindItemId(item: Item): number | Nothing;
  abstract _LookupItemId(position: number): number;
  abstract _LookupListIndex(itemId: number): number | Nothing;
  abstract _GetItem(itemId: number): Promise<Item | Nothing>;
  /** Returns the item if it is loaded. It must not start a load. */
  abstract _GetLoadedItem(itemId: number): Item | Nothing;
  abstract _ConfigureItemViewSelection(view: Row, item: Item, position: number, selected: boolean): void;
  abstract _ConfigureItemView(view: Row, item: Item, position: number): void;
  /** Called before the row's item is requested. */
  _ConfigureLoadingItemView(_view: Row, _position: number): void {}
  _IsItemSelected(item: Item): boolean {
    return item.isSelected === true;
  }
  /** Called after a press has changed the selection. */
  _OnItemPressed(_item: Item, _position: number): boolean {
    return false;
  }
  _OnPreItemsConfigured(): boolean {
    return this.OnPreItemsConfigured();
  }
  _OnItemsConfigured(): boolean {
    return this.OnItemsConfigured();
  }

  // Hooks: override them in a subclass or replace them on an instance. An automatic change is the table's bookkeeping.

  /** `view` is null for a row that is not on the screen. An item that isn't loaded is selected without a call. */
  OnItemSelected(_item: Item, _view: Row | null, _index: number, _isAutomatic?: boolean): void {}
  OnItemDeselected(_item: Item, _view: Row | null, _index: number, _isAutomatic?: boolean): void {}
  /** Called for an item that the selection mode refused. */
  OnSelectionRejected(_item: Item, _view: Row | null, _index: number): void {}
  /** `inSelectionChange` is true if a new selection follows. */
  OnSelectionReset(_inSelectionChange: boolean, _isAutomatic?: boolean): void {}
  /** Frames the calls for the single rows when several are selected or deselected at once. */
  OnRangeSelectionStart(_isSelection: boolean): void {}
  OnRangeSelectionEnd(_isAutomatic: boolean): void {}
  /** Decides whether a row is drawn selected. Null leaves that to the item. */
  IsItemSelected(_item: Item): boolean | null {
    return null;
  }

  // Gestures on a row whose item is loaded and not disabled. Return true if the gesture was handled.

  OnItemLongPressed(_item: Item, _view: Row, _position: number): boolean {
    return false;
  }
  OnItemSecondaryMouseButtonDown(_item: Item, _view: Row, _position: number, ..._pointer: Pointer): boolean {
    return false;
  }
  OnItemSecondaryMouseButtonUp(_item: Item, _view: Row, _position: number, ..._pointer: Pointer): boolean {
    return false;
  }
  /** Called when a batch of row configurations starts. */
  protected OnPreItemsConfigured(): boolean {
    return false;
  }
  /** Called when no row waits for its item any more. */
  OnItemsConfigured(): boolean {
    return false;
  }

  // Columns

  /** Replaces the columns, their filters and the header row. The caller gives the new row its height and colour. */
  SetColumnDescriptions(descriptions: readonly ColumnDescription[] | Nothing): void {
    if (this.m_header) destroyView(this.m_header);
    this.m_header = this.Lifetime.Own(this._CreateHeaderRow());
    const columns = descriptions?.map((description, index) => this._CreateTableColumn(description, index));
    this.m_columnSet = columns ? new ColumnSet(columns) : null;
    this.m_filterDescriptors?.Clear();
    if (columns) this.AddView(this.m_header);
    this.SetupHeaderColumns();
    this._RepopulateItemViews();
  }

  /** The shown columns. */
  get Columns(): Column[] | null {
    return this.m_columnSet?.Shown ?? null;
  }
  /** The shown columns from left to right. */
  get DisplayedColumns(): readonly Column[] {
    return this.m_columnSet?.Displayed ?? [];
  }
  /** The shown and the hidden columns from left to right. */
  get m_allColumns(): Column[] | null {
    return this.m_columnSet?.All ?? null;
  }
  /** The number of shown columns. */
  GetColumnCount(): number {
    return this.m_columnCount;
  }
  public SetColumnCount(count: number): void {
    this.m_columnCount = count;
  }
  public IsColumnIndexValid(shownPosition: number): boolean {
    return this.Columns?.[shownPosition] !== undefined;
  }
  GetColumn(shownPosition: number): Column | undefined {
    return this.Columns?.[shownPosition];
  }
  public GetColumnDescription(shownPosition: number): ColumnDescription | null {
    return this.GetColumn(shownPosition)?.ColumnDescription ?? null;
  }
  GetDisplayColumn(displayIndex: number): Column | undefined {
    return this.m_columnSet?.Displayed[displayIndex];
  }
  /** Takes the index that the column had among the descriptions, whatever has moved since. */
  GetColumnByIndex(columnIndex: number): Column | undefined {
    return this.m_columnSet?.ByColumnIndex[columnIndex];
  }
  /** Also finds a hidden column. */
  GetColumnByKey(key: string): Column | undefined {
    return this.m_allColumns?.[this.FindColumnByKey(key)];
  }
  /** Returns the shown position, or -1. */
  public GetColumnWithKey(key: string): number {
    return this.Columns?.findIndex((column) => column.FilterMember === key) ?? -1;
  }
  /** Returns the index in `m_allColumns`, or -1. */
  FindColumnByKey(key: string): number {
    return this.m_allColumns?.findIndex((column) => column.FilterMember === key) ?? -1;
  }
  public FindColumn(column: Column): number {
    return column.ColumnIndex;
  }

  // The header row

  /** Rebuilds the header cells. Each column gets its described width again. */
  SetupHeaderColumns(): void {
    this.SetColumnCount(this.DisplayedColumns.length);
    const header = this.m_header;
    if (!header) return;
    this.m_columnLayout.SetUpHeader(header);
    if (this.m_columnSet && this.m_showColumnHeaders) this.m_listView.AlignTopToBottom(header);
    else this.m_listView.AlignTopToTop(this);
    this.UpdateLayoutRequired = true;
  }

  // Each of these four rebuilds the header, which gives the columns their described widths again.

  SetManualColumnResizing(value: boolean): void {
    this.m_manualColumnResizing = value;
    this._OnHeaderOptionChanged();
  }
  SetColumnReordering(value: boolean): void {
    this.m_columnReordering = value;
    this._OnHeaderOptionChanged();
  }
  SetShowColumnHeaders(value: boolean): void {
    this.m_showColumnHeaders = value;
    this._OnHeaderOptionChanged();
  }
  SetColumnFilteringEnabled(value: boolean): void {
    this.m_columnFilteringEnabled = value;
    this._OnHeaderOptionChanged();
  }
  IsColumnFilteringEnabled(): boolean {
    return this.m_columnFilteringEnabled;
  }
  /** Holds until the columns are replaced, which creates a new header. */
  SetHeaderHeight(height: number): void {
    this.m_header?.SetHeight(height);
  }
  /** Null while the headers are hidden, and for an index without a column. */
  FindColumnHeader(displayIndex: number): View | null {
    return this.m_columnLayout.FindHeaderCell(displayIndex);
  }
  /** Only stores the colour, with which subclasses fill their rows. */
  SetTableBackgroundColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_tableBackgroundColor = packColor(redOrPacked, green, blue, alpha);
  }
  GetTableBackgroundColor(): PackedColor | undefined {
    return this.m_tableBackgroundColor;
  }

  // Widths and order, by display index

  GetHostView(): this {
    return this;
  }
  GetHostViewHeight(): number {
    return this.GetHeight();
  }
  /** Within the header. Undefined while the headers are hidden. */
  GetColumnLeftPosition(displayIndex: number): number | undefined {
    return this.FindColumnHeader(displayIndex)?.GetXOffsetFromParent();
  }
  GetColumnRightPosition(displayIndex: number): number | undefined {
    const cell = this.FindColumnHeader(displayIndex);
    return cell ? cell.GetXOffsetFromParent() + cell.GetWidth() : undefined;
  }
  GetColumnWidth(displayIndex: number): number | undefined {
    return this.GetDisplayColumn(displayIndex)?.m_trueWidth;
  }
  /** With proportional resizing, the columns to the right share the change. Otherwise the table's content grows. */
  SetColumnWidth(displayIndex: number, width: number): void {
    if (!this.IsColumnIndexValid(displayIndex)) return;
    if (this.m_proportionalColumnResizing) this.SetColumnWidthProportionally(displayIndex, width);
    else this.SetColumnWidthDirectly(displayIndex, width);
    this.m_listView.Update();
  }
  /** Changes only this column and its header. Call `SetColumnWidth` to update the rows too. */
  SetColumnWidthDirectly(displayIndex: number, width: number): void {
    this.m_columnLayout.SetWidthDirectly(displayIndex, width);
  }
  public SetColumnWidthProportionally(displayIndex: number, width: number): void {
    this.m_columnLayout.SetWidthProportionally(displayIndex, width);
  }
  /** Returns the display index at which a header that is dragged to `xPosition` would land. */
  GetProposedReorderColumn(displayIndex: number, xPosition: number, startPosition: number): number {
    return this.m_columnLayout.ProposePlace(displayIndex, xPosition, startPosition);
  }
  ReorderColumn(oldDisplayIndex: number, newDisplayIndex: number): void {
    this._ReorderColumn(oldDisplayIndex, newDisplayIndex);
  }
  /** Changes only the column model. Returns whether there was a column to move. */
  ChangeDisplayIndex(oldDisplayIndex: number, newDisplayIndex: number): boolean {
    return this.m_columnSet?.Move(oldDisplayIndex, newDisplayIndex) ?? false;
  }

  /** Makes the columns share the table's width. It doesn't rebuild the header. */
  SetProportionalColumnResizing(value: boolean): void {
    this.m_proportionalColumnResizing = value;
    if (value) {
      this.RequestLayoutChangedCallback();
      this.m_listView.AlignBottomToBottom(this);
      this.m_bottomSpacer.Hide();
    } else {
      this.m_listView.AlignBottomToTop(this.m_bottomSpacer);
      this.m_bottomSpacer.Show();
    }
  }
  override OnLayoutChanged(_left: number, _top: number, width: number, height: number): void {
    this.UpdateLayout(width, height);
  }
  /** Fits the columns of a visible table with proportional resizing to a new size. */
  UpdateLayout(width: number, height: number): void {
    if (!this.m_columnLayout.FitToWidth(width)) return;
    if (width !== this.m_originalWidth || height !== this.m_originalHeight) this.m_popupEditor.CloseSoon();
    this.Lifetime.Delay(0, () => this.m_listView.Update());
    this.UpdateLayoutRequired = false;
  }
  /** True from a header setup until the columns have been fitted to the table's width. */
  public get UpdateLayoutRequired(): boolean {
    return this.m_updateLayoutRequired;
  }
  public set UpdateLayoutRequired(value: boolean) {
    this.m_updateLayoutRequired = value;
  }
  /** The editor whose popup is open. It closes when the columns are fitted to another size of the table. */
  SetPopupPropertyEditor(editor: PropertyEditor | null): void {
    this.m_popupEditor.Set(editor);
    if (!editor) return;
    this.m_originalWidth = this.GetWidth();
    this.m_originalHeight = this.GetHeight();
  }

  /** Whether the open popup has been asked to close. */
  public get m_popupCloseQueued(): boolean {
    return this.m_popupEditor.IsCloseQueued;
  }

  // Hiding and showing columns

  /** An item for each column, with which the user shows and hides it. */
  GenerateContextMenuItems(): ContextMenuItem[] {
    return createColumnMenuItems(this.m_allColumns ?? []);
  }
  /** Takes an index in `m_allColumns`, and changes only the column model. Call `ShowHideColumn` afterwards. */
  ToggleColumnVisibility(contextMenuIndex: number): void {
    const column = this.m_allColumns?.[contextMenuIndex];
    if (column) this.m_columnSet?.ToggleVisibility(column);
    this.m_columnCount = this.DisplayedColumns.length;
  }
  /** Rebuilds the header and the cells, and reloads the rows. */
  ShowHideColumn(): void {
    this.SetupHeaderColumns();
    this._RepopulateItemViews();
    this._Refresh();
  }
  /** Opens the dialog in which the user shows and hides columns. It closes with the table. */
  DisplayListDialog(): void {
    this.Lifetime.Own(new ColumnListDialog(this)).ShowAsNonModalCentered();
  }
  CreateCheckBox(): CheckBoxControl {
    return createCheckBox();
  }

  // Column filters

  /** Created on first use. Null while column filtering is off. */
  get FilterDescriptors(): CompositeFilterDescriptorCollection | null {
    if (!this.m_columnFilteringEnabled) return null;
    if (!this.m_filterDescriptors) {
      this.m_filterDescriptors = new CompositeFilterDescriptorCollection();
      this.m_filterDescriptors.LogicalOperator = FilterCompositionLogicalOperator.And;
    }
    return this.m_filterDescriptors;
  }
  /** Unsets the filter of every column, and drops the collection. It doesn't reload the rows. */
  _ClearColumnFilters(): void {
    for (const column of this.m_allColumns ?? []) column.m_columnFilterDescriptor?.Clear();
    this.m_filterDescriptors = null;
  }
  ColorizeFilterColumnIcons(): void {
    const { TableFilterColumnActive: active, TableFilterColumnInactive: inactive } = ColorScheme.Current;
    for (const { m_filterIconView, ColumnIndex } of this.DisplayedColumns) {
      m_filterIconView?.SetIconColor(this.FilterDescriptors?.IsColumnFilterActive(ColumnIndex) ? active : inactive);
    }
  }

  // Rows

  CreateItemView(): Row {
    const view = this._CreateItemView();
    this.m_rowConfigurations.ListenTo(view);
    return view;
  }
  /** Fills the view when its item arrives. The list passes `isSelected` only after a change of the selection. */
  ConfigureItemView(view: Row, position: number, _section?: number, isSelected?: boolean): void {
    this.m_rowConfigurations.Configure(view, position, isSelected);
  }
  ScrollItemIntoView(itemIndex: number): void {
    this.m_listView.ScrollItemIntoView(itemIndex, 0);
  }
  override GetVerticalScrollOffset(): number {
    return this.m_listView.GetScrollOffset();
  }
  /** Returns the view of a row that is on the screen. */
  _GetRowView(position: number): Row | null {
    return this.m_listView.GetItemView(position, 0) as Row | null;
  }
  /** Returns all row views, including those that the list keeps for reuse. */
  _GetRowViews(): Row[] {
    return this.m_listView.m_views.map((cell) => ContainerView.ObtainSystemLayoutContainerViewContent(cell) as Row);
  }
  _GetLoadedItemAt(position: number): Item | Nothing {
    return this._GetLoadedItem(this._LookupItemId(position));
  }

  /** Returns where the item of a row stands now that other rows may have come or gone above it; -1 if it is gone. */
  _FollowItem(item: Item, position: number): number {
    return this._GetLoadedItemAt(position) === item ? position : this._FindPosition(this._FindItemId(item));
  }

  // Selection

  /** Keeps what is selected, even if the new mode would not allow it. */
  SetSelectionMode(selectionMode: SelectionMode): void {
    this.m_selectionMode = selectionMode;
    this.m_listView.SelectionLimit = selectionMode === SelectionMode.Single ? 1 : null;
  }
  GetSelectionMode(): SelectionMode {
    return this.m_selectionMode;
  }
  /** Clears the selection if the item has no row. */
  SelectItem(item: Item, resetSelection = false): void {
    this.SelectItemAt(this._FindItemId(item), resetSelection);
  }
  /** Clears the selection if the id has no row. `resetSelection` deselects the others. */
  SelectItemAt(itemId: number | Nothing, resetSelection = false): void {
    const position = this._FindPosition(itemId);
    if (position < 0) this.m_listView.ResetSelection();
    else this.m_listView.SelectItem(position, 0, resetSelection);
    this.m_listView.Update();
  }
  DeselectItem(item: Item): void {
    item.isSelected = false;
    this.DeselectItemAt(this._FindItemId(item));
  }
  public DeselectItemAt(itemId: number | Nothing): void {
    const position = this._FindPosition(itemId);
    if (position >= 0) this.m_listView.DeselectItem(position, 0);
    this.m_listView.Update();
  }
  ResetSelection(): void {
    if (this.m_listView.GetSelectedItemCount() === 0) return;
    this.m_listView.ResetSelection();
    this.m_listView.Update();
  }
  /** The selected items that are loaded, the latest first. */
  GetSelectedItems(): Item[] {
    return this.GetSelectedItemIds().flatMap((id) => this._GetLoadedItem(id) ?? []);
  }
  /** The latest first, also of items that aren't loaded. */
  GetSelectedItemIds(): number[] {
    return this.m_listView.GetSelectedItems().map(({ index }) => this._LookupItemId(index));
  }
  /** Sets the flag of the row's item and calls back. Does nothing if the item isn't loaded. */
  UpdateItemSelection(
    index: number,
    isSelected: boolean,
    callback: (item: Item, view: Row | null, index: number) => void,
  ): void {
    const item = this._GetLoadedItemAt(index);
    if (!item) return;
    item.isSelected = isSelected;
    callback(item, this._GetRowView(index), index);
  }
  /** Whether the item's row is drawn selected. */
  ShouldSelect(item: Item): boolean {
    return this.IsItemSelected(item) ?? this._IsItemSelected(item);
  }

  // Gestures on rows. Pointer events are never handled, so they reach the row's parents too.

  OnItemPressed(item: Item | Nothing, position: number): boolean {
    if (!item || item.isDisabled) return false;
    this.m_rowSelection.Press(position);
    return this._OnItemPressed(item, position);
  }
  _OnItemLongPressed(item: Item | Nothing, view: Row, position: number): boolean {
    return !!item && !item.isDisabled && this.OnItemLongPressed(item, view, position);
  }
  OnItemPointerDown(item: Item | Nothing, position: number, ...[, , pointerId]: Pointer): boolean {
    if (item && !item.isDisabled) this.m_rowSelection.BeginDrag(item, position, pointerId);
    return false;
  }
  OnItemPointerMove(_item: Item | Nothing, position: number, ...[, y, pointerId]: Pointer): boolean {
    this.m_rowSelection.ContinueDrag(position, y, pointerId);
    return false;
  }
  OnItemPointerUp(_item: Item | Nothing, _position: number, ..._pointer: Partial<Pointer>): boolean {
    this.m_rowSelection.EndDrag();
    return false;
  }

  _UpdateLayoutIfRequired(): void {
    if (this.UpdateLayoutRequired) this.UpdateLayout(this.GetWidth(), this.GetHeight());
  }

  private _FindPosition(itemId: number | Nothing): number {
    return itemId === null || itemId === undefined ? -1 : (this._LookupListIndex(itemId) ?? -1);
  }

  /** The header setup resets the widths, so the rows must follow. */
  private _OnHeaderOptionChanged(): void {
    this.SetupHeaderColumns();
    this.ColorizeFilterColumnIcons();
    if (this.GetWidth() > 0) this._UpdateLayoutIfRequired();
    this.m_listView.Update();
  }

  private _CreateHeaderRow(): BubblingContainerView {
    const header = new BubblingContainerView();
    header.AlignLeftToLeft(this);
    header.AlignTopToTop(this);
    header.OnSecondaryMouseButtonUpWpf = (x, y) => {
      showColumnMenu(this, header.GetLeftPositionRelativeToScreen() + x, header.GetTopPositionRelativeToScreen() + y);
      return true;
    };
    return header;
  }
}
