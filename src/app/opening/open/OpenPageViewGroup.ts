/*
 * Runs the home screen from sign-in check to opened model. Loading finds out whether a user is
 * signed in, obtains the active project and builds the whole page for it; another project leads to
 * another build. The header reports searches and mode changes to this class, the places pane
 * reports where to browse, and the picker fetches its models through `FetchModels`. These paths
 * share `m_project` and `m_selectedMode`, which therefore must be set before anything is fetched
 * or refreshed. After the first completed fetch, the page also opens the file that the app was
 * started with.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { ProjectHandler } from '../../../larkspur/projects/ProjectHandler';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { RepositoryShortcutHandler } from '../../../larkspur/repositories/RepositoryShortcutHandler';
import type { ShortcutLists } from '../../../larkspur/repositories/records';
import { sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { SingleOpening } from '../../../pyxclientfx/core/lifetime/SingleOpening';
import { LOGI, LOGW } from '../../../pyxclientfx/core/log';
import type { Promise } from '../../../pyxclientfx/core/Promise';
import { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import { ColorScheme } from '../../../yarrowui/core/ColorScheme';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { l10n } from '../../../yarrowui/core/l10n';
import { SetReadyForOpenIn } from '../../../yarrowui/core/openIn';
import { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { ModelInfo, RepositoryStep } from '../../../yarrowui/modelpicker/messages';
import { ProjectPickerSortBy } from '../../../yarrowui/modelpicker/modelSorting';
import { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { TessivaneOpenBackstageButton } from '../../kit/aliases';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { SelectionSetManager } from '../../selection/SelectionSetManager';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { fetchFavorites } from '../favorites';
import { alertUnreadableModel, attachedFor, ModelPage } from '../ModelPage';
import {
  addPaneBelow,
  followNarrowness,
  followSize,
  placeBandOrColumn,
  smallMargin,
  TRANSPARENT,
  WHITE,
} from '../pageLayout';
import type { BrowseParams, CommonParams } from '../pageParams';
import { failureStrings, openStrings } from '../strings';
import { chooseProject } from './chooseProject';
import { LeftButton } from './LeftButton';
import { OpenPageHeader } from './OpenPageHeader';
import { PlacesPane } from './PlacesPane';

const FAVORITES_MODE = 0;
const STARTUP_FILE = 'Tessivane.Task.OpenStartupFile';

/** The home screen: the active project's favourite and recent models, and the places to browse for more. */
export class OpenPageViewGroup extends ModelPage {
  static readonly l10n = openStrings.Texts;
  public static readonly LeftButton = LeftButton;

  /** 0 lists the favourite models, 1 the recent ones. */
  m_selectedMode = FAVORITES_MODE;
  private readonly m_projectHandler = attachedFor(this.Lifetime, ProjectHandler);
  readonly m_repositoryShortcutHandler = attachedFor(this.Lifetime, RepositoryShortcutHandler);
  /**
   * Indexed by `m_selectedMode`, so that each list gets its own search text back when the user
   * returns to it.
   */
  private readonly m_searchTextForMode = ['', ''];
  /** Without a signed-in user the page shows the sample project. */
  m_demoMode = true;
  /**
   * Belongs to the page and not to the picker, so a rebuild does not look for the start-up file
   * again.
   */
  private m_checkedOpenIn = false;
  // Each build replaces these.
  m_project: ProjectRecord;
  private m_toolbar: TessivaneToolbar;
  m_panes: { header: OpenPageHeader; left: PlacesPane; right: ContainerView };
  m_picker: YarrowUiProjectPicker;
  /** The paths of the favourite models. */
  m_favorites = new Set<string>();
  /**
   * The number of the latest fetch. A reply that carries a lower number is out of date.
   */
  private m_fetchCount = 0;
  /** The mode and the project whose models the picker shows; empty for none. */
  private m_shownList = '';
  /**
   * Holds the lookup of the project share that may be under way. Selecting a model or changing the
   * project cancels it, so that it does not open the browse page afterwards.
   */
  private readonly m_shareOpening = new SingleOpening(this.Lifetime);

  override GetName(): string {
    return 'Open';
  }

