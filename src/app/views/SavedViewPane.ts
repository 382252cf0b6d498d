/*
 * Shows the saved views in a drawer pane with a toolbar, a search box and a grid of tiles, and
 * lets the user apply, create and delete them. The shared list does the fetching and the requests,
 * while the pane configures the tiles and switches the toolbar between normal and edit mode.
 * Opening a model, a sync message and a change of mode each refresh the list, and the reply
 * decides whether the remove button shows. The search controls are placed anew when the screen
 * size changes.
 */
import { Analytics } from '../../larkspur/Analytics';
import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { LOGI } from '../../pyxclientfx/core/log';
import type { TextView } from '../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { freeEdges } from '../../pyxclientfx/views/helpers/edges';
import { setShown } from '../../pyxclientfx/views/helpers/setShown';
import { View } from '../../pyxclientfx/views/View';
import { YarrowUiGridListViewModeButton } from '../../yarrowui/collections/YarrowUiGridListViewModeButton';
import { ThumbnailTileMode } from '../../yarrowui/core/enums';
import { isInClosedDrawer } from '../../yarrowui/drawers/isInClosedDrawer';
import { DeviceIsPhone, DismissKeyboard, GetDeviceScreenWidth } from '../../yarrowui/helpers/device';
import { YarrowUiSearchBox } from '../../yarrowui/inputs/YarrowUiSearchBox';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';
import { Toolbar } from '../kit/bars/Toolbar';
import { IconToolButton } from '../kit/buttons/IconToolButton';
import { TextToolButton } from '../kit/buttons/TextToolButton';
import { followScreenSize } from '../kit/followScreenSize';
import { LayoutScheme } from '../kit/theme/LayoutScheme';
import { Theme } from '../kit/theme/Theme';
import type { SavedViewInfo } from './messages';
import { SavedViewList } from './SavedViewList';
import { resetThumbnailCache, SavedViewTile } from './SavedViewTile';
import { savedViewStrings } from './strings';
import { findFreeViewName } from './viewNames';

const TEXT_SIZE = 17;
const SEARCH_BOX_WIDTH = 260;
const LEAST_SEARCH_BOX_WIDTH = 150;
/** The narrowest screen on which the search box has room in the middle of the bar. */
const NARROWEST_CENTRED = 660;
const PHONE_GAP = 4;
/** Between the check box's text and the mode button, where the bar has room for it. */
const MODE_BUTTON_GAP = 40;
/** The width of the check box beside its text. */
const CHECK_BOX_WIDTH = 44;
/** On a narrower phone, the buttons leave no room for the search box beside them. */
const NARROWEST_ROW = 480;

const styleText = (text: TextView) =>
  text.Configure({ text: { size: TEXT_SIZE, color: ColorScheme.Current.ForegroundColor } });

/** The drawer pane in which the user searches, applies, creates and deletes saved views. */
export class SavedViewPane extends ContainerView {
  /**
   * Together with the next two, this lets the class itself be passed as the caching settings.
   * While it is false, ClearThumbnailCache does nothing and the tiles get no cache.
   */
  static CacheThumbnails = false;
  static CacheSize = 30;
  static readonly CacheName = 'SavedViewPane';

  /**
   * The search last applied, kept so that OnSearch can ignore a repeat.
   */
  private m_searchText = '';
  m_editMode = false;
  readonly m_searchBox = new YarrowUiSearchBox();
  private addButton: Button | null;
  /** Null in edit mode. */
  removeButton: Button | null;
  /** Null outside edit mode. */
  private doneButton: Button | null = null;
  private readonly cameraOnlyButton: Button;
  readonly toolBar: Toolbar;
  /** Holds the search box on a phone that is held upright. Elsewhere it has no height. */
  private readonly m_searchRow = new ContainerView();
  /**
   * Set when a model opens. The list reads its project directory for each fetch.
   */
  modelInfo?: ModelInfo;
  private readonly m_list: SavedViewList<SavedViewTile>;

