import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { type PackedColor, packColor } from '../../pyxclientfx/core/colors';
import { Exception } from '../../pyxclientfx/core/Exception';
import { PlatformViewProxy } from '../../pyxclientfx/core/platform/PlatformViewProxy';
import type { GridView } from '../../pyxclientfx/lists/GridView';
import type { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { type GridListSelectionType, ThumbnailTileMode } from '../core/enums';
import { DeviceIsPhone, isWindowsHost } from '../helpers/device';
import { EmptyTexts } from './EmptyTexts';
import {
  type GridListItems,
  type GridListSettings,
  gridListStrings,
  gridListViewL10nNames,
  type Insets,
  type Margins,
  type SortType,
} from './gridListTypes';
import { computeColumnWidth, createGridView, createListView, toInsets } from './itemViews';
import { PendingDeletions } from './PendingDeletions';
import { searchItems } from './searchItems';
import { sortItems } from './sortItems';

const LIST_ROW_HEIGHT = { phone: 80, other: 120 };

type SettingName = keyof GridListSettings;

/**
 * Shows records as tiles in a grid or as rows in a list, searched by text and sorted by one member. Owners replace the
 * hooks, at least `FetchItems`, `CreateItemView` and `ConfigureItemView`, and then call `ShowItems`. All positions are
 * display positions.
 */
export class YarrowUiGridListView<Item extends object = object, Cell extends View = View> extends ContainerView {
  /** By picker id, for the rest of the run. */
  static readonly LastSettings = new Map<string, GridListSettings>();
  /** When true, a search text without diacritical marks also finds texts with them. */
  static LatinizeLatinSearches = false;
  public static readonly gridListViewL10nNames = gridListViewL10nNames;
  static readonly l10n: Record<string, string> = gridListStrings.Texts;

  private m_pickerId: string;
  private m_mode: ThumbnailTileMode;
  private m_gridMargins: Insets;
  private m_listMargins: Insets;
  /** The empty text means unsorted. */
  private m_sortByField: string;
  private m_sortDescending = false;
  private m_filterByFields: string[];
  private m_searchText = '';
  private m_minColumnWidth = 100;
  /** 0 derives the height from the column width and the aspect. */
  private m_gridRowHeight = 0;
  private m_thumbnailAspect = 0.75;
  m_listRowHeight = DeviceIsPhone() ? LIST_ROW_HEIGHT.phone : LIST_ROW_HEIGHT.other;
  private m_rememberLastSettings = true;
  private m_dontRecordSettings = new Set<SettingName>(['searchText']);
  m_items?: GridListItems<Item>;
  m_shownOnce = false;
  private m_emptyTitle?: string;
  private m_emptyDescription?: string;
  private m_emptySearchTitle?: string;
  private m_emptySearchDescription?: string;
  /** Both item views are null once this view is destroyed. */
  m_gridView: GridView | null;
  m_listView: SectionListView | null;
  private readonly m_emptyTexts = new EmptyTexts(this);
  /** Owners add each deletion that they request. */
  readonly Deletions = new PendingDeletions<Item>(() => this._GetCurrentView()?.Update());

  /** A mode that is remembered under the picker id overrides the given one. */
  constructor(
    pickerId?: string | null,
    mode?: ThumbnailTileMode | null,
    margins?: Margins | null,
    width?: number | null,
    listOnlyMargins?: Margins | null,
  ) {
    super();
    if (width) this.SetWidth(width);
    this.m_pickerId = pickerId || 'default';
    this.m_mode = this.GetLastSetting('mode', mode || ThumbnailTileMode.Tile);
    this.m_gridMargins = toInsets(margins ?? 0);
    this.m_listMargins = toInsets(listOnlyMargins ?? this.m_gridMargins);
    this.m_sortByField = this.GetLastSetting('sortByField', 'name');
    this.m_filterByFields = this.GetLastSetting('filterByFields', ['name']);
    this.m_gridView = createGridView<Cell>(this);
    this._FitColumns();
    this.m_gridView.FitInView(this, ...this.m_gridMargins);
    this.m_listView = createListView<Cell>(this, this.m_listRowHeight, this.m_listMargins);
    this.m_listView.FitInView(this, ...this.m_listMargins);
    this.RequestLayoutChangedCallback();
  }

  static LoadLocalizedText(): void {
    gridListStrings.Load();
  }

  // Hooks

  /** Obtains the items, then calls `SetItems` and `UpdateFilteredItems`. */
  FetchItems(): void {}
  CreateItemView(): Cell {
    throw Exception.UnimplementedPureVirtualFunction;
  }
  ConfigureItemView(_view: Cell, _position: number): void {}
  /** Call this from an item view's press handler; it leads to `SelectItem` and `DeselectItem`. */
  OnItemPressed(view: Cell, position: number, section?: number): void {
    this._GetCurrentView()?.OnItemPressed(view, position, section);
  }
  SelectItem(_view: Cell, _position: number, _section?: number): void {}
  DeselectItem(_view: Cell, _position: number, _section?: number, _isSelectingOther?: boolean): void {}
  /** Called when the positions of the items may have changed. */
  protected ReselectItems(): void {}
  /** Return true to have the field sorted by `CustomSortItemsBy`. */
  FieldHasCustomSorting(_field: string): boolean {
    return false;
  }
  /** Sorts in place, ascending. */
  CustomSortItemsBy(_items: Item[], _field: string): void {}
  /** Return true to show only items that `CustomFilter` accepts, with or without a search. */
  HaveCustomFilter(): boolean | undefined {
    return false;
  }
  CustomFilter(_item: Item): boolean {
    return true;
  }
  /** The search key is the path of the field's prepared text, not the bare filter field. */
  FieldHasCustomFilter(_searchKey: string): boolean {
    return false;
  }
  CustomFilterField(_item: Item, _searchKey: string): boolean {
    return true;
  }

  // Items

  /** Keeps the list itself. Nothing changes on the screen until `UpdateFilteredItems`. */
  SetItems(items?: Item[] | null): void {
    this.m_items = items ? { raw: items } : undefined;
    this.Deletions._OnItemsSet();
  }

  /** Shows the item view of the current mode and, unless told only to update, fetches the items. */
  ShowItems(updateOnly = false): void {
    const current = this._GetCurrentView();
    if (!current) return;
    this.m_shownOnce = true;
    this.HideEmptyViews();
    for (const view of this._GetBothViews()) if (view !== current) view.Hide();
    current.Show();
    View.SetFocusedView(current);
    if (updateOnly) this.UpdateFilteredItems();
    else this.FetchItems();
  }

  /** Filters the items again and shows them, or the empty texts. */
  UpdateFilteredItems(): void {
    const current = this._GetCurrentView();
    if (!current) return;
    if (!this.m_shownOnce || !this.m_items) {
      this.SetEmptyTiles(this.m_emptyTitle, this.m_emptyDescription);
      return;
    }
    const count = this._Filter(this.m_items).length;
    for (const view of this._GetBothViews()) view.SetItemCount(view === current ? count : 0);
    if (count > 0) {
      this.HideEmptyViews();
      current.Show();
    } else if (this.m_searchText) this.SetEmptyTiles(this.m_emptySearchTitle, this.m_emptySearchDescription);
    else this.SetEmptyTiles(this.m_emptyTitle, this.m_emptyDescription);
    this._RestoreScrollOffset();
    this.FlashScrollIndicators();
  }

  /** Fills the visible cells again. It fetches only if the items were never shown. */
  Refresh(): void {
    sendToUiThread('hideDelete', {});
    if (this.m_shownOnce) this._GetCurrentView()?.Update();
    else this.ShowItems();
  }

  /** Takes the position in the shown order. */
  GetItem(position: number): Item | null {
    const sorted = this.GetItemsBy();
    return sorted?.[this._MirrorIfDescending(position)] ?? null;
  }

  /** Takes the position among the items that pass the filter, before they are sorted. */
  public GetItemUnsorted(index: number): Item | null {
    return this.m_items?.filtered?.[index] ?? null;
  }

  /** Returns the filtered items in ascending order, whatever order is shown. The list is cached until the next update. */
  GetItemsBy(field?: string | null, type?: SortType): Item[] | undefined {
    const { filtered, by } = this.m_items ?? {};
    if (!filtered || !by) return undefined;
    const name = field || this.m_sortByField;
    let sorted = by.get(name);
    if (sorted) return sorted;
    sorted = filtered.slice();
    by.set(name, sorted);
    if (sorted.length === 0 || !name) return sorted;
    if (this.FieldHasCustomSorting(name)) this.CustomSortItemsBy(sorted, name);
    else sortItems(sorted, name, type);
    return sorted;
  }

  /** Returns the position of the first shown item that passes a test, or -1. */
  FindPosition(test: (item: Item) => boolean): number {
    const sorted = this.GetItemsBy() ?? [];
    return sorted.findIndex((_, position) => test(sorted[this._MirrorIfDescending(position)]));
  }

  GetItemView(index: number, section?: number): Cell | null {
    return (this._GetCurrentView()?.GetItemView(index, section) as Cell | undefined) ?? null;
  }

  // Sorting, searching and mode

  /** Shows after the next `UpdateFilteredItems`. */
  SetSortByField(field: string): void {
    this.m_sortByField = field;
    this.ReselectItems();
  }
  GetSortByField(): string {
    return this.m_sortByField;
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetSortDescending(isDescending: boolean): void {
    this.m_sortDescending = isDescending;
    this.ReselectItems();
  }
  GetSortDescending(): boolean {
    return this.m_sortDescending;
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetFilterByFields(fields: string[]): void {
    this.m_filterByFields = fields;
    this.ReselectItems();
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetFilterByField(field: string): void {
    this.SetFilterByFields([field]);
    this.ReselectItems();
  }
  public GetFilterByFields(): string[] {
    return this.m_filterByFields;
  }

  /** Unless told not to update, it filters the items at once, and drops the selection if there is a text. */
  SetSearchText(text: string, dontUpdate = false): void {
    this.m_searchText = text;
    if (dontUpdate) return;
    if (text) this.DeselectAll();
    else this.ReselectItems();
    this.UpdateFilteredItems();
  }
  GetSearchText(): string {
    return this.m_searchText;
  }

  SetMode(mode: ThumbnailTileMode): void {
    if (mode === this.m_mode) return;
    this.m_mode = mode;
    if (this.m_shownOnce) this.ShowItems(true);
  }
  GetMode(): ThumbnailTileMode {
    return this.m_mode;
  }

  // Selection

  SetSelectionType(type: GridListSelectionType): void {
    for (const view of this._GetBothViews()) view.SetSelectionType(type);
  }
  DeselectAll(): void {
    for (const view of this._GetBothViews()) view.DeselectAll();
  }
  /** Looks at the view that is shown: the grid and the list each keep their own selection. */
  IsSelected(position: number, section?: number): boolean {
    return this._GetCurrentView()?.IsSelected(position, section) ?? false;
  }

  // Sizes and colours

  /** Takes effect with the next change of the column width. */
  SetMinColumnWidth(width: number): void {
    this.m_minColumnWidth = width;
  }
  /** Takes effect with the next change of the column width. */
  SetThumbnailAspect(aspect: number): void {
    this.m_thumbnailAspect = aspect;
  }
  /** Takes effect with the next change of the column width. */
  public SetGridRowHeight(height: number): void {
    this.m_gridRowHeight = height;
  }
  public GetMinColumnWidth(): number {
    return this.m_minColumnWidth;
  }
  public GetThumbnailAspect(): number {
    return this.m_thumbnailAspect;
  }
  SetListRowHeight(height: number): void {
    this.m_listView?.SetRowHeight(height);
  }
  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_gridView?.SetMinimumHorizontalSpacing(spacing);
  }
  SetVerticalSpacing(spacing: number): void {
    this.m_gridView?.SetVerticalSpacing(spacing);
  }
  SetListBackgroundColor(color: PackedColor): void {
    this.m_listView?.SetBackgroundColor(color);
  }
  SetGridBackgroundColor(color: PackedColor): void {
    this.m_gridView?.SetBackgroundColor(color);
  }
  /** Colours the two item views, not the container. */
  override SetBackgroundColor(...color: Parameters<typeof packColor>): void {
    for (const view of this._GetBothViews()) view.SetBackgroundColor(packColor(...color));
  }

  /** A given inset moves only this view's own edge. On that side the item views reach beyond it, to the container's. */
  override FitInView(
    container?: ContainerView | null,
    left?: number,
    top?: number,
    right?: number,
    bottom?: number,
  ): void {
    if (!container) return;
    super.FitInView(container, left, top, right, bottom);
    const given = [left, top, right, bottom];
    if (given.some(Boolean)) PlatformViewProxy.SetClipChildren(this, false);
    const unlessGiven = (margin: number, side: number) => (given[side] === undefined ? margin : 0);
    this.m_gridView?.FitInView(container, ...this.m_gridMargins.map(unlessGiven));
    this.m_listView?.FitInView(container, ...this.m_listMargins.map(unlessGiven));
  }

  override OnLayoutChanged(..._frame: number[]): void {
    this._FitColumns();
  }

  // Scrolling

  ScrollItemIntoView(index: number, section?: number): void {
    this._GetCurrentView()?.ScrollItemIntoView(index, section);
  }
  ScrollToVerticalOffset(offset: number): void {
    for (const view of this._GetBothViews()) view.ScrollToVerticalOffset(offset);
  }
  ScrollToBottom(): void {
    for (const view of this._GetBothViews()) view.ScrollToBottom();
  }
  FlashScrollIndicators(): void {
    if (this.m_mode === ThumbnailTileMode.List) this.m_listView?.FlashScrollIndicators();
    else this.Lifetime.Delay(0, () => this.m_gridView?.FlashScrollIndicators());
  }
  /** Does nothing except on Windows hosts. */
  SetFocusForScrollKeys(): void {
    const current = this._GetCurrentView();
    if (current && isWindowsHost()) View.SetFocusedView(current);
  }

  // Empty texts

  /** Shows after the next `UpdateFilteredItems`. */
  SetEmptyTitle(text: string): void {
    this.m_emptyTitle = text;
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetEmptyDescription(text: string): void {
    this.m_emptyDescription = text;
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetEmptySearchTitle(text: string): void {
    this.m_emptySearchTitle = text;
  }
  /** Shows after the next `UpdateFilteredItems`. */
  SetEmptySearchDescription(text: string): void {
    this.m_emptySearchDescription = text;
  }
  /** Shows the texts in place of the items. Without a title it does nothing. */
  public SetEmptyTiles(title?: string | null, description?: string | null): void {
    if (!title || this.__destroyed) return;
    for (const view of this._GetBothViews()) view.Hide();
    this.m_emptyTexts.Show(title, description);
  }
  public HideEmptyViews(): void {
    this.m_emptyTexts.Hide();
  }

  // Remembered settings

  /** Whether the next list of the same picker sorts, searches and scrolls as this one did. It always gets the mode. */
  SetRememberLastSettings(remember: boolean): void {
    this.m_rememberLastSettings = remember;
  }
  public GetRememberLastSettings(): boolean {
    return this.m_rememberLastSettings;
  }
  /** Marks a setting as neither read nor recorded; false lifts the mark. */
  DontRecordSetting(name: SettingName, isMarked = true): void {
    if (isMarked) this.m_dontRecordSettings.add(name);
    else this.m_dontRecordSettings.delete(name);
  }
  GetLastSetting<Name extends SettingName>(name: Name, defaultValue: Required<GridListSettings>[Name]) {
    const value = YarrowUiGridListView.LastSettings.get(this.m_pickerId)?.[name];
    const isKnown = value !== undefined && !this.m_dontRecordSettings.has(name);
    return isKnown ? (value as typeof defaultValue) : defaultValue;
  }
  private SetLastSetting<Name extends SettingName>(name: Name, value: GridListSettings[Name]): void {
    if (this.m_dontRecordSettings.has(name)) return;
    const { LastSettings } = YarrowUiGridListView;
    LastSettings.set(this.m_pickerId, { ...LastSettings.get(this.m_pickerId), [name]: value });
  }

  override OnDestroy(): void {
    if (this.m_rememberLastSettings) {
      this.SetLastSetting('scrollOffset', this._GetCurrentView()?.GetScrollOffset());
      this.SetLastSetting('searchText', this.m_searchText);
      this.SetLastSetting('sortByField', this.m_sortByField);
      this.SetLastSetting('filterByFields', this.m_filterByFields);
    }
    this.SetLastSetting('mode', this.m_mode);
    this.m_gridView = null;
    this.m_listView = null;
    super.OnDestroy();
  }

  _FillCell(view: Cell, position: number): void {
    this.ConfigureItemView(view, position);
    this.Deletions._ShowIn(view, this.GetItem(position));
  }

  private _GetCurrentView(): GridView | SectionListView | null {
    return this.m_mode === ThumbnailTileMode.List ? this.m_listView : this.m_gridView;
  }

  private _GetBothViews(): (GridView | SectionListView)[] {
    return this.m_gridView && this.m_listView ? [this.m_gridView, this.m_listView] : [];
  }

  /** Converts a display position to an index of the ascending list, or back. */
  private _MirrorIfDescending(position: number): number {
    return this.m_sortDescending ? (this.m_items?.filtered?.length ?? 0) - 1 - position : position;
  }

  private _Filter(items: GridListItems<Item>): Item[] {
    const ignoresMarks = YarrowUiGridListView.LatinizeLatinSearches;
    items.filtered = searchItems(
      items.raw,
      { text: this.m_searchText, fields: this.m_filterByFields, ignoresMarks },
      this,
    );
    items.by = new Map();
    return items.filtered;
  }

  private _FitColumns(): void {
    const grid = this.m_gridView;
    if (!grid) return;
    const width = computeColumnWidth(this, grid, this.m_gridMargins, this.m_minColumnWidth);
    if (width === grid.GetColumnWidth()) return;
    grid.SetColumnWidth(width);
    grid.SetRowHeight(this.m_gridRowHeight || Math.floor(width * this.m_thumbnailAspect));
  }

  private _RestoreScrollOffset(): void {
    const offset = this.GetLastSetting('scrollOffset', null);
    if (offset === null) return;
    this.ScrollToVerticalOffset(offset);
    this.SetLastSetting('scrollOffset', null);
  }
}