  override OnLoad(): void {
    // A state that cannot be read counts as signed out.
    const signedIn = PyxClientFx.AbstractUiState.GetValue<unknown>('VantrelWeftline_SignedIn', '').Catch(() => false);
    this.Lifetime.Guard(signedIn).Then((isSignedIn) => {
      SetReadyForOpenIn(true);
      // Set before the project is loaded, because the choice of project, the toolbar, the header
      // and the places pane all depend on it.
      this.m_demoMode = isSignedIn !== true;
      this.SetAndOrLoadActiveProject();
      // Otherwise signing out would sign the user straight back in.
      TessivaneUi.ClearAutomaticSingleSignOn();
    });
  }

  // The project

  private SetAndOrLoadActiveProject(): void {
    // A signed-in user gets the project that the host has active. In demo mode the sample project
    // is made active first, and a fixed record stands in if that fails.
    if (!this.m_demoMode) {
      this.GetAndLoadActiveProject();
      return;
    }
    this.m_projectHandler.SetActiveProject(
      TessivaneUi.SampleProjectId,
      () => this.GetAndLoadActiveProject(),
      () => this.LoadHardCodedSampleProject(),
    );
  }

  /**
   * Sets `m_project` before the build, which reads it throughout. If the host gives no project,
   * the page is built for the sample project.
   */
  private GetAndLoadActiveProject(): Promise<ProjectRecord> {
    return this.m_projectHandler.GetActiveProject(
      (project) => {
        this.m_project = project;
        this.LoadActiveProject();
      },
      () => this.LoadHardCodedSampleProject(),
    );
  }

  private LoadHardCodedSampleProject(): void {
    this.m_project = { $RemoteId: TessivaneUi.SampleProjectId, Id: 'P1', Name: openStrings.Texts.LABEL_SampleProject };
    this.LoadActiveProject();
  }

  private OnChangeProject(): void {
    // A share lookup that finished now would leave the page while the user is choosing a project.
    this.m_shareOpening.Cancel();
    chooseProject(this.GetContainerView(), this.m_project, (project) => this.SetProject(project));
  }

  /** Switches to a project. Returns nothing if that project is shown already. */
  SetProject(project: ProjectRecord): Promise<unknown> | undefined {
    // The name counts too, so a project that was renamed under the same id is loaded again.
    if (project.$RemoteId === this.m_project.$RemoteId && project.Name === this.m_project.Name) return undefined;
    // Comes first, as the places and the model query below read it. The title and the lists change
    // at once; the complete rebuild waits for the host's answer.
    this.m_project = project;
    sendWithoutReply('Tessivane.Method.SetWeftlineProjectId', { projectId: project.$RemoteId });
    sendWithoutReply('Tessivane.Message.ClearProject', {});
    this.m_toolbar.SetTitle(project.Name);
    this.RefreshLeftPane();
    this.m_picker.ShowItems();
    // After a failure too, the page shows the project that the host has active.
    const reload = () => this.GetAndLoadActiveProject();
    return this.m_projectHandler.SetActiveProject(project.$RemoteId).Then(reload, reload);
  }

  // Building

  /** Rebuilds the page for `m_project`. */
  private LoadActiveProject(): void {
    sendWithoutReply('Tessivane.Method.SetWeftlineProjectId', { projectId: this.m_project.$RemoteId });
    // The header creates its search box in a field initialiser, so the shared texts and icons have
    // to be set before the header is built.
    YarrowUiSearchBox.Initialize(openStrings.Texts.Label_Search, 'magnifier.png', 'cancel.png', ColorScheme.Light);
    // The new mode picker and search box start afresh, and the lists must agree with them.
    this.m_searchTextForMode[this.m_selectedMode] = '';
    this.m_selectedMode = FAVORITES_MODE;

    const container = this.GetContainerView();
    container.RemoveAllViews();
    this.m_toolbar = this._CreateToolbar();
    this.m_toolbar.Attach(container);
    // The header's constructor takes the picker, and its position depends on the toolbar, hence
    // the order toolbar, picker, header.
    this.m_picker = this._CreatePicker();
    // The new picker is still empty, so a failed fetch must not take its list for one that is
    // already shown.
    this.m_shownList = '';
    const header = this.CreateHeaderPane(container);
    const body = addPaneBelow(container, header);
    // `_Arrange`, `FinishHeaderPane` and `RefreshLeftPane` read `m_panes`, so it is complete
    // before any of them can run.
    this.m_panes = { header, left: this.CreateLeftPane(body), right: this.CreateRightPane(body) };
    followSize(header, container, () => header.Arrange());
    followNarrowness(body, container, (isNarrow) => this._Arrange(body, isNarrow));
    this.FinishHeaderPane();
    this.RefreshLeftPane();
    fetchFavorites(this.m_picker.Lifetime, this.m_project, 'path').Then((favorites) => {
      this.m_favorites = favorites;
      // Models that arrived before the favourites were marked from the earlier set, so the picker
      // has to be refreshed.
      this.m_picker.Refresh();
    });
  }