  constructor() {
    super();
    const drawerTooltip = savedViewStrings.Texts.TOOLTIP_SavedViews;
    this.Configure({ background: Theme.bottomDrawerPaneBackgroundColor, drawerIcon: 'saved_views.png', drawerTooltip });
    SavedViewPane.ClearThumbnailCache();
    // The list receives a pane without a toolbar or buttons, so it must not call back into the
    // pane while it is being constructed.
    this.m_list = new SavedViewList(this, { name: 'SavedViewPane', mode: ThumbnailTileMode.Tile, styleText });
    this.cameraOnlyButton = this.m_list.CreateCameraOnlyButton();
    this.toolBar = new Toolbar(null, [this.cameraOnlyButton]);
    this.toolBar.SetBackgroundColor(Theme.toolbarBackgroundColor);
    // Needs both the toolbar and the list, which creates the add button.
    this._ShowNormalButtons();
    this.m_searchRow.SetHeight(0);
    // Stacks the three from top to bottom. The search row takes no space until _PlaceSearchBox
    // gives it a height.
    this.FillV([this.toolBar, this.m_searchRow, this.gridList], 0, 0, 0, 0);
    // Comes after the stacking, because the search controls are aligned to the toolbar and the
    // search row.
    this._AddSearchControls();
    this.loading.FitInView(this);

    this.Lifetime.OnWholeMessage('Tessivane.FrontStage.Message.ModelOpened', (event) => this.OnModelOpened(event));
    this.Lifetime.OnMessage('Views.Message.OnSyncOccurred', () => this.OnRefresh());
    // This message opens the dialog for a new view, just as the add button does.
    this.Lifetime.OnMessage('Tessivane.Message.OpenSavedViews', () => this.OnAddButtonPress());
  }

