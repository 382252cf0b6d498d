/*
 * Shows a dialog with a list of projects and loads that list according to the selected mode. The
 * constructor builds the panes, starts the first fetch, presents the dialog and then starts
 * sizing. Picks in the mode picker lead to `_SwitchTo`, the list fetches through `_FetchProjects`,
 * and replies pass through `_OnGetProjectsSuccess`, which drops those of a mode that has been
 * left. Until the first load is done, a mode with nothing to choose from gives way to the next.
 * Busy presentations are counted, so each one needs its own dismissal.
 */
import type { ServiceError } from '../../larkspur/envelope';
import { Messenger } from '../../larkspur/Messenger';
import { ProjectHandler } from '../../larkspur/projects/ProjectHandler';
import type { ProjectRecord } from '../../larkspur/projects/records';
import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import type { KeyEvent } from '../../pyxclientfx/core/input/KeyEvent';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGI } from '../../pyxclientfx/core/log';
import { TextView } from '../../pyxclientfx/text/TextView';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { LoadingView } from '../busy/LoadingView';
import { TextToolButton } from '../buttons/TextToolButton';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { ToolbarDialog } from '../dialogs/ToolbarDialog';
import { DeviceIsPhone, DismissKeyboard } from '../helpers/device';
import type { PyxClientFxUiHorizontalPicker } from '../pickers/PyxClientFxUiHorizontalPicker';
import { DialogSizer } from './DialogSizer';
import { getHighlightTextStyle } from './highlightStyle';
import { createDropDown, createHorizontalPicker, type ModePicker, needsDropDown } from './modePickers';
import { Modes } from './modes';
import { PANE_BACKGROUND, ProjectHeaderPane } from './ProjectHeaderPane';
import { ProjectList } from './ProjectList';
import { type FavoriteButton, ProjectRow } from './ProjectRow';
import { projectStrings } from './strings';

const BACKGROUND = 0xffffffff;
const BUSY_BACKING_COLOR = 0x00000080;
/** Holds until the first sizing pass. */
const INITIAL_TOP_INSET = 140;
/** Added to the search box's own typing pause. */
const SEARCH_DELAY_MS = 100;

/**
 * The modal dialog in which a signed-in user chooses a cloud project from the favourites, the recent projects or a
 * search. It presents itself. With `onSelect` it stays up after a choice, until the caller dismisses it.
 */
export class YarrowUiWeftlineProjectDialog extends ToolbarDialog {
  container: ContainerView;
  private enableMouseOverStyle: boolean;
  private m_selectedMode: number = Modes.Favorites;
  /**
   * Set while the dialog itself moves the picker, so that `_OnModeSelected` can ignore the report.
   */
  private m_isShowingMode = false;
  /**
   * While false, a mode that offers no choice is skipped. A shown result, a failed fetch or a pick
   * by the user ends this.
   */
  private m_initialLoadDone = false;
  m_project?: ProjectRecord | null;
  private m_onSelect?: ((project: ProjectRecord) => void) | null;
  private readonly m_projectHandler = new ProjectHandler(Messenger.global);
  m_headerPane: ProjectHeaderPane;
  m_bodyPane: ContainerView;
  private m_footerPane: TextView;
  m_gridList: ProjectList;
  /** What the search box reported last. In the search mode the list's own search text follows only with the results. */
  private m_searchText = '';
  m_loadingCount = 0;
  private m_loadingView?: LoadingView;
  private m_sizer: DialogSizer;
  /**
   * The height seen by the last sizing pass that was given one, used to tell a move from a resize.
   */
  private m_previousHeight?: number;
  /**
   * Covers the pause before a search, while `m_search` covers the search under way. They are
   * separate because Return ends the pause and starts the search at once.
   */
  private readonly m_delayedSearch = new LatestRequest(this.Lifetime);
  private readonly m_search = new LatestRequest(this.Lifetime);
  private readonly m_favoritesAfterStar = new LatestRequest(this.Lifetime);
  /**
   * Star changes that the service has not answered yet. The favourites are read again only when
   * this is back at 0.
   */
  private m_pendingStarCount = 0;
  /** Whether the service has stored a star since the favourites were read again. */
  private m_areFavoritesOutdated = false;