  private CreateHeaderPane(container: ContainerView): OpenPageHeader {
    const header = new OpenPageHeader(this, this.m_picker);
    header.LeftTopCorner().Align(this.m_toolbar.LeftBottomCorner());
    header.AlignRightToRight(container);
    container.AddView(header);
    return header;
  }

  private CreateLeftPane(container: ContainerView): PlacesPane {
    const pane = new PlacesPane(this);
    container.AddView(pane);
    return pane;
  }

  private CreateRightPane(container: ContainerView): ContainerView {
    const pane = new ContainerView();
    container.AddView(pane);
    // Only this corner is fixed. `_Arrange` sets the opposite one, which depends on whether the
    // places are above or beside the list.
    pane.RightBottomCorner().Align(container.RightBottomCorner());
    this.m_picker.FitInView(pane, 0, 0, smallMargin(), 0);
    return pane;
  }

  private FinishHeaderPane(): void {
    const { m_searchBox: searchBox } = this.m_panes.header;
    // A rebuild clears the text of the mode that was selected, not that of the other. With the
    // texts "door" and "roof" and the recent models selected, it leaves "door" and an empty text
    // and goes back to mode 0, so "door" is put into the new box here.
    const keptText = this.m_searchTextForMode[this.m_selectedMode];
    if (keptText) searchBox.SetSearchValue(keptText);
    this.m_picker.SetSearchText(keptText, true);
    searchBox.SetFocus();
  }

  private RefreshLeftPane(): void {
    this.m_panes.left.RefreshFolderShortcutsView(this.m_project);
  }

  // The model list

  private FetchModels(): void {
    // Kept in a constant because a rebuild may replace `m_picker` during the query, and the reply
    // belongs to the picker that asked.
    const picker = this.m_picker;
    // If fetch 4 is under way and a change of mode starts fetch 5, the reply to 4 finds the count
    // at 5 and only dismisses the loading view. Its models would belong to the wrong list.
    const fetchNumber = ++this.m_fetchCount;
    // Names the list by mode and project: the recent models of a project with the id "abc" are "1
    // abc".
    const list = `${this.m_selectedMode} ${this.m_project.$RemoteId}`;
    // Also takes back the failure texts that an earlier fetch may have left.
    this._SetEmptyTexts();
    picker.PresentLoadingView();
    picker.Lifetime.Send('Tessivane.Query.GetModels', { projectInfo: this.m_project, mode: this.m_selectedMode }).Then(
      (reply) => {
        if (fetchNumber !== this.m_fetchCount) return picker.DismissLoadingView();
        const models = reply?.models ?? [];
        // The host's models are marked here from the paths known so far, which is why a later set
        // of favourites calls for a refresh.
        for (const model of models) model.favorite = this.m_favorites.has(model.srcPath);
        this.m_shownList = list;
        picker.HandleFetchedItems(models);
      },
      () => {
        LOGW('The models of the project could not be read');
        if (fetchNumber !== this.m_fetchCount) return picker.DismissLoadingView();
        // The picker already holds this very list, so a failed refresh keeps the models on screen.
        if (list === this.m_shownList) {
          picker.DismissLoadingView();
          picker.UpdateFilteredItems();
          return;
        }
        // What the picker holds belongs to another mode or project. It is replaced by an empty
        // list with an explanation, and the key is cleared to match.
        this.m_shownList = '';
        picker.SetEmptyTitle(failureStrings.Texts.LABEL_ListUnavailable);
        picker.SetEmptyDescription(failureStrings.Texts.LABEL_ListUnavailableDesc);
        picker.HandleFetchedItems([]);
      },
    );
  }

