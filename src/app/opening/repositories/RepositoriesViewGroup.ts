/*
 * Builds the page on which the user chooses where to open a model from: the host's file picker,
 * files on the device or a repository of the current project. The strings and one host state are
 * loaded first, and only then are the toolbar, the list and the project picker built. FetchItems
 * supplies the list and ends in _ShowRepositories, which puts the local entries ahead of the
 * repositories. Pressing a row loads another page or messages the host, whose answer returns as a
 * message with a path. Adding, editing and deleting connections go through the shortcut handler
 * and end in a refresh.
 */
import { Analytics } from '../../../larkspur/Analytics';
import { Messenger } from '../../../larkspur/Messenger';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { RepositoryShortcutHandler } from '../../../larkspur/repositories/RepositoryShortcutHandler';
import type { RepositoryRecord } from '../../../larkspur/repositories/records';
import { sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { SingleOpening } from '../../../pyxclientfx/core/lifetime/SingleOpening';
import { LOGI } from '../../../pyxclientfx/core/log';
import { Dialog } from '../../../pyxclientfx/popups/native/Dialog';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { presentLoadingView } from '../../../yarrowui/busy/presentLoadingView';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { LayoutScheme } from '../../../yarrowui/core/LayoutScheme';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneTextToolButton } from '../../kit/buttons/TessivaneTextToolButton';
import { alertUnreadableModel, attachedFor, ModelPage } from '../ModelPage';
import { addPaneBelow, BUSY_BACKING_COLOR, presentOverPage, smallMargin, WHITE } from '../pageLayout';
import type { CommonParams } from '../pageParams';
import { repositoriesStrings } from '../strings';
import { RepositoryConnectionDialog } from './RepositoryConnectionDialog';
import { RepositoryRow } from './RepositoryRow';
import {
  COMPUTER_ID,
  DEVICE_ID,
  getLocalEntries,
  IconFileNameFromRepositoryIconType,
  IsWeftlineRepositoryItem,
  RepositoryIconTypeToFileNameMap,
  type RepositoryListItem,
} from './repositoryEntries';

/** A mobile host sets this state if it has a file picker, as the desktop hosts do. */
const HAS_FILE_PICKER = 'Tessivane.State.HasFilePicker';
const texts = repositoriesStrings.Texts;

/** Lists the places for local files and the project's repositories, and manages the user's connections. */
export class RepositoriesViewGroup extends ModelPage {
  /**
   * Static, so it outlives the page: a load without parameters reuses the latest ones that were
   * given. Until then it holds no project.
   */
  static lastParams: CommonParams = {};
  static readonly l10n = texts;
  public static readonly RepositoryIconTypeToFileNameMap = RepositoryIconTypeToFileNameMap;

  public readonly IconFileNameFromRepositoryIconType = IconFileNameFromRepositoryIconType;
  public readonly IsWeftlineRepositoryItem = IsWeftlineRepositoryItem;

  /**
   * Also used by RepositoryConnectionDialog, which sends its own requests through the page that
   * opened it.
   */
  readonly m_repositoryShortcutHandler = attachedFor(this.Lifetime, RepositoryShortcutHandler);
  /**
   * Undefined without a project. The list then has local entries only, and the toolbar offers no
   * connect button.
   */
  m_projectInfo?: ProjectRecord;
  private m_toolbar: TessivaneToolbar;
  public m_panes: { bottom: ContainerView };
  private m_gridList: YarrowUiGridListView<RepositoryListItem, RepositoryRow>;
  /** Never shown: it opens the file that the user chose in the host's file picker. */
  private m_projectPicker: YarrowUiProjectPicker;
  m_repositories: RepositoryListItem[] = [];
  private m_hasFilePicker = false;
  private m_dismissLoadingView: Release | null = null;
  /**
   * Runs the fetch that comes before an edit dialog. Connecting and deleting cancel it first, so
   * that a late record does not open its dialog over theirs.
   */
  private readonly m_editing = new SingleOpening(this.Lifetime);

  override GetName(): string {
    return 'Repositories';
  }

  override OnLoad(params?: CommonParams | null): void {
    if (params) RepositoriesViewGroup.lastParams = params;
    // If loading the strings or reading the state fails, the result is false, so the page is still
    // built.
    const hasFilePicker = repositoriesStrings
      .Load()
      .Then(() => PyxClientFx.AbstractUiState.GetValue(HAS_FILE_PICKER, false))
      .Catch(() => false);
    // The toolbar, list and picker are unset until this callback has run, so nothing may use them
    // earlier.
    this.Lifetime.Guard(hasFilePicker).Then((hasOne) => {
      this.m_hasFilePicker = hasOne === true;
      this._Build(RepositoriesViewGroup.lastParams);
    });
  }

  /** Shows or removes the page's one loading view. */
  SetLoading(loading: boolean, message?: string): void {
    // The earlier view goes first, even when another is about to be shown. Two calls with true in
    // a row therefore leave one view, with the later message.
    this.m_dismissLoadingView?.();
    if (!loading) return;
    const presentation = { container: this.GetContainerView(), backingColor: BUSY_BACKING_COLOR };
    this.m_dismissLoadingView = this.Lifetime.Add(presentLoadingView({ message }, presentation));
  }