  /** Without a container it builds nothing. */
  constructor(
    container: ContainerView | null,
    activeProject?: ProjectRecord | null,
    onSelect?: ((project: ProjectRecord) => void) | null,
    disableDragHandlers = false,
    enableMouseOverStyle = false,
    customCancelButton?: View | null,
  ) {
    super();
    // The panes, the list and the sizer stay unset in this case, so the methods that use them need
    // a dialog built with a container.
    if (!container) return;
    this.container = container;
    this.enableMouseOverStyle = enableMouseOverStyle;
    this.m_project = activeProject;
    this.m_onSelect = onSelect;
    this.Lifetime.Add(() => this.m_projectHandler.Detach());
    const cancelButton = this._CreateCancelButton(customCancelButton);
    this._SetUp(projectStrings.Texts.LABEL_SelectProject, this._CreateContent(), [cancelButton]);
    this.contentView.RightBottomCorner().Align(this.RightBottomCorner());
    if (!disableDragHandlers) this.toolbar.EnableDragHandlers();
    this.UpdateModePickerValue();
    this.m_gridList.ShowItems();
    this.m_headerPane.searchBox.SetFocus();
    // Presentation comes before `_StartSizing`, which hooks into the backing view behind the modal
    // dialog.
    this.PresentCentered(container, DeviceIsPhone() ? 0 : INITIAL_TOP_INSET, true);
    this._StartSizing();
  }

  /** Replaced by a picker of the other kind when the screen's width asks for that; hooks do not carry over. */
  get modePicker(): ModePicker {
    return this.m_headerPane.modePicker;
  }

  // Presentation

  override PresentCentered(...args: Parameters<View['PresentCentered']>): void {
    // On this host the keys are taken from the context, so Escape works wherever the focus is. The
    // listener ends with the dialog.
    if (uiContext().IsWpfPlatform()) this.Lifetime.Listen(uiContext(), 'EKD', (event) => this.OnKeyDown(event));
    super.PresentCentered(...args);
  }

  override OnKeyDown(event: KeyEvent): boolean {
    const context = uiContext();
    if (context.IsWpfPlatform() && event.Code === context.Keyboard.KeyCodes.Escape && !this.__destroyed) this.Dismiss();
    return false;
  }

  override WillDismiss(): void {
    this.DismissLoadingView();
  }

  public _Cancel(): void {
    this.Dismiss();
  }

  /** The sizing pass. It receives the frame of the content view, or nothing. A mere move must not undo a drag. */
  override OnLayoutChanged(_left?: number, _top?: number, _width?: number, height?: number): void {
    // A call without a height gets through every time. Changes of the keyboard or the container
    // come that way and need a new fit even if the content is as high as before.
    if (height !== undefined && height === this.m_previousHeight) return;
    this.m_previousHeight = height ?? this.m_previousHeight;
    this.toolbar.SetHeight(this.m_sizer.GetToolbarHeight());
    this.m_sizer.Fit();
    // Checked after `Fit`, which sets the width that is compared here.
    if (this.GetWidth() < LayoutScheme.current.Dialog.Width) this.m_headerPane.PackFromLeft();
    if (!this.IsModePickerUpdateNeeded()) return;
    // The new picker starts without the current mode, so the selection is passed on to it right
    // after.
    this.m_headerPane.ReplacePicker(this.CreateModePickerBasedOnLayout());
    this.UpdateModePickerValue();
  }

  public GetMaxDialogHeight(): number {
    return this.m_sizer.GetMaxHeight();
  }