  public OnFetchItemsDone(): void {
    this.m_picker.ScrollToVerticalOffset(0);
    // Later fetches only scroll to the top.
    if (this.m_checkedOpenIn) return;
    this.m_checkedOpenIn = true;
    this.OpenStartupFile();
  }

  OnModeSelected(index: number): void {
    if (index === this.m_selectedMode) return;
    // Set first: the search box reports its new text at once.
    this.m_selectedMode = index;
    const { m_searchBox: searchBox, m_projectListSortButton: sortButton } = this.m_panes.header;
    // Recent models stay in the order in which the host sends them, so their sort button is
    // hidden. A return to the favourites sorts by name again.
    this.m_picker.SetSortBy(index === FAVORITES_MODE ? ProjectPickerSortBy.Name : ProjectPickerSortBy.Unsorted);
    setShown(sortButton, index === FAVORITES_MODE);
    searchBox.SetSearchValue(this.m_searchTextForMode[index]);
    this.m_picker.SetSearchText(this.m_searchTextForMode[index], true);
    this.m_picker.ShowItems();
  }

  OnSearch(value: string): void {
    // Logs the length only, not what the user typed.
    LOGI(`OnSearch: ${value.length} characters`);
    // The box also reports texts that the page itself puts in. After a change of mode the reported
    // text equals the stored one and stops here, without a second search.
    if (value === this.m_searchTextForMode[this.m_selectedMode]) return;
    this.m_searchTextForMode[this.m_selectedMode] = value;
    this.m_picker.ScrollToVerticalOffset(0);
    this.m_picker.SetSearchText(value);
  }

  // The file that the app was started with