  public static ClearThumbnailCache(): void {
    resetThumbnailCache(SavedViewPane);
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

  // The views

  OnModelOpened(event: Message<'Tessivane.FrontStage.Message.ModelOpened'>): void {
    // Stored before the refresh, so that the next fetch asks for the views of the new model.
    this.modelInfo = event.GetData()?.modelInfo;
    if (this.m_editMode) this.LeaveEditMode();
    this.OnRefresh();
    this.m_searchBox.SetSearchValue('', true);
  }

  OnRefresh(): void {
    this.m_list.Refresh();
  }

  SetLoading(loading: boolean): void {
    this.m_list.loading.SetLoading(loading);
  }

  FetchItems(): void {
    LOGI('SavedViewPane FetchItems');
    // Fetch takes the overlay away again, whether the reply is a list or an error.
    this.SetLoading(true);
    this.m_list.Fetch(({ haveUserViews }) => {
      // When the user has deleted the last view of their own, there is nothing left to remove, so
      // the normal buttons return. Refreshing here would fetch again the list that has just
      // arrived.
      if (this.m_editMode && !haveUserViews) this.LeaveEditMode(true);
      // Read after edit mode may have ended, because that creates a new remove button, which
      // starts hidden.
      setShown(this.removeButton, haveUserViews);
    });
  }

  OnSearch(value: string, _wasCleared?: boolean, _wasEnter?: boolean): void {
    // Without this, the same text reported again, for instance on Enter, would scroll the user
    // back to the top.
    if (value === this.m_searchText) return;
    this.m_searchText = value;
    // The filtered list can be much shorter, so the old offset could lie beyond its end.
    this.gridList.ScrollToVerticalOffset(0);
    this.gridList.SetSearchText(value);
  }

  SelectItem(savedView: SavedViewInfo): void {
    this.m_list.Apply(savedView);
  }

  FindNextUserViewName(): string {
    return findFreeViewName(this.m_list.Names);
  }

  OnAddButtonPress(): void {
    DismissKeyboard();
    // The dialog can outlast the pane, so the refresh is bound to the pane's lifetime. The view is
    // created even if the pane has gone by then.
    this.m_list.AskForNewView(this.Lifetime.Bind(() => this.OnRefresh()));
  }

  public OnDeletePressed(savedView: SavedViewInfo): void {
    this.m_list.Delete(savedView);
  }

  CreateItemView(): SavedViewTile {
    return new SavedViewTile(this.gridList.GetMode(), SavedViewPane);
  }

  /**
   * Must set each state in both directions, because a view may be configured again after the list
   * or the mode has changed.
   */
  ConfigureItemView(view: SavedViewTile, position: number): void {
    const savedView = this.gridList.GetItem(position);
    if (!savedView) return;
    const tile = view.m_tnView;
    // The handlers capture the view instead of its position, which may belong to another view
    // after a refresh.
    view.ShowView(savedView, position, () => this.SelectItem(savedView));
    if (tile.m_mode === ThumbnailTileMode.Tile) tile.SetTooltip(savedView.name);
    tile.SetDeleteEnabled(savedView.userView);
    // Views that are not the user's own get no delete handler, even in edit mode.
    if (!savedView.userView) return;
    tile.OnDeletePressed = () => this.OnDeletePressed(savedView);
    // The else branch matters for a tile that still shows its delete button from edit mode.
    if (this.m_editMode) tile.ShowDeleteUI(true);
    else tile.HideDeleteUI();
  }

  // Edit mode, in which the user's own views show their delete buttons

  private OnRemoveButtonPress(): void {
    DismissKeyboard();
    LOGI('OnRemoveButtonPress');
    this.EnterRemoveMode();
  }

  private OnDoneButtonPress(): void {
    DismissKeyboard();
    this.LeaveEditMode();
  }

  private EnterRemoveMode(): void {
    // Set before the refresh, since ConfigureItemView reads it to decide whether the tiles show
    // their delete buttons.
    this.m_editMode = true;
    this.addButton = null;
    this.removeButton = null;
    this.doneButton = new TextToolButton(() => this.OnDoneButtonPress(), savedViewStrings.Texts.Text_Done);
    this.toolBar.SetRightItems([this.doneButton]);
    this.OnRefresh();
  }

  /**
   * The normal buttons come back at once, but the remove button stays hidden until a fetch reports
   * views of the user's own. Pass true when the items are about to be configured anyway.
   */
  private LeaveEditMode(dontRefresh = false): void {
    this.m_editMode = false;
    this._ShowNormalButtons();
    if (!dontRefresh) this.OnRefresh();
  }

  // Hooks

  OnPageSelected(): void {
    // In a closed drawer, the focus would go to a search box that the user cannot see.
    if (isInClosedDrawer(this)) return;
    View.SetFocusedView(this.m_searchBox);
    this.gridList.SetFocusForScrollKeys();
  }

  OnDrawerItemSelected(): void {
    DismissKeyboard();
    Analytics.log('SAVEDVIEW_TAB');
  }

  /** The drawer moves above the keyboard by itself. */
  OnAdjustForKeyboard(): void {}

  override OnPointerEnter(): boolean {
    this.gridList.SetFocusForScrollKeys();
    return true;
  }

  override OnDestroy(): void {
    SavedViewPane.ClearThumbnailCache();
    super.OnDestroy();
  }

  /** The remove button shows once a list with views of the user's has arrived. */
  private _ShowNormalButtons(): void {
    const tooltip = savedViewStrings.Texts.TOOLTIP_DeleteSavedView;
    this.doneButton = null;
    this.removeButton = new IconToolButton(() => this.OnRemoveButtonPress(), 'trash.png', tooltip, true);
    this.addButton = this.m_list.CreateAddButton();
    this.toolBar.SetRightItems([this.removeButton, this.addButton]);
    // Fetch shows it again if the user has views that can be deleted.
    this.removeButton.Hide();
  }

  private _AddSearchControls(): void {
    const { m_searchBox: searchBox, toolBar } = this;
    const modeButton = new YarrowUiGridListViewModeButton(this.gridList, ColorScheme.Current.ForegroundColor);
    modeButton.OnModeChanged = () => DismissKeyboard();
    searchBox.OnSearchValueChange = (value, wasCleared, wasEnter) => this.OnSearch(value, wasCleared, wasEnter);
    searchBox.OnAdjustForKeyboard = () => this.OnAdjustForKeyboard();
    const arrange = () => this._PlaceSearchControls(modeButton);
    followScreenSize(this, arrange);
    arrange();
    toolBar.AddView(modeButton);
    // A child of the pane and not of the toolbar, because on narrow screens it lies in the row
    // below.
    this.AddView(searchBox);
  }

  /** The box stands in the middle of the bar, if that leaves room for what is beside it. */
  private _PlaceSearchControls(modeButton: View): void {
    const { m_searchBox: searchBox, toolBar } = this;
    // The two layouts tie different edges, so the old ties must go before new ones are made.
    // Otherwise, both would apply after the screen has changed its size.
    for (const view of [searchBox, modeButton]) freeEdges(view);
    modeButton.VerticalAxisCenterline().Align(toolBar.VerticalAxisCenterline());
    // At the limit of 660, the centred box of 260 runs from 200 to 460, which leaves 200 on either
    // side for the other controls.
    if (DeviceIsPhone() || GetDeviceScreenWidth() < NARROWEST_CENTRED) {
      modeButton.AlignLeftToRight(this.cameraOnlyButton, this._HasRoomForGap() ? MODE_BUTTON_GAP : 0);
      // Here the width follows from the left and right edges, so a fixed width from the centred
      // layout would conflict with them.
      searchBox.UnsetWidth();
      // Half its width, if it was centred.
      searchBox.SetLeftOffset(0);
      this._PlaceSearchBox(modeButton);
      return;
    }
    // The row may still have its height from a time when the screen was narrower.
    this.m_searchRow.SetHeight(0);
    searchBox.SetWidth(SEARCH_BOX_WIDTH);
    searchBox.HorizontalAxisCenterline().Align(toolBar.HorizontalAxisCenterline());
    searchBox.VerticalAxisCenterline().Align(toolBar.VerticalAxisCenterline());
    modeButton.AlignRightToLeft(searchBox);
  }

  /** On the narrowest phones, or with a long text, the gap would push the other controls together. */
  private _HasRoomForGap(): boolean {
    const label = this.cameraOnlyButton.GetLabelView()!;
    const checkBoxWidth = CHECK_BOX_WIDTH + label.MeasureText(label.GetText(), TEXT_SIZE);
    // In its own row, the search box takes nothing from the width of the bar.
    const searchBoxWidth = hasOwnSearchRow() ? 0 : LEAST_SEARCH_BOX_WIDTH;
    // Counts the mode, remove and add buttons, even while the remove button is hidden.
    const buttonsWidth = 3 * LayoutScheme.toolbarSize;
    // Take a text of 120 and a toolbar size of 48. The check box needs 44 + 120 = 164 and the
    // buttons 144, so a phone of 390 with a search row needs 164 + 40 + 0 + 144 = 348 and gets the
    // gap. At 340 the gap is dropped. At 500 the box is in the bar, and 164 + 40 + 150 + 144 = 498
    // just fits.
    return checkBoxWidth + MODE_BUTTON_GAP + searchBoxWidth + buttonsWidth <= GetDeviceScreenWidth();
  }

  private _PlaceSearchBox(modeButton: View): void {
    const { m_searchBox: searchBox, m_searchRow: row, toolBar } = this;
    const hasOwnRow = hasOwnSearchRow();
    row.SetHeight(hasOwnRow ? LayoutScheme.toolbarSize : 0);
    searchBox.VerticalAxisCenterline().Align((hasOwnRow ? row : toolBar).VerticalAxisCenterline());
    if (hasOwnRow) {
      searchBox.AlignLeftToLeft(row, PHONE_GAP);
      searchBox.AlignRightToRight(row, PHONE_GAP);
    } else {
      searchBox.AlignLeftToRight(modeButton, PHONE_GAP);
      // The remove and add buttons come and go, so the box keeps clear of their place instead of following them.
      searchBox.AlignRightToRight(toolBar, 2 * LayoutScheme.toolbarSize + PHONE_GAP);
    }
  }
}

/**
 * Goes by the width alone: 479 gives the search box its own row, and 480 leaves it in the bar. It
 * is asked anew for each layout, so turning a phone can change the answer.
 */
function hasOwnSearchRow(): boolean {
  return GetDeviceScreenWidth() < NARROWEST_ROW;
}