  public IsVirtualKeyboardOpenIos(): boolean {
    return this.m_sizer.keyboardHeightIos > 0;
  }

  // Modes

  private IsModePickerUpdateNeeded(): boolean {
    // `instanceof` binds tighter than `!==`, so this compares the wanted kind with the present
    // one. A needed drop-down and a horizontal picker give `true !== false`, and the picker is
    // replaced.
    return needsDropDown() !== this.modePicker instanceof DropDownControl;
  }

  private CreateModePickerBasedOnLayout(): ModePicker {
    return needsDropDown() ? this._CreateDropdownPicker() : this._CreateHorizontalPicker();
  }

  private _CreateDropdownPicker(): DropDownControl {
    return createDropDown((mode) => this._OnModeSelected(mode));
  }

  private _CreateHorizontalPicker(): PyxClientFxUiHorizontalPicker {
    return createHorizontalPicker((mode) => this._OnModeSelected(mode));
  }

  /** The picker reports this selection too, but only the user's own count. */
  private UpdateModePickerValue(): void {
    const picker = this.modePicker;
    this.m_isShowingMode = true;
    // The mode number serves as the option's position in both kinds of picker.
    if (picker instanceof DropDownControl) picker.SelectOption(this.m_selectedMode);
    else picker.SelectChoice(this.m_selectedMode);
    this.m_isShowingMode = false;
  }

  /** From now on the dialog stays in the mode that the user has chosen, even if it is empty. */
  private _OnModeSelected(mode: number): void {
    if (this.m_isShowingMode) return;
    // Set even if the user picks the mode already shown, since that also counts as a decision to
    // stay.
    this.m_initialLoadDone = true;
    if (mode !== this.m_selectedMode) this._SwitchTo(mode);
  }

  private _SwitchTo(mode: number): void {
    this.m_selectedMode = mode;
    this.m_gridList.ShowItems();
  }

  private _FetchProjects(): void {
    // Remembered for the reply, because the user may have changed the mode by then.
    const mode = this.m_selectedMode;
    // Presented before the search is cancelled. If the cancelled search then dismisses its own
    // presentation, the count does not touch 0 and the busy view stays up.
    this.PresentLoadingView();
    this._CancelSearch();
    // In the search mode the list may lag behind the typed text, so it catches up before it shows
    // another mode.
    this.m_gridList.SetSearchText(this.m_searchText, true);
    // There is nothing to fetch without a search text. The list shows its empty text first, and a
    // search that follows brings its own busy view.
    if (mode === Modes.Search) {
      this.DismissLoadingView();
      this._OnGetProjectsSuccess(mode);
      if (this.m_searchText) this.SearchRemoteProjects();
      return;
    }
    const request = mode === Modes.Favorites ? 'GetFavorites' : 'GetRecents';
    // Both outcomes dismiss the busy view, even for a mode that has been left, because the count
    // must come out even.
    this.m_projectHandler[request]((projects) => this._OnGetProjectsSuccess(mode, projects)).Then(
      () => this.DismissLoadingView(),
      () => {
        this.DismissLoadingView();
        if (mode !== this.m_selectedMode) return;
        // A failure ends the skipping of modes, so the message stays in the mode that it belongs
        // to.
        this.m_initialLoadDone = true;
        this.m_gridList.ShowFailure();
      },
    );
  }

  private _OnGetProjectsSuccess(fetchMode: number, projects?: ProjectRecord[] | null): void {
    if (fetchMode !== this.m_selectedMode) return;
    // With no favourites and one recent project, the first load goes from the favourites to the
    // recent projects and on to the search, where it stops. A missing list counts as 0.
    if (!this.m_initialLoadDone && offersNoChoice(fetchMode, projects?.length ?? 0)) {
      // Relies on the modes being numbered in the order favourites, recent projects, search.
      this._SwitchTo(fetchMode + 1);
      this.UpdateModePickerValue();
      return;
    }
    this.m_initialLoadDone = true;
    // The list suspends the user's sorting for the recent projects, so the button would have
    // nothing to act on.
    if (fetchMode === Modes.Recents) this.m_headerPane.sortButton.Hide();
    else this.m_headerPane.sortButton.Show();
    this.m_gridList.ShowProjects(fetchMode, projects);
  }

