/*
 * Shows saved views in a popup: a toolbar above a single-selection list. SavedViewList supplies
 * the list, the loading view and the add button, and the panel hands it the work of fetching,
 * applying, deleting and sharing. Rows are addressed by position, and the handlers look the record
 * up again in the grid list when they run. A menu choice reaches its action through
 * contextSavedView, which is set as the menu opens. A fetch also brings the flag for a sample
 * project, which later decides whether sharing is enabled.
 */
import { Analytics } from '../../larkspur/Analytics';
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import { sendRequest } from '../../pyxclientfx/core/bridge/send';
import { LOGE, LOGI } from '../../pyxclientfx/core/log';
import { StatusFieldDialog } from '../../pyxclientfx/statusbar/StatusFieldDialog';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { PlatformTextStyles } from '../../pyxclientfx/theming/platformStyles';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { SearchPanel } from '../../yarrowui/collections/SearchPanel';
import { GridListSelectionType, ThumbnailTileMode } from '../../yarrowui/core/enums';
import { DismissKeyboard } from '../../yarrowui/helpers/device';
import { ReplaceFileNameReservedCharsWithSpaces } from '../../yarrowui/helpers/files';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';
import { Toolbar } from '../kit/bars/Toolbar';
import { IconToolButton } from '../kit/buttons/IconToolButton';
import { showMenuAtEnd } from '../kit/lists/rowMenu';
import type { SavedViewInfo } from './messages';
import { SavedViewList, type SavedViewListLook } from './SavedViewList';
import { SavedViewRow } from './SavedViewRow';
import { resetThumbnailCache } from './SavedViewTile';
import { savedViewStrings } from './strings';
import { findFreeViewName } from './viewNames';

/** The entries of a row's menu. `Share` also stands for "Unshare". */
export enum MenuOptions {
  UpdateView = 0,
  Delete = 1,
  Share = 2,
}

/**
 * Used for both the width and the height of the content.
 */
const SIZE = 300;

const look: SavedViewListLook = {
  name: 'SavedViewsPanel',
  mode: ThumbnailTileMode.List,
  cleanName: ReplaceFileNameReservedCharsWithSpaces,
  // Reads the current styles at the call and not when the module loads, so a text gets the theme
  // in force at that moment.
  styleText(text: TextView) {
    text.SetStyle(PlatformTextStyles.Current.Body1);
    text.SetTextColor(ColorScheme.Current.ForegroundColor);
  },
};

/** The popup in which the user applies, creates and searches saved views, and updates, deletes and shares own ones. */
export class SavedViewsPanel extends StatusFieldDialog {
  /**
   * The cache settings sit on the class, and it is the class, not an instance, that goes to
   * resetThumbnailCache and to the rows.
   */
  static CacheThumbnails = false;
  static CacheSize = 30;
  static readonly CacheName = 'SavedViewsPanel';
  public static readonly MenuOptions = MenuOptions;

  readonly contentView = new ContainerView();
  private readonly savedViewsContainer = new ContainerView();
  private searchPanel: SearchPanel<SavedViewInfo, SavedViewRow> | null = null;
  private addButton: Button;
  private searchButton: Button;
  private cameraOnlyButton: Button;
  toolBar: Toolbar;
  /** The view whose menu was opened last. */
  private contextSavedView: SavedViewInfo | null;
  /**
   * Comes with the answer to a fetch. Until the first answer it is false, so the menu offers
   * sharing as enabled.
   */
  private isSampleProject = false;
  modelInfo?: ModelInfo;
  private m_list: SavedViewList<SavedViewRow>;

  /**
   * Initialize has to run before the layout: it creates the toolbar, and the list whose loading
   * view the `loading` getter returns. It cannot run before `super`, because the field
   * initialisers that create the containers only run once `super` has returned.
   */
  constructor() {
    super(savedViewStrings.Texts.Text_SavedViews);
    this.Initialize();
    this.contentView.Configure({ width: SIZE, height: SIZE, background: ColorScheme.Current.DialogBackgroundColor });
    this.contentView.FillV([this.toolBar, this.savedViewsContainer], 0, 0, 0, 0);
    this.loading.FitInView(this.contentView);
    this._SetScrollingContent(this.contentView);
  }

  public static ClearThumbnailCache(): void {
    resetThumbnailCache(SavedViewsPanel);
  }

  get gridList() {
    return this.m_list.gridList;
  }
  get loading(): ContainerView {
    return this.m_list.loading;
  }
  get cameraOnly(): boolean {
    return this.m_list.cameraOnly;
  }

  /**
   * The list must be created before the grid list is touched, since `gridList` reads it from
   * m_list, and before the two buttons that it supplies. The toolbar comes after the buttons it
   * holds.
   */
  Initialize(): void {
    this.contextSavedView = null;
    SavedViewsPanel.ClearThumbnailCache();
    this.m_list = new SavedViewList(this, look);
    this.gridList.SetSelectionType(GridListSelectionType.SingleSelection);
    this.gridList.FitInView(this.savedViewsContainer);
    this.addButton = this.m_list.CreateAddButton();
    const tooltip = savedViewStrings.Texts.TOOLTIP_Search;
    this.searchButton = new IconToolButton(() => this.OnSearchButtonPress(), 'magnifier_dark.png', tooltip, true);
    this.cameraOnlyButton = this.m_list.CreateCameraOnlyButton();
    this.toolBar = new Toolbar(null, [this.cameraOnlyButton], [this.searchButton, this.addButton]);
    this.toolBar.SetBackgroundColor(ColorScheme.Current.ToolbarBackgroundColor);
    // A sync may occur at any time while the popup is open, so it refetches without covering the
    // list.
    this.Lifetime.OnMessage('Views.Message.OnSyncOccurred', () => this.OnSync());
  }