  OpenStartupFile(): void {
    this.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(STARTUP_FILE, '')).Then((path) =>
      this.OpenSpecifiedKelvra(path),
    );
  }

  /** If the page is unloaded before the host replies, the start-up file stays set for the next load. */
  private OpenSpecifiedKelvra(pathName: string): void {
    if (!pathName) return;
    // Runs on success and on failure alike, so that an unreadable file is not tried again at each
    // load.
    const forget = () => PyxClientFx.AbstractUiState.SetValue(STARTUP_FILE, '');
    this.Lifetime.Send('KelvraCache.Query.GetModelInfo', { srcPath: pathName }).Then(
      ({ modelInfo }) => {
        forget();
        // Takes the same way as a model chosen in the list, which also cancels a pending share
        // lookup.
        this.m_picker.OnProjectSelected(modelInfo);
      },
      () => {
        forget();
        alertUnreadableModel();
      },
    );
  }

  // The ways to other pages

  OnProjectOpened(modelInfo: ModelInfo): void {
    // A selection made in an earlier model must not carry over to this one.
    SelectionSetManager.ClearSelection();
    this._LoadPage('KelvraIndex', { ...this._GetCommonParams(), modelInfo });
  }

  OnBrowseProjectShare(): void {
    LOGI('OnBrowseProjectShare');
    Analytics.trackFeature('PROJECT_SHARE');
    const { $RemoteId: remoteId, Id: id, Name: title } = this.m_project;
    // These two projects offer samples only, so no shortcuts are looked up for them.
    if (remoteId === TessivaneUi.SampleProjectId || remoteId === TessivaneUi.TestDriveProjectId) {
      this._Browse({ title, samplesOnly: true });
    } else {
      const browse = ({ Repositories }: ShortcutLists) => {
        const share = Repositories?.find(({ Type }) => Type === 'ProjectShare');
        // Without a share among the shortcuts the path is empty, and the browse page opens all the
        // same.
        const ksvShortcutPath = share ? [{ Id: share.Id, Label: share.Label }] : [];
        this._Browse({ title, ksvShortcutPath, ksvRepositoryType: 'ProjectShare' });
      };
      // The messenger reports a failure.
      this.m_shareOpening.Run(() => this.m_repositoryShortcutHandler.GetShortcuts(id)).Then(browse, () => {});
    }
    Analytics.log('PROJECT_SHARE');
  }

  OnFolderShortcut(folderName: string, desktopFolderPath?: string, shortcutPath?: RepositoryStep[]): void {
    // A desktop path takes precedence; the repository steps are used only without one.
    if (desktopFolderPath) this._Browse({ title: folderName, desktopFolderPath });
    else this._Browse({ title: folderName, ksvShortcutPath: shortcutPath, ksvRepositoryType: 'User' });
  }

  OnDevice(): void {
    this._Browse({ title: openStrings.Texts.LABEL_OnDevice, deleteEnabled: true });
  }

  OnBrowseRepositories(): void {
    this._LoadPage('Repositories', this._GetCommonParams());
  }

  private _Browse(source: BrowseParams): void {
    this._LoadPage('Browse', { ...this._GetCommonParams(), ...source });
  }

  private _GetCommonParams(): CommonParams {
    return { projectInfo: this.m_project, lastPageName: openStrings.Texts.BSTAB_LABEL_Open };
  }

  /** A narrow screen has the places above the model list, and no room for the page's name beside the title. */
  private _Arrange(body: ContainerView, isNarrow: boolean): void {
    const { header, left, right } = this.m_panes;
    const pageName = isNarrow ? [] : [openStrings.Texts.BSTAB_LABEL_Open];
    this.m_toolbar.SetLeftItems([new TessivaneOpenBackstageButton(), ...pageName]);
    // The pane gets its own size first and is then placed, and the model list is aligned to its
    // edge last.
    left.Arrange(isNarrow);
    placeBandOrColumn(left, header, body, isNarrow);
    right.LeftTopCorner().Align(isNarrow ? left.LeftBottomCorner() : left.RightTopCorner());
  }

  private _SetEmptyTexts(): void {
    const texts = openStrings.Texts;
    const isFavorites = this.m_selectedMode === FAVORITES_MODE;
    // `l10n` is the imported table here, not the static field of the same name, which would need
    // the class name in front.
    this.m_picker.SetEmptySearchTitle(l10n.LABEL_NoSearchResults);
    this.m_picker.SetEmptyTitle(isFavorites ? texts.LABEL_NoFavoriteModels : texts.LABEL_NoRecentModels);
    this.m_picker.SetEmptyDescription(isFavorites ? texts.LABEL_NoFavoriteModelsDesc : texts.LABEL_NoRecentModelsDesc);
  }

  private _CreateToolbar(): TessivaneToolbar {
    const { LABEL_ChangeProject } = openStrings.Texts;
    const rightItems = [];
    if (!this.m_demoMode) {
      const button = new TessivaneTextToolButton(() => this.OnChangeProject(), LABEL_ChangeProject);
      button.FixWidthOnAndroid();
      rightItems.push(button);
    }
    return new TessivaneToolbar(this.m_project.Name, null, rightItems, true);
  }

  private _CreatePicker(): YarrowUiProjectPicker {
    const picker = new YarrowUiProjectPicker('OpenPage', ThumbnailTileMode.List, [0, 0, smallMargin(), 0]);
    // The picker remembers its order, and the recent models leave it unsorted.
    if (!picker.GetSortByField()) picker.SetSortBy(ProjectPickerSortBy.Name);
    picker.m_gridView?.SetBottomPadding(smallMargin());
    picker.SetGridBackgroundColor(TRANSPARENT);
    picker.SetListBackgroundColor(WHITE);
    // The picker calls back into the page through these four handlers. They read the page's state
    // when they run, not when they are assigned.
    picker.FetchItems = () => this.FetchModels();
    picker.OnProjectSelected = (modelInfo) => {
      this.m_shareOpening.Cancel();
      // The assignment above replaces the picker's own handler, so the selection has to be carried
      // on explicitly.
      picker.CompleteProjectSelection(modelInfo);
    };
    picker.OnProjectOpened = (modelInfo) => this.OnProjectOpened(modelInfo);
    picker.OnFetchItemsDone = () => this.OnFetchItemsDone();
    return picker;
  }
}