  // Searching

  private _OnSearch(value: string): void {
    if (value === this.m_searchText) return;
    this.m_searchText = value;
    if (this.m_selectedMode === Modes.Search) {
      if (value) {
        // A new `Begin` replaces the delay before it, so quick changes of the text lead to a
        // single search.
        this.m_delayedSearch.Begin().Delay(SEARCH_DELAY_MS, () => this.SearchRemoteProjects());
        return;
      }
      // Without this, the reply to the earlier text could still fill the list after the box has
      // been cleared.
      this._CancelSearch();
      this._OnGetProjectsSuccess(Modes.Search);
    }
    // The other modes filter the projects they already have, so no request or delay is needed.
    this.m_gridList.FilterBy(value);
  }

  private _OnReturnKeyPressed(): void {
    if (this.m_selectedMode !== Modes.Search || !this.m_searchText) return;
    // Otherwise the waiting search would run as well and ask for the same text again.
    this.m_delayedSearch.Cancel();
    this.SearchRemoteProjects();
  }

  /** Only the newest search's reply is applied. The search box stays usable meanwhile. */
  private SearchRemoteProjects(): void {
    const search = this.m_search.Begin();
    const finish = (projects?: ProjectRecord[], error?: ServiceError) => {
      // This runs for outdated searches too, since each one has added to the count of
      // presentations.
      this.DismissLoadingView();
      if (!search.IsEnded) this._OnSearchReply(projects, error);
    };
    // Covers only the list and leaves the search box and the keyboard alone, so the user can go on
    // typing.
    this.PresentLoadingView(this.m_bodyPane, false, false);
    this.m_projectHandler.SearchProjects(this.m_searchText, finish, (error) => finish(undefined, error));
  }

  // The busy view

  /** Presentations are counted; the arguments of the first one apply. */
  PresentLoadingView(
    targetContainer?: ContainerView | null,
    toDisableSearchPointerEvents = true,
    toCloseKeyboard = true,
  ): void {
    // Two overlapping searches raise the count to 2. The first reply takes it to 1 and the view
    // stays, and the second takes it to 0 and the view goes.
    if (++this.m_loadingCount > 1) return;
    this.m_loadingView = this.Lifetime.Own(new LoadingView());
    const container = targetContainer ?? (this.contentView as ContainerView);
    this.m_loadingView.PresentCentered({ container, backingColor: BUSY_BACKING_COLOR });
    this.m_loadingView.StartAnimating();
    if (toDisableSearchPointerEvents) this.m_headerPane.searchBox.SetDisablePointerEvents();
    if (toCloseKeyboard && uiContext().IsAndroidPlatform()) DismissKeyboard();
  }

  public DismissLoadingView(): void {
    // A surplus dismissal stops at 0, as when the dialog closes with nothing loading. A negative
    // count would upset the next presentation.
    if (this.m_loadingCount === 0 || --this.m_loadingCount > 0) return;
    this.m_loadingView?.Dismiss();
    this.m_loadingView = undefined;
    this.m_headerPane.searchBox.UnsetDisablePointerEvents();
  }

  // Rows

  public GetHighlightTextStyle(text: string, highlightText: string, makeTextBold: boolean): string {
    return getHighlightTextStyle(text, highlightText, makeTextBold);
  }

  _CreateItemView(): ProjectRow {
    return new ProjectRow(this.enableMouseOverStyle);
  }