  // Building

  private CreateAndAttachToolbar({ lastPageName }: CommonParams, container: ContainerView): void {
    // Reads the project, so _Build has to set m_projectInfo before it creates the toolbar.
    const canConnect = !DeviceIsPhone() && !!this.m_projectInfo;
    const rightItems = canConnect
      ? [new TessivaneTextToolButton(() => this.OnConnectServer(), texts.LABEL_ConnectServer)]
      : [];
    this.m_toolbar = new TessivaneToolbar(texts.BSTAB_LABEL_Repositories, null, rightItems, true);
    this.m_toolbar.Attach(container);
    this._AddBackButton(this.m_toolbar, lastPageName);
  }

  /**
   * Needs the toolbar to exist, because the pane is placed below it.
   */
  public CreateBottomPane(container: ContainerView): ContainerView {
    this.m_gridList = new YarrowUiGridListView('RepositoriesGridListView', ThumbnailTileMode.List, smallMargin());
    const list = this.m_gridList;
    list.SetBackgroundColor(WHITE);
    list.SetSortByField('');
    list.SetMinColumnWidth(LayoutScheme.current.MinFileColumnWidth);
    list.SetMinimumHorizontalSpacing(smallMargin());
    list.SetVerticalSpacing(smallMargin());
    // The list gets its data and rows through these three hooks, so they must be set before the
    // first Refresh.
    list.FetchItems = () => this.FetchItems();
    list.CreateItemView = () => new RepositoryRow(list.GetMode());
    list.ConfigureItemView = (row, position) => this.ConfigureItemView(row, position);
    const pane = addPaneBelow(container, this.m_toolbar);
    list.FitInView(pane);
    return pane;
  }

  // The list

  Refresh(): void {
    this.m_gridList.ShowItems();
  }

  /**
   * Starts again from the local entries, so that a refresh replaces the earlier repositories.
   * _ShowRepositories pushes into this array, so getLocalEntries has to return a new one on each
   * call.
   */
  private InitializeRepositoryList(): void {
    this.m_repositories = getLocalEntries(this.m_hasFilePicker);
  }

  /** Local files stay within reach when the repositories cannot be listed. */
  FetchItems(): void {
    if (!this.m_projectInfo) {
      this._ShowRepositories([]);
      return;
    }
    this.m_repositoryShortcutHandler.GetShortcuts(
      this.m_projectInfo.Id,
      (lists) => this._ShowRepositories(lists?.Repositories ?? []),
      (error) => {
        // The rows are set before the error is reported, so the local entries are already in the
        // list by then.
        this._ShowRepositories([]);
        Messenger.global.DefaultErrorHandler(error);
      },
    );
  }

  ConfigureItemView(row: RepositoryRow, position: number): void {
    const item = this.m_gridList.GetItem(position);
    if (!item) return;
    row.ShowItem(item);
    // These handlers hold the item itself, so they have to be set together with the content
    // whenever a row is given another item.
    row.OnPressed(() => this.OnSelectItem(item));
    row.editButton.OnPressed(() => this.OnEditItem(item));
    row.deleteButton.OnPressed(() => this.OnDeleteItem(item));
  }

  // The ways to a model

  private OnSelectItem(item: RepositoryListItem): void {
    // The two local entries are recognised by their reserved ids; any other id is taken for a
    // repository.
    if (item.Id === COMPUTER_ID) this.OnSelectLocalComputer();
    else if (item.Id === DEVICE_ID) this.OnSelectOnDevice();
    else this.OnSelectRepository(item);
    if (IsWeftlineRepositoryItem(item)) Analytics.log('PROJECT_SHARE');
  }

  /**
   * Returns without a result. The chosen path arrives later in the ProjectSelected message, which
   * _Build subscribes to.
   */
  private OnSelectLocalComputer(): void {
    sendToUiThread('Tessivane.Message.SelectProject', {});
  }

  /** The user has chosen a file in the host's file picker. */
  OnProjectSelected(srcPath: string): void {
    // The host turns the path into model information, the hidden picker opens that, and its
    // OnProjectOpened hook leads to the page's method of the same name.
    this.Lifetime.Send('KelvraCache.Query.GetModelInfo', { srcPath }).Then(
      ({ modelInfo }) => this.m_projectPicker.OnProjectSelected(modelInfo),
      alertUnreadableModel,
    );
  }

  OnProjectOpened(modelInfo: ModelInfo): void {
    this._LoadPage('KelvraIndex', { ...this._GetCommonParams(), modelInfo });
  }

  private OnSelectOnDevice(): void {
    this._LoadPage('Browse', { ...this._GetCommonParams(), title: texts.LABEL_OnDevice, deleteEnabled: true });
  }

