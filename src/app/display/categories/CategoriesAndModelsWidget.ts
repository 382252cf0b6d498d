/*
 * Shows the categories or the models of the open view as rows with check marks, and sends the
 * user's switches to the host. A new mode, a new search text, an opened view or a refused switch
 * leads to Refresh, whose reply goes through PopulateList into `listItems`, from which the list
 * fills its rows. While a reply is pending, `currentMode` names what was asked for and
 * `m_listedMode` what `listItems` still hold. Code that deals with the present rows must therefore
 * go by `m_listedMode`. Search text and scroll offset are kept for each mode.
 */
import { Analytics } from '../../../larkspur/Analytics';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { HorizontalAlignment, VerticalAlignment } from '../../../pyxclientfx/core/enums';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGE, LOGI } from '../../../pyxclientfx/core/log';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { ListView } from '../../../pyxclientfx/lists/ListView';
import { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../../pyxclientfx/theming/platformStyles';
import { alignEdges } from '../../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { View } from '../../../pyxclientfx/views/View';
import { ColorScheme as LibraryColorScheme } from '../../../yarrowui/core/ColorScheme';
import { LayoutScheme as LibraryLayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { DeviceIsPhone, DismissKeyboard } from '../../../yarrowui/helpers/device';
import { AdjustViewForZoneSettingsButton } from '../../../yarrowui/helpers/views';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { FullHeightWidget } from '../../kit/bars/FullHeightWidget';
import { Toolbar } from '../../kit/bars/Toolbar';
import { LoadingOverlay } from '../../kit/busy/LoadingOverlay';
import { IconToolButton } from '../../kit/buttons/IconToolButton';
import { catchUpWithOpenModel } from '../../shell/catchUpWithOpenModel';
import type { ViewedItem } from '../messages';
import { categoryStrings } from '../strings';
import { CategoriesAndModelsListViewItem, type ListedItem } from './CategoriesAndModelsListViewItem';

const ROW_HEIGHT = { phone: 40, other: 48 };

const texts = categoryStrings.Texts;

/** Lists the categories or the models of the open view, and switches them on and off. */
export class CategoriesAndModelsWidget extends FullHeightWidget {
  /**
   * The two modes are also the indexes of the picker's titles, of `searchStrings` and of
   * `scrollOffset`, so they have to stay 0 and 1.
   */
  static readonly CategoryMode = 0;
  public static readonly ModelMode = 1;

  private currentMode: number = CategoriesAndModelsWidget.CategoryMode;
  private searchString = '';
  /** By mode, as the user left it. */
  private readonly searchStrings = ['', ''];
  readonly scrollOffset = [0, 0];
  listItems: ListedItem[] = [];
  searchBox: YarrowUiSearchBox;
  modePicker: PyxClientFxUiHorizontalPicker;
  list: ListView;
  private m_noResultsLabel: TextView;
  loadingOverlay: LoadingOverlay;
  private readonly m_query = new LatestRequest(this.Lifetime);
  /** Resolves when the list that was requested last is shown. */
  private m_listing = Promise.Resolve();
  /** The mode to which `listItems` belong. It lags behind `currentMode` while a list loads. */
  private m_listedMode = this.currentMode;

  /**
   * The order matters: the list and the label hang below the toolbar, and the overlay takes its
   * edges from the list. The subscriptions come last because their handlers touch all of these
   * views.
   */
  override _Initialize(): void {
    super._Initialize();
    const { SmallMargin } = LayoutScheme.Current;
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    const toolbar = this._CreateToolbar();
    this.FillV(
      [this._CreateSearchBox(), this._CreateModePicker(), toolbar],
      SmallMargin,
      SmallMargin,
      SmallMargin,
      null,
    );
    if (this._GetZoneSettingsButton()) AdjustViewForZoneSettingsButton(this.searchBox, true);
    this._AddList(toolbar);
    this._AddNoResultsLabel(toolbar);
    this._AddLoadingOverlay();
    this.Lifetime.OnWholeMessage('CnM.Message.ItemsDisplayChanged', (message) => this.OnItemsDisplayChanged(message));
    this.Lifetime.OnMessage('Tessivane.Message.OnViewOpened', () => this.OnRefresh());
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
    // Makes up for a model that was opened before this widget began to listen.
    catchUpWithOpenModel(this.Lifetime, () => this.OnRefresh());
  }

  override OnTabSelected(): void {
    Analytics.log('CategoriesAndModels Tab Selected');
  }

  override OnPointerEnter(): boolean {
    // A mouse that passes by must not interrupt typing.
    if (!this.searchBox.m_isFocused) View.SetFocusedView(this.list);
    return true;
  }

  // What is listed

  OnModeSelected(index: number): void {
    DismissKeyboard();
    if (index === this.currentMode) return;
    // If the list of the current mode has not arrived yet, the offset on screen still belongs to
    // the other mode. Going from Categories to Models and straight back thus leaves the stored
    // offset of Models alone.
    if (this.m_listedMode === this.currentMode) this.scrollOffset[this.currentMode] = this.list.GetScrollOffset();
    this.searchStrings[this.currentMode] = this.searchString;
    // Set before the search box is, so that OnSearch would see an unchanged value and send no
    // second request if the box reported this text back.
    this.searchString = this.searchStrings[index];
    this.searchBox.SetSearchValue(this.searchString, false);
    this.currentMode = index;
    this.OnRefresh();
  }

  OnSearch(value: string, _wasCleared?: boolean, _wasEnter?: boolean): void {
    if (value === this.searchString) return;
    this.searchString = value;
    this.OnRefresh();
  }

  OnModelOpened(): void {
    this.OnRefresh();
  }

  OnRefresh(): void {
    this.Refresh(this.currentMode);
  }

  /** Replies to an earlier mode or search text are dropped. */
  Refresh(mode: number): void {
    // Hides the old rows until PopulateList ends the loading, which it does after a failure too.
    // `mode` has to be the current mode, because OnListSuccess picks the field of the reply by
    // `currentMode`.
    this.SetLoading(true);
    const type = isCategoryMode(mode) ? 'CnM.Message.GetViewedCategories' : 'CnM.Message.GetViewedModels';
    // The failure is handled in the same Then, so `m_listing` also resolves after a refusal.
    // Buttons that wait for it then find an empty list and send nothing.
    this.m_listing = this.m_query.Send(type, { sort: true, filter: this.searchString }).Then(
      (reply) => this.OnListSuccess(reply),
      () => this.OnListError(),
    );
  }

  private OnListSuccess(reply: { categoryList?: ViewedItem[]; modelList?: ViewedItem[] } | null): void {
    // A reply without the expected field counts as an empty list.
    this.PopulateList((isCategoryMode(this.currentMode) ? reply?.categoryList : reply?.modelList) ?? []);
  }

  /** The former rows may belong to the other mode or to another model, so none are kept. */
  private OnListError(): void {
    LOGE('CategoriesAndModelsWidget: Failed to load list');
    this.PopulateList([]);
  }

  private PopulateList(entries: ViewedItem[]): void {
    // Rows refer to entries by index, so the entries are replaced before the list learns the new
    // count.
    this.listItems = entries.flatMap(toListedItem);
    setShown(this.m_noResultsLabel, this.listItems.length === 0);
    this.list.SetItemCount(this.listItems.length);
    LOGI(`CategoriesAndModelsWidget Item Count: ${this.listItems.length}`);
    this.SetLoading(false);
    // Any earlier, the other mode's list would limit the offset to its own length.
    if (this.m_listedMode !== this.currentMode) this.list.ScrollToVerticalOffset(this.scrollOffset[this.currentMode]);
    // Moves on last, because the line above compares it with the mode that was just loaded. After
    // a refresh within the same mode the two are equal, and the list is not scrolled.
    this.m_listedMode = this.currentMode;
  }

  SetLoading(isLoading: boolean): void {
    setShown(this.list, !isLoading);
    this.loadingOverlay.SetLoading(isLoading);
  }

  // Switching. The rows change at once, without waiting for the host. A button that concerns all rows waits for the list
  // that is loading: the former one may show the other mode.

  public OnToggle(row: CategoriesAndModelsListViewItem): void {
    // The position may be -1, or lie beyond a list that has become shorter; then nothing is
    // switched.
    const item = this.listItems[row.position];
    if (!item) return;
    this._Switch([item], !item.isDisplayed);
    // _Switch has already changed the entry, so this draws the new state. Redrawing the one row is
    // enough.
    this.ConfigureItemView(row, row.position);
  }

  private OnShowAll(): void {
    this.ToggleItemsDisplay(true);
  }
  private OnHideAll(): void {
    this.ToggleItemsDisplay(false);
  }

  private ToggleItemsDisplay(isDisplayed: boolean): void {
    DismissKeyboard();
    this.m_listing.Then(() => {
      // Picked after the wait, from the rows that are listed by then. Entries that already have
      // the wanted state are left out, so a second press on the same button sends nothing.
      const items = this._GetItems(!isDisplayed);
      this._Switch(items, isDisplayed);
      if (items.length > 0) this.list.Update();
    });
  }

  private OnToggleAll(): void {
    DismissKeyboard();
    this.m_listing.Then(() => {
      // Both groups are taken before either is switched. Otherwise the entries that the first call
      // hides would count as hidden and be shown again by the second. With Cubes off and Slabs on,
      // Slabs is sent as off, then Cubes as on.
      const [shown, hidden] = [this._GetItems(true), this._GetItems(false)];
      this._Switch(shown, false);
      this._Switch(hidden, true);
      if (this.listItems.length > 0) this.list.Update();
    });
  }

  /** A category and a model may have the same id. */
  OnItemsDisplayChanged(message: Message<'CnM.Message.ItemsDisplayChanged'>): void {
    const { categories, onOff, ids = [] } = message.GetData();
    // Compared with the listed mode, not the chosen one, because the ids are looked up in the
    // present rows.
    if (categories !== isCategoryMode(this.m_listedMode)) return;
    // Both sides are compared as strings, so that an id sent as the number 5 matches the entry
    // with id '5'.
    const changedIds = new Set(ids.map(String));
    // Entries that already have the reported state are left out. A report of the widget's own
    // switch therefore changes nothing and causes no redraw.
    const items = this._GetItems(!onOff).filter(({ id }) => changedIds.has(String(id)));
    for (const item of items) item.isDisplayed = onOff;
    if (items.length > 0) this.list.Update();
  }

  private _GetItems(isDisplayed: boolean): ListedItem[] {
    return this.listItems.filter((item) => item.isDisplayed === isDisplayed);
  }

  private _Switch(items: ListedItem[], onOff: boolean): void {
    // Spares the host a message without ids, as when all rows are already shown and "show all" is
    // pressed.
    if (items.length === 0) return;
    for (const item of items) item.isDisplayed = onOff;
    // Read here, when the switch happens: the ids come from `listItems`, and the same id could
    // also exist in the other mode.
    const categories = isCategoryMode(this.m_listedMode);
    const change = { categories, onOff, ids: items.map(({ id }) => id) };
    // After a refusal, the rows must not keep a state that the view doesn't have.
    this.Lifetime.Send('CnM.Message.ChangeItemsDisplay', change).Catch(() => this.OnRefresh());
  }

  // The list's hooks

  CreateItemView(): CategoriesAndModelsListViewItem {
    const row = new CategoriesAndModelsListViewItem();
    // The handler passes the row and not a position, because ConfigureItemView can give the same
    // row another position later.
    row.OnToggle = () => this.OnToggle(row);
    return row;
  }

  ConfigureItemView(row: CategoriesAndModelsListViewItem, position: number, _section?: number): void {
    const item = this.listItems[position];
    // A position outside the entries is logged, and the row keeps what it showed before.
    if (item) row.ShowItem(item, position);
    else LOGI(`Request (${position}) beyond bounds (${this.listItems.length})!`);
  }

  // Construction

  private _CreateSearchBox(): View {
    this.searchBox = YarrowUiSearchBox.CreateWithIcon(texts.Label_Search, 'cancel.png', LibraryColorScheme.Light);
    this.searchBox.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    this.searchBox.SetSearchValue('', true);
    return this.searchBox;
  }

  private _CreateModePicker(): View {
    const picker = new PyxClientFxUiHorizontalPicker();
    picker.ConfigureFromTheme(LibraryColorScheme.Light);
    picker.SetHeight(LayoutScheme.Current.AppBarIconSize);
    picker.cornerRadius = 0;
    picker.SetCornerRadius(0);
    // The order of the titles fixes the index that OnModeSelected receives: 0 for categories, 1
    // for models.
    picker.SetTitles(texts.Label_Categories, texts.Label_Models);
    picker.OnChoicePicked = (index) => this.OnModeSelected(index);
    this.modePicker = picker;
    return picker;
  }

  private _CreateToolbar(): View {
    return new Toolbar(null, null, [
      new IconToolButton(() => this.OnShowAll(), 'eye_visible_24.png', texts.TOOLTIP_ShowAll, true),
      new IconToolButton(() => this.OnHideAll(), 'eye_not_visible_24.png', texts.TOOLTIP_HideAll, true),
      new IconToolButton(() => this.OnToggleAll(), 'eye_half_and_half_24.png', texts.TOOLTIP_InvertSelection, true),
    ]);
  }

  private _AddList(toolbar: View): void {
    const inset = LayoutScheme.Current.WidgetBorderSize + 1;
    const list = new ListView();
    list.Configure({
      id: `${texts.Label_Categories}List`,
      rowHeight: DeviceIsPhone() ? ROW_HEIGHT.phone : ROW_HEIGHT.other,
      background: LibraryColorScheme.current.PanelBackgroundColor,
    });
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (row: CategoriesAndModelsListViewItem, position, section) =>
      this.ConfigureItemView(row, position, section);
    list.FitInView(this, inset, 0, inset, inset);
    // The top edge follows the toolbar, while FitInView above provides the distances to the other
    // three sides.
    list.AlignTopToBottom(toolbar);
    // Stays hidden until the first reply, when SetLoading(false) shows it.
    list.Hide();
    this.list = list;
  }

  private _AddNoResultsLabel(toolbar: View): void {
    const { SmallMargin } = LibraryLayoutScheme.current;
    const label = new TextView(TextView.MultiTextViewType);
    label.Configure({
      text: {
        text: texts.TITLE_Search_NoResultsFound,
        style: PlatformTextStyles.Current.Title,
        alignment: HorizontalAlignment.Center,
        verticalAlignment: VerticalAlignment.Bottom,
      },
    });
    // The label reaches from the toolbar to the middle of the widget, and its text sits at the
    // bottom of that area.
    label.BottomEdge().Align(this.VerticalAxisCenterline());
    label.AlignTopToBottom(toolbar);
    label.AlignLeftToLeft(this, SmallMargin);
    label.AlignRightToRight(this, SmallMargin);
    label.Hide();
    this.m_noResultsLabel = label;
    this.AddView(label);
  }

  private _AddLoadingOverlay(): void {
    this.loadingOverlay = new LoadingOverlay();
    // Covers the list's area alone, so that the search box, the picker and the toolbar stay within
    // reach during loading.
    alignEdges(this.loadingOverlay, this.list);
    this.AddView(this.loadingOverlay);
  }
}

function isCategoryMode(mode: number): boolean {
  // Any number other than 0 counts as model mode.
  return mode === CategoriesAndModelsWidget.CategoryMode;
}

/**
 * Returns an array so that flatMap can drop an entry without an id, which could never be named in
 * a switch message. A missing `isDisplayed` becomes false, because _GetItems compares strictly
 * with true or false and would find undefined in neither group.
 */
function toListedItem(entry: ViewedItem): ListedItem[] {
  const { id, name, description, isDisplayed } = entry;
  if (id != null) return [{ id, name, description, isDisplayed: Boolean(isDisplayed) }];
  LOGI(`Item with no ID: ${JSON.stringify(entry)}`);
  return [];
}