  _ConfigureItemView(row: ProjectRow, position: number): void {
    const project = this.m_gridList.GetItem(position);
    if (!project) return;
    // `ShowProject` does not touch the star, so it is set separately.
    this._UpdateFavoriteButtonImage(project, row.m_favButton);
    row.ShowProject(project, this.m_gridList.GetSearchText());
    // The handlers are replaced with each configuration, because a reused row must act on the
    // position it shows now.
    onPress(row.m_favButton, () => this._OnFavorite(position, row.m_favButton));
    onPress(row, () => this._OnProjectSelected(position));
  }

  _OnProjectSelected(position: number): void {
    const project = this.m_gridList.GetItem(position);
    if (!project) return;
    LOGI(`Project selected: ${project.$RemoteId}`);
    // With a callback the dialog stays open, and closing it is left to the caller.
    if (this.m_onSelect) this.m_onSelect(project);
    else this.Dismiss();
  }

  /** The star changes at once, and changes back if the service refuses. */
  private _OnFavorite(position: number, favButton: FavoriteButton): void {
    const project = this.m_gridList.GetItem(position);
    if (!project) return;
    // Kept for the undo, since the record is changed before the service answers.
    const wasFavorite = project.Favorite;
    const undo = (error: ServiceError) => {
      // The list holds this same record, so setting it back and refreshing corrects whichever row
      // shows it.
      project.Favorite = wasFavorite;
      // The button may show another project by now.
      this.m_gridList.Refresh();
      Messenger.global.DefaultErrorHandler(error);
    };
    const onStored = () => {
      this.m_areFavoritesOutdated = true;
    };
    const onAnswered = () => {
      // Two quick stars give counts of 2, 1 and 0, so the list is read once, after the last
      // answer. If the service stored none of them, it is not read at all.
      if (--this.m_pendingStarCount === 0 && this.m_areFavoritesOutdated) this._OnUnfavoriteProjectSuccess();
    };
    const change = wasFavorite ? 'UnfavoriteProject' : 'FavoriteProject';
    this.m_pendingStarCount++;
    // A list that is on its way lacks this change.
    this.m_favoritesAfterStar.Cancel();
    // `onAnswered` is passed for success and failure alike, so a refused change also lowers the
    // count.
    this.m_projectHandler[change](project.$RemoteId, onStored, undo).Then(onAnswered, onAnswered);
    project.Favorite = !wasFavorite;
    this._UpdateFavoriteButtonImage(project, favButton);
  }

  private _UpdateFavoriteButtonImage(project: ProjectRecord, favButton: FavoriteButton): void {
    favButton.ShowState(Boolean(project.Favorite));
  }

  /** Reads the favourites again, so that a project without its star leaves their list. */
  private _OnUnfavoriteProjectSuccess(): void {
    // The other modes don't need this, because choosing the favourites fetches them anyway.
    if (this.m_selectedMode !== Modes.Favorites) return;
    const show = (projects: ProjectRecord[]) => {
      // Cleared only when the list has arrived. If a new star cancels this request, the mark
      // remains and the next round reads again.
      this.m_areFavoritesOutdated = false;
      this._OnGetProjectsSuccess(Modes.Favorites, projects);
    };
    // Bound to the request, so a reply is dropped once another star has cancelled it.
    this.m_projectHandler.GetFavorites(this.m_favoritesAfterStar.Begin().Bind(show));
  }

  private _OnSearchReply(projects?: ProjectRecord[], error?: ServiceError): void {
    // The error is reported even if the user has left the search mode, but the list is then left
    // alone.
    if (error) Messenger.global.DefaultErrorHandler(error);
    if (this.m_selectedMode !== Modes.Search) return;
    // A cancelled search keeps the projects on show. After any other error there are no projects,
    // so the list is emptied.
    if (!error?.WasCanceled) this._OnGetProjectsSuccess(Modes.Search, projects);
    // Set after the results, so that the earlier ones are not filtered by a text they were not
    // fetched for.
    this.m_gridList.FilterBy(this.m_searchText);
  }

