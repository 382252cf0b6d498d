import type { ProjectRecord } from '../../../larkspur/projects/records';
import type { RepositoryType } from '../../../larkspur/repositories/records';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { l10n } from '../../../yarrowui/core/l10n';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { ModelInfo, RepositoryStep } from '../../../yarrowui/modelpicker/messages';
import { YarrowUiProjectPicker } from '../../../yarrowui/modelpicker/YarrowUiProjectPicker';
import { Toolbar } from '../../kit/bars/Toolbar';
import { TessivaneUi } from '../../shell/TessivaneUi';
import { fetchFavorites, storeFavorite } from '../favorites';
import { ModelPage } from '../ModelPage';
import { addPaneBelow, followNarrowness, STRIP_HEIGHT, smallMargin, TRANSPARENT } from '../pageLayout';
import type { BrowseParams } from '../pageParams';
import { browseStrings } from '../strings';
import { DownloadModel } from './downloadModel';
import { type FavoriteTile, toggleMark, UpdateFavoriteButtonImage, withFavoriteButton } from './favoriteButton';
import {
  BytesFromSizeString,
  IsKsvNavigationItemDocument,
  IsKsvNavigationItemKelvra,
  IsKsvNavigationItemNavigable,
} from './navigationItems';
import { RepositoryBrowser } from './RepositoryBrowser';
import { SearchStrip } from './SearchStrip';

const DEFAULT_TITLE = 'Browse';
const TEST_DRIVE_SAMPLE = 'Process Plant';
const PHONE_COLUMN_WIDTH = 200;
const defaults = YarrowUiProjectPicker.prototype;

/** Lists the models of one source: the device, a desktop folder, the samples, or a folder of a repository. */
export class BrowseViewGroup extends ModelPage {
  static lastParams?: BrowseParams;
  /** The folder that the user had reached when the page was last unloaded. */
  private static s_lastKsvShortcutPath?: RepositoryStep[];

  /** Empty unless the page browses a repository. */
  m_ksvShortcutPath: RepositoryStep[] = [];
  private m_samplesOnly = false;
  m_project?: ProjectRecord;
  m_title = DEFAULT_TITLE;
  private m_ksvRepositoryType?: RepositoryType;
  private m_desktopFolderPath?: string;
  private m_deleteEnabled = false;
  private m_searchText = '';
  private m_toolbar: Toolbar;
  m_panes: { bottom: ContainerView; toolbarBottom: SearchStrip };
  m_picker: YarrowUiProjectPicker;
  private m_repositoryBrowser: RepositoryBrowser | null = null;
  /** The favourites: item ids in a repository, else the paths of the models. */
  m_favorites = new Set<string>();

  override GetName(): string {
    return 'Browse';
  }

  override OnLoad(loadParams?: BrowseParams | null): void {
    if (loadParams) BrowseViewGroup.lastParams = loadParams;
    const params = BrowseViewGroup.lastParams ?? {};
    params.title ??= DEFAULT_TITLE;
    params.deleteEnabled ??= false;
    // A copy, because walking through the repository changes it.
    this.m_ksvShortcutPath = [...((loadParams ? params.ksvShortcutPath : BrowseViewGroup.s_lastKsvShortcutPath) ?? [])];
    this.m_samplesOnly = !!params.samplesOnly;
    this.m_project = params.projectInfo;
    this.m_title = params.title;
    this.m_ksvRepositoryType = params.ksvRepositoryType;
    this.m_desktopFolderPath = params.desktopFolderPath;
    this.m_deleteEnabled = params.deleteEnabled;

    const container = this.GetContainerView();
    this.m_toolbar = new Toolbar(this.m_title, null, [], true, STRIP_HEIGHT);
    this.m_toolbar.Attach(container);
    this._AddBackButton(this.m_toolbar, params.lastPageName);
    this.m_panes = { bottom: this.CreateBottomPane(container), toolbarBottom: this.CreateToolbarBottomPane() };
    this.m_panes.bottom.AlignTopToBottom(this.m_panes.toolbarBottom);
    // Keyboard and screen reader users then reach the strip before the list.
    this.m_panes.bottom.BringToFront();
    followNarrowness(this.m_toolbar, container, (isNarrow) => this.m_panes.toolbarBottom.Arrange(isNarrow));
    this.m_repositoryBrowser?.UpdateKsvShortcutPathPane();
    this.LoadFavorites(this.IsBrowsingKsvProject() ? 'cacheItemId' : 'path');
  }