  private OnSelectRepository({ Id, Label, Type }: RepositoryListItem): void {
    Analytics.trackFeature('REPOS_SELECT');
    // The path starts with the repository as its only step: Id "r7" with Label "Plans" gives the
    // title "Plans" and the path [{ Id: "r7", Label: "Plans" }].
    const source = { title: Label, ksvShortcutPath: [{ Id, Label }], ksvRepositoryType: Type };
    this._LoadPage('Browse', { ...this._GetCommonParams(), ...source });
  }

  // Connections

  private OnConnectServer(): void {
    this.m_editing.Cancel();
    // A null record makes the dialog create a connection instead of editing one.
    this._PresentDialog(null, () => this.Refresh());
    Analytics.log('CONNECT_SERVER');
  }

  OnDeleteItem({ Id: id }: RepositoryListItem): void {
    this.m_editing.Cancel();
    // Runs only once the service has deleted the repository. The host is then told to drop the
    // recent folders that belong to it.
    const onDeleted = () => {
      LOGI(`RepositoriesViewGroup: Deleted repository with ID=${id}`);
      this.Refresh();
      sendWithoutReply('Tessivane.Message.DeleteRecentFolders', this._IdentifyFolders(id));
    };
    const onAnswer = (isConfirmed: boolean) => {
      if (!isConfirmed) return;
      const deletion = this.m_repositoryShortcutHandler.DeleteRepository(id, onDeleted);
      // Matching by Id rather than by object still works after a refresh has brought in new item
      // objects.
      this.m_gridList.Deletions.Add(({ Id }) => Id === id, deletion);
    };
    Dialog.Confirm(texts.LABEL_ConfirmRepositoryDeletion, this.Lifetime.Bind(onAnswer), texts.Text_Warning);
  }

  /**
   * The dialog needs the full record, which is fetched first. The old name is kept from the list
   * item, because the dialog writes the new label into the record it is given.
   */
  OnEditItem({ Id: id, Label: oldName }: RepositoryListItem): void {
    LOGI(`RepositoriesViewGroup.OnEditItem: about to edit repository with ID=${id}`);
    const edit = (repository: RepositoryRecord) => this._PresentDialog(repository, () => this._OnEdited(id, oldName));
    // The messenger reports a failure.
    this.m_editing.Run(() => this.m_repositoryShortcutHandler.GetRepository(id)).Then(edit, () => {});
  }

  /**
   * The order matters: the project before the toolbar, the toolbar before the pane, and the list
   * before Refresh. The message subscription follows the picker, which OnProjectSelected uses.
   */
  private _Build(params: CommonParams): void {
    const container = this.GetContainerView();
    this.m_projectInfo = params.projectInfo;
    this.CreateAndAttachToolbar(params, container);
    this.m_panes = { bottom: this.CreateBottomPane(container) };
    this.m_projectPicker = this.Lifetime.Own(new YarrowUiProjectPicker('RepositoriesPage', ThumbnailTileMode.List));
    this.m_projectPicker.OnProjectOpened = (modelInfo) => this.OnProjectOpened(modelInfo);
    this.Refresh();
    this.Lifetime.OnMessage('Tessivane.Message.ProjectSelected', (path) => this.OnProjectSelected(path));
  }

  /**
   * Replaces the whole list. With two local entries and three repositories, the repositories take
   * positions 2 to 4.
   */
  private _ShowRepositories(repositories: RepositoryListItem[]): void {
    this.InitializeRepositoryList();
    this.m_repositories.push(...repositories);
    this.m_gridList.SetItems(this.m_repositories);
    this.m_gridList.UpdateFilteredItems();
  }

  private _PresentDialog(repository: RepositoryRecord | null, onDone: () => void): void {
    const dialog = new RepositoryConnectionDialog(this, repository, onDone);
    presentOverPage(dialog, this.GetContainerView(), !repository && uiContext().IsAndroidPlatform());
  }

  /**
   * Reads the saved record back and compares its label. Renaming "Plans" to "Plans 2" sends the
   * new name to the host, while a change to the description alone sends nothing.
   */
  private _OnEdited(id: string, oldName: string): void {
    LOGI(`RepositoriesViewGroup: Updated repository with ID=${id}`);
    this.Refresh();
    this.m_repositoryShortcutHandler.GetRepository(id, ({ Label: newRepositoryName }) => {
      if (newRepositoryName === oldName) return;
      LOGI('RepositoriesViewGroup.OnEditItem: repository name changed - updating folder shortcuts');
      sendWithoutReply('Tessivane.Message.UpdateRecentFolders', { ...this._IdentifyFolders(id), newRepositoryName });
    });
  }

  /**
   * The host's folder messages take the project's $RemoteId, whereas requests to the shortcut
   * handler take its Id.
   */
  private _IdentifyFolders(repositoryShortcutId: string) {
    return { projectId: this.m_projectInfo?.$RemoteId ?? '', repositoryShortcutId };
  }

  private _GetCommonParams(): CommonParams {
    return { projectInfo: this.m_projectInfo, lastPageName: texts.BSTAB_LABEL_Repositories };
  }
}