  private _CancelSearch(): void {
    // A search can be in its pause, waiting for its reply or running in the handler, and each of
    // these is stopped separately.
    this.m_delayedSearch.Cancel();
    this.m_search.Cancel();
    this.m_projectHandler.CancelSearchProjects();
  }

  private _CreateCancelButton(customButton?: View | null): View {
    if (!customButton) return new TextToolButton(() => this._Cancel(), projectStrings.Texts.Text_Cancel);
    // This replaces any press handler that the caller's button had.
    onPress(customButton, () => this._Cancel());
    return customButton;
  }

  private _CreateContent(): ContainerView {
    const content = new ContainerView();
    content.SetBackgroundColor(BACKGROUND);
    // The header's sort button needs the list.
    this.m_bodyPane = this._CreateBodyPane();
    this.m_headerPane = this._CreateHeaderPane();
    this.m_footerPane = this._CreateFooterPane();
    content.FillV([this.m_headerPane, this.m_bodyPane], 0, 0, 0, null);
    content.FillV([this.m_footerPane], 0, null, 0, 0);
    this.m_bodyPane.AlignBottomToTop(this.m_footerPane);
    return content;
  }

  private _CreateBodyPane(): ContainerView {
    const list = new ProjectList();
    // These hooks have to be in place before the constructor calls `ShowItems`, which makes the
    // list fetch and build its rows.
    list.FetchItems = () => this._FetchProjects();
    list.CreateItemView = () => this._CreateItemView();
    list.ConfigureItemView = (row, position) => this._ConfigureItemView(row, position);
    this.m_gridList = list;
    const pane = new ContainerView();
    list.FitInView(pane);
    return pane;
  }

  private _CreateHeaderPane(): ProjectHeaderPane {
    // On other devices, a narrow screen gets the drop-down with the first sizing pass.
    const picker = DeviceIsPhone() ? this.CreateModePickerBasedOnLayout() : this._CreateHorizontalPicker();
    const pane = new ProjectHeaderPane(picker, this.m_gridList, this.enableMouseOverStyle);
    pane.searchBox.OnSearchValueChange = (value) => this._OnSearch(value);
    pane.searchBox.OnReturnKeyPress = () => this._OnReturnKeyPressed();
    return pane;
  }

  private _CreateFooterPane(): TextView {
    const pane = new TextView();
    // With a height of 0 the footer takes no room, but the body's bottom edge is still aligned to
    // it.
    pane.Configure({ height: 0, background: PANE_BACKGROUND });
    return pane;
  }

  private _StartSizing(): void {
    const resize = () => this.OnLayoutChanged();
    // `OnLayoutChanged` uses the sizer, so it must exist before any of the hooks below can run.
    this.m_sizer = new DialogSizer(this, this.container);
    this.m_sizer.WatchKeyboard(resize, () => this.m_gridList.ScrollToVerticalOffset(0));
    // The content view passes its frame on, so a pass with an unchanged height is skipped. The
    // backing and the keyboard use `resize`, which passes none.
    this.contentView.OnLayoutChanged = (...frame) => this.OnLayoutChanged(...frame);
    this.contentView.RequestLayoutChangedCallback();
    // The backing fills the container, so it notices every change of the container's size.
    const backing = this.m_modalPresentationBackingView;
    if (backing) backing.OnLayoutChanged = resize;
    backing?.RequestLayoutChangedCallback();
    // Fits the dialog at once, without waiting for the requested callbacks.
    resize();
  }
}

/** A single recent project is the active one. */
function offersNoChoice(mode: number, count: number): boolean {
  // The search mode matches neither case, so the skipping of modes ends there.
  return (mode === Modes.Favorites && count === 0) || (mode === Modes.Recents && count <= 1);
}

function onPress(view: View, action: () => void): void {
  // The assignment replaces an earlier handler, so a view has one action at a time. Returning true
  // marks the press as handled.
  view.OnPressGesture = () => {
    action();
    return true;
  };
}