  override OnUnload(): void {
    super.OnUnload();
    BrowseViewGroup.s_lastKsvShortcutPath = this.m_ksvShortcutPath;
  }

  private IsBrowsingKsvProject(): boolean {
    return this.m_ksvShortcutPath.length > 0;
  }

  public CreateBottomPane(container: ContainerView): ContainerView {
    this.m_picker = this._CreatePicker();
    if (this.IsBrowsingKsvProject()) this.m_repositoryBrowser = new RepositoryBrowser(this);
    else this._ListLocalModels();
    const pane = addPaneBelow(container, this.m_toolbar);
    this.m_picker.FitInView(pane);
    return pane;
  }

  private CreateToolbarBottomPane(): SearchStrip {
    const strip = new SearchStrip(this.m_picker, this.m_repositoryBrowser);
    strip.m_searchBox.OnSearchValueChange = (value) => this.OnSearch(value);
    // The strip covers the toolbar's extra height, and reaches below it when it has two rows.
    strip.SetBackgroundColor(this.m_toolbar.GetBackgroundColor());
    strip.AlignTopToBottom(this.m_toolbar, -STRIP_HEIGHT);
    strip.AlignLeftToLeft(this.m_toolbar);
    strip.AlignRightToRight(this.m_toolbar);
    this.GetContainerView().AddView(strip);
    strip.m_searchBox.SetFocus();
    return strip;
  }

  /** Nothing is listed until the favourites have arrived: the picker's first refresh makes it fetch. */
  private LoadFavorites(favoritesKey: 'path' | 'cacheItemId'): void {
    fetchFavorites(this.Lifetime, this.m_project, favoritesKey).Then((favorites) => {
      this.m_favorites = favorites;
      this.m_picker.Refresh();
    });
  }

  private FetchEmptyItems(): void {
    this.m_picker.HandleFetchedItems([]);
  }

  CreateItemView(): FavoriteTile {
    return withFavoriteButton(defaults.CreateItemView.call(this.m_picker));
  }

  ConfigureItemView(tile: FavoriteTile, position: number): void {
    const model = this.m_picker.GetItem(position);
    if (!model) return;
    defaults.ConfigureItemView.call(this.m_picker, tile, position);
    UpdateFavoriteButtonImage(tile, this.m_favorites.has(model.srcPath));
    tile.favButton?.OnPressed(() => this.OnFavorite(model, tile));
  }

  OnFavorite(model: ModelInfo, tile: FavoriteTile): void {
    const isFavorite = toggleMark(this.m_favorites, model.srcPath);
    model.favorite = isFavorite;
    UpdateFavoriteButtonImage(tile, isFavorite);
    const takeBack = this.Lifetime.Bind(() => {
      if (model.favorite !== isFavorite) return;
      model.favorite = toggleMark(this.m_favorites, model.srcPath);
      this.m_picker.Refresh();
    });
    storeFavorite(this.m_project, model, isFavorite, takeBack);
  }

  OnSearch(value: string): void {
    if (value === this.m_searchText) return;
    this.m_searchText = value;
    this.m_picker.ScrollToVerticalOffset(0);
    this.m_picker.SetSearchText(value);
  }

  ClearSearch(): void {
    if (this.m_searchText) this.m_panes.toolbarBottom.m_searchBox.SetSearchValue('');
  }

  OnProjectSelected(modelInfo: ModelInfo): void {
    const key = this.IsBrowsingKsvProject() ? modelInfo.cacheItemId : modelInfo.srcPath;
    modelInfo.favorite = key !== undefined && this.m_favorites.has(key);
    this.m_picker.CompleteProjectSelection(modelInfo);
  }

  OnProjectOpened(modelInfo: ModelInfo): void {
    if (this.IsBrowsingKsvProject()) modelInfo.ksvShortcutPath = [...this.m_ksvShortcutPath];
    this._LoadPage('KelvraIndex', { modelInfo, projectInfo: this.m_project, lastPageName: this.m_title });
  }

  // The folders of a repository