  // The list

  OnRefresh(): void {
    this.m_list.Refresh();
  }

  SetLoading(loading: boolean): void {
    this.m_list.loading.SetLoading(loading);
  }

  FetchItems(): void {
    this.SetLoading(true);
    this.OnSync();
  }

  /** Fetches the list without the busy overlay. */
  public OnSync(): void {
    LOGI('SavedViewsPanel fetches the views');
    this.m_list.Fetch(({ isSample }) => {
      this.isSampleProject = isSample;
    });
  }

  /**
   * While a search is in force this holds only the matches, so it is no basis for deciding whether
   * a name is free.
   */
  GetFilteredItems(): SavedViewInfo[] | undefined {
    return this.gridList.GetItemsBy();
  }

  CreateItemView(): SavedViewRow {
    return new SavedViewRow(this.gridList.GetMode(), SavedViewsPanel);
  }

  /**
   * Both callbacks keep the position and not the record, so a press acts on what the list holds
   * there at that time. A position without a record leaves the row untouched.
   */
  ConfigureItemView(view: SavedViewRow, position: number): void {
    const savedView = this.gridList.GetItem(position);
    if (!savedView) return;
    view.ShowView(savedView, position, () => this.SelectItemHandler(view, position));
    view.ShowState(savedView, () => this.MenuHandler(view, position));
  }

  private SelectItemHandler(view: SavedViewRow, position: number): void {
    const savedView = this.gridList.GetItem(position);
    if (!savedView) return;
    this.m_list.Apply(savedView);
    this.gridList.OnItemPressed(view, position, 0);
  }

  private OnSearchButtonPress(): void {
    // Allows one search panel at a time. Before the first search the optional chain gives
    // undefined, which is not false, so a panel is created; the same happens once the last one's
    // lifetime has ended.
    if (this.searchPanel?.Lifetime.IsEnded === false) return;
    this.searchPanel = new SearchPanel(this.gridList, this.savedViewsContainer, 'id');
    this.contentView.AddView(this.searchPanel);
  }

  /**
   * With "Saved View" already taken, the proposal is "Saved View 1".
   */
  public FindNextUserViewName(): string {
    return findFreeViewName(this.m_list.Names);
  }

  OnAddButtonPress(): void {
    DismissKeyboard();
    // The popup closes before the question for a name comes up, so m_list still has to work for a
    // dismissed panel.
    this.Dismiss();
    this.m_list.AskForNewView();
  }

  // The menu of a row

  public MenuHandler(view: SavedViewRow, position: number): void {
    const savedView = this.gridList.GetItem(position);
    if (!savedView) return;
    this.contextSavedView = savedView;
    const { Text_UpdateView, LABEL_Delete, LABEL_Share, LABEL_Unshare } = savedViewStrings.Texts;
    const canShare = !this.isSampleProject;
    // In a sample project the entry is disabled and reads "Share", even for a view that is shared.
    const share = { Title: canShare && savedView.isShared ? LABEL_Unshare : LABEL_Share, Enabled: canShare };
    // The index of the chosen entry is read as a MenuOptions value, so the order here must match
    // the enum.
    const items = [{ Title: Text_UpdateView }, { Title: LABEL_Delete }, share];
    // Centres the menu on the row. With three items of 40 and a row of 60 this gives (60 - 120) /
    // 2 = -30, so the menu starts 30 above the row.
    const centredTop = (view.GetHeight() - items.length * LayoutScheme.Current.ContextMenuItemHeight) / 2;
    this.Lifetime.Own(showMenuAtEnd(view, centredTop, items, (index) => this.OnValueSelected(index)));
  }

  /**
   * Works on the record noted when the menu opened. A refresh in the meantime may move the rows,
   * but does not redirect the choice to another view.
   */
  OnValueSelected(index: MenuOptions): void {
    const savedView = this.contextSavedView;
    if (!savedView) return;
    if (index === MenuOptions.UpdateView) this.OnUpdatePressed(savedView);
    else if (index === MenuOptions.Delete) this.OnDeletePressed(savedView);
    else if (index === MenuOptions.Share) this.OnSharePressed(savedView);
  }

  /**
   * Sending the guid makes the host replace the stored view instead of adding one. The refresh is
   * bound to the panel's lifetime because the popup may close before the answer comes. A failure
   * is only logged here, and the list stays as it is.
   */
  private OnUpdatePressed({ name, guid }: SavedViewInfo): void {
    const refresh = this.Lifetime.Bind(() => this.OnRefresh());
    sendRequest('Views.Query.CreateView', { name, guid }).Then(refresh, () => LOGE('Error updating user view'));
  }

  public OnDeletePressed(savedView: SavedViewInfo): void {
    this.m_list.Delete(savedView);
  }

  private OnSharePressed(savedView: SavedViewInfo): void {
    // Also tracked for "Unshare", as both titles lead here.
    Analytics.trackFeature('SAVEDVIEWS_SHARE');
    this.m_list.Share(savedView);
  }

  // Hooks

  /** The popup stays where it is. */
  OnAdjustForKeyboard(): void {}

  /**
   * Scroll keys go to the list once the pointer is over the popup, without a click first.
   */
  override OnPointerEnter(): boolean {
    this.gridList.SetFocusForScrollKeys();
    return true;
  }

  override OnDestroy(): void {
    SavedViewsPanel.ClearThumbnailCache();
    super.OnDestroy();
  }
}