  /** Does nothing unless the page shows a repository. */
  public RefreshKSVNavigationItems(): void {
    this.m_repositoryBrowser?.RefreshKSVNavigationItems();
  }
  /** Lists the item's children; does nothing without a repository. The item joins the path unless it is in it. */
  public NavigateToKsvShortcut(id: string, label: string): void {
    this.m_repositoryBrowser?.NavigateToKsvShortcut(id, label);
  }
  /** Opens a document's only file, or lets the user choose one. Does nothing without a repository. */
  public GetFilesForDocument(id: string, name: string): void {
    this.m_repositoryBrowser?.GetFilesForDocument(id, name);
  }
  /** Without a repository, it does nothing and never calls back. */
  public DownloadModel(id: string, onDownloaded: (model: ModelInfo) => void): void {
    if (this.m_repositoryBrowser) DownloadModel(this.m_repositoryBrowser, { Id: id, Label: id }, onDownloaded);
  }
  public CurrentKsvShortcut(): RepositoryStep | undefined {
    return this.m_repositoryBrowser?.CurrentKsvShortcut();
  }
  public IsShortcutInKsvShortcutPath(id: string): boolean {
    return this.m_repositoryBrowser?.IsShortcutInKsvShortcutPath(id) ?? false;
  }
  public readonly IsKsvNavigationItemNavigable = IsKsvNavigationItemNavigable;
  public readonly IsKsvNavigationItemDocument = IsKsvNavigationItemDocument;
  public readonly IsKsvNavigationItemKelvra = IsKsvNavigationItemKelvra;
  public readonly BytesFromSizeString = BytesFromSizeString;

  private _CreatePicker(): YarrowUiProjectPicker {
    const margin = smallMargin();
    const picker = new YarrowUiProjectPicker('Browse', ThumbnailTileMode.Tile, [margin, 0, margin, 0]);
    if (this.m_samplesOnly) picker.ForceDemoMode();
    else picker.SetIncludeSamples(false);
    picker.m_gridView?.SetTopPadding(margin);
    picker.m_gridView?.SetBottomPadding(margin);
    picker.SetGridBackgroundColor(TRANSPARENT);
    picker.SetListBackgroundColor(ColorScheme.Current.BackgroundColor);
    if (DeviceIsPhone()) picker.SetMinColumnWidth(PHONE_COLUMN_WIDTH);
    picker.SetDeleteEnabled(this.m_deleteEnabled);
    if (this.m_desktopFolderPath) picker.SetSrcDir(this.m_desktopFolderPath);
    picker.SetEmptySearchTitle(l10n.LABEL_NoSearchResults);
    picker.SetEmptyTitle(browseStrings.Texts.LABEL_Empty);
    picker.SetEmptyDescription(this.GetEmptyDescription());
    picker.OnProjectSelected = (modelInfo) => this.OnProjectSelected(modelInfo);
    picker.OnProjectOpened = (modelInfo) => this.OnProjectOpened(modelInfo);
    return picker;
  }

  private _ListLocalModels(): void {
    const picker = this.m_picker;
    picker.CreateItemView = () => this.CreateItemView();
    picker.ConfigureItemView = (tile, position) => this.ConfigureItemView(tile, position);
    // The test drive offers one of the samples. Other lists contain no samples, so the filter would empty them.
    if (this.m_samplesOnly && this.m_project?.$RemoteId === TessivaneUi.TestDriveProjectId) {
      picker.HandleFetchedItems = (models) => {
        const offered = models.filter(({ name }) => name === TEST_DRIVE_SAMPLE);
        defaults.HandleFetchedItems.call(picker, offered);
      };
    }
    // A project share without a path: the project has none.
    if (this.m_ksvRepositoryType === 'ProjectShare') picker.FetchItems = () => this.FetchEmptyItems();
  }

  /** What an empty list says. A folder of a share can be empty although the share is not. */
  GetEmptyDescription(): string {
    const texts = browseStrings.Texts;
    if (this.m_desktopFolderPath || this.m_ksvShortcutPath.length > 1) return texts.LABEL_NoKelvrasInFolder;
    if (this.m_ksvRepositoryType === 'ProjectShare') return texts.LABEL_NoKelvrasForProject;
    if (this.m_ksvRepositoryType === 'PersonalShare') return texts.LABEL_NoKelvrasForPersonalShare;
    return this.m_ksvRepositoryType ? texts.LABEL_NoKelvrasInFolder : texts.LABEL_NoKelvrasOnDevice;
  }
}
