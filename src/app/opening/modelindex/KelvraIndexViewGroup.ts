/*
 * Shows the index page of one model: an info pane, a row with search and mode switch, and a grid
 * of either saved views or embedded documents. OnLoad settles which model to show, _Build creates
 * the panes, and two separate requests fill the lists in whichever order they come back. What the
 * list shows depends on m_selectedMode: its items, their type, the search text and the text for an
 * empty list. Choosing a view unloads the page and hands over to ViewOpening, while choosing a
 * document only asks the host for a preview.
 */
import { sprintf } from 'sprintf-js';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { FavoritesHandler } from '../../../larkspur/repositories/FavoritesHandler';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../../pyxclientfx/core/bridge/send';
import { BusyCover } from '../../../pyxclientfx/core/lifetime/BusyCover';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import type { Release } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE } from '../../../pyxclientfx/core/log';
import type { ResourcePath } from '../../../pyxclientfx/images/paths/ResourcePath';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { presentLoadingView } from '../../../yarrowui/busy/presentLoadingView';
import { YarrowUiGridListView } from '../../../yarrowui/collections/YarrowUiGridListView';
import { ThumbnailTileMode } from '../../../yarrowui/core/enums';
import { l10n } from '../../../yarrowui/core/l10n';
import { DeviceIsPhone } from '../../../yarrowui/helpers/device';
import type { ModelInfo } from '../../../yarrowui/modelpicker/messages';
import { ThumbnailTile } from '../../../yarrowui/tiles/ThumbnailTile';
import { TessivaneOpenBackstageButton } from '../../kit/aliases';
import { TessivaneToolbar } from '../../kit/bars/TessivaneToolbar';
import { TessivaneUi } from '../../shell/TessivaneUi';
import type { SavedViewInfo } from '../../views/messages';
import { SavedViewsUi } from '../../views/SavedViewsUi';
import { getFavoriteImage, storeFavorite } from '../favorites';
import { attachedFor, ModelPage } from '../ModelPage';
import type { EmbeddedDocument } from '../messages';
import { addPaneBelow, followNarrowness, placeBandOrColumn, smallMargin, TRANSPARENT, WHITE } from '../pageLayout';
import type { IndexParams } from '../pageParams';
import { failureStrings, indexStrings } from '../strings';
import { showDocument, showSavedView } from './indexTiles';
import { ModelInfoPane } from './ModelInfoPane';
import { SetupPane } from './SetupPane';
import { readDirectOpen, ViewOpening } from './ViewOpening';

/**
 * The modes double as the mode picker's indexes and as indexes into m_searchTextForMode, so they
 * must stay 0 and 1 in the order of the picker's titles.
 */
const VIEWS_MODE = 0;
const DOCUMENTS_MODE = 1;
const MIN_COLUMN_WIDTH = { phone: 150, other: 220 };
const ROW_HEIGHT = 60;
/** Blocks the list without dimming it. */
const LIST_BACKING_COLOR = 0xaaaaaa00;
const DOCUMENT_BUSY_DELAY_MS = 1000;

type OpenedModelInfo = ModelInfo & { projectInfo?: ProjectRecord };
type IndexItem = SavedViewInfo | EmbeddedDocument;

/** Shows the saved views and the embedded documents of the open model. Choosing a view leads to the 3D frontstage. */
export class KelvraIndexViewGroup extends ModelPage {
  /**
   * Shared by all instances and kept after a page is unloaded, so that a load without parameters
   * has a model to show. It stays empty until the first OnLoad with parameters or the first
   * remembered model.
   */
  static lastParams: IndexParams = {};
  static readonly l10n = indexStrings.Texts;

  private readonly m_searchTextForMode = ['', ''];
  private readonly m_favoritesHandler = attachedFor(this.Lifetime, FavoritesHandler);
  m_project?: ProjectRecord;
  /** The caller's own record: the page writes `favorite` and `projectInfo` into it. */
  m_modelInfo: OpenedModelInfo;
  private m_toolbar: TessivaneToolbar;
  private m_infoPane: ModelInfoPane;
  m_setupPane: SetupPane;
  m_gridList: YarrowUiGridListView<IndexItem, ThumbnailTile>;
  /** 0 lists the views, 1 the documents. */
  private m_selectedMode = VIEWS_MODE;
  /**
   * Set by OnLoad. It picks the toolbar's left button, keeps the page from opening a view
   * directly, and is passed on to ViewOpening.
   */
  private m_fromBackstage = false;
  m_savedViews?: SavedViewInfo[];
  private m_documents?: EmbeddedDocument[];
  /** The modes whose list the host refused. */
  private readonly m_refusedModes = new Set<number>();
  /**
   * m_gridList is read inside the callback, since the list does not exist yet when this field is
   * initialised.
   */
  private readonly m_listCover = new BusyCover(this.Lifetime, () =>
    presentLoadingView({}, { container: this.m_gridList, backingColor: LIST_BACKING_COLOR }),
  );
  /**
   * Holds one release for each cover begun and not yet ended. They are interchangeable:
   * decrementLoader ends the newest one, whichever request has finished, as the code relies only
   * on their number.
   */
  private readonly m_loads: Release[] = [];
  private readonly m_documentCover = new BusyCover(this.Lifetime, () =>
    presentLoadingView({}, {}, DOCUMENT_BUSY_DELAY_MS),
  );
  private readonly m_preview = new LatestRequest(this.Lifetime);

  /** A host can open a model without this page, which then shows that model when it is loaded without parameters. */
  static RememberModel(modelInfo?: OpenedModelInfo): void {
    const { lastParams } = KelvraIndexViewGroup;
    // A model with the same source path is not stored again, which keeps the parameters already
    // there, among them lastPageName for the back button.
    if (!modelInfo || modelInfo.srcPath === lastParams.modelInfo?.srcPath) return;
    KelvraIndexViewGroup.lastParams = { modelInfo, projectInfo: modelInfo.projectInfo };
  }

  override GetName(): string {
    return 'KelvraIndex';
  }

  /** Without parameters (from the backstage) the page shows the model that it showed last. */
  override OnLoad(params?: IndexParams | null): void {
    this.m_fromBackstage = !params;
    if (params) KelvraIndexViewGroup.lastParams = params;
    this.Lifetime.Guard(indexStrings.Load()).Then(() => this._Build(KelvraIndexViewGroup.lastParams));
  }

  // Building

  private CreateInfoPane(container: ContainerView): ModelInfoPane {
    const pane = new ModelInfoPane(this);
    container.AddView(pane);
    return pane;
  }

  GetFavoriteButtonImage(): ResourcePath {
    return getFavoriteImage(!!this.m_modelInfo.favorite);
  }

  /**
   * Only the right edge is fixed here. _Arrange places the left top corner, so the row stretches
   * over the room that the info pane leaves.
   */
  private CreateSetupPane(container: ContainerView): SetupPane {
    const pane = new SetupPane(this);
    pane.AlignRightToRight(container);
    container.AddView(pane);
    pane.m_searchBox.SetFocus();
    return pane;
  }

  private CreatePickerPane(container: ContainerView): ContainerView {
    const margin = smallMargin();
    const list = new YarrowUiGridListView<IndexItem, ThumbnailTile>('KelvraIndex.Picker', ThumbnailTileMode.Tile, [
      margin,
      0,
      margin,
      0,
    ]);
    list.m_gridView?.SetBottomPadding(margin);
    list.SetGridBackgroundColor(TRANSPARENT);
    list.SetListBackgroundColor(WHITE);
    list.SetMinimumHorizontalSpacing(margin);
    list.SetVerticalSpacing(margin);
    list.SetPlatformTargetId('backstage_0_GridListView');
    list.SetRememberLastSettings(false);
    list.SetMinColumnWidth(DeviceIsPhone() ? MIN_COLUMN_WIDTH.phone : MIN_COLUMN_WIDTH.other);
    list.SetListRowHeight(ROW_HEIGHT);
    list.SetThumbnailAspect(1);
    list.FetchItems = () => this.FetchItems();
    list.CreateItemView = () => this.CreateItemView();
    list.ConfigureItemView = (tile, position) => this.ConfigureItemView(tile, position);
    list.SelectItem = (tile, position) => this.SelectItem(tile, position);
    this.m_gridList = list;
    this.m_setupPane.m_gridListModeButton.SetPicker(list);
    const pane = addPaneBelow(container, this.m_setupPane);
    list.FitInView(pane);
    return pane;
  }

  // The list

  ProcessViews(views: SavedViewInfo[]): void {
    const { LABEL_1View, FORMAT_NViews } = indexStrings.Texts;
    this.UpdateEmptyText();
    this.m_savedViews = views;
    this.m_infoPane.m_viewsField.SetText(formatCount(views.length, LABEL_1View, FORMAT_NViews));
    if (this._ShowsViews()) this.UpdateItems();
  }

  ProcessEmbeddedFiles({ fileList }: { fileList: EmbeddedDocument[] }): void {
    const { LABEL_1Document, FORMAT_NDocuments } = indexStrings.Texts;
    this.m_documents = fileList;
    this.m_infoPane.m_documentsField.SetText(formatCount(fileList.length, LABEL_1Document, FORMAT_NDocuments));
    if (!this._ShowsViews()) this.UpdateItems();
  }

  /** Covers the list until each call has had its `decrementLoader`. */
  private incrementLoader(): void {
    this.m_loads.push(this.m_listCover.Begin());
  }

  private decrementLoader(): void {
    this.m_loads.pop()?.();
  }

  private UpdateItems(): void {
    this.m_gridList.ShowItems();
  }

  /**
   * Serves as the list's FetchItems hook. Before the answer has come, or after a refusal, the
   * array is missing and the list gets an empty one.
   */
  FetchItems(): void {
    this.m_gridList.SetItems((this._ShowsViews() ? this.m_savedViews : this.m_documents) ?? []);
    this.m_gridList.UpdateFilteredItems();
  }

  /**
   * The refusal of a mode takes precedence over its usual empty text, so a failed request does not
   * look like a model without views or documents. This must run again whenever the selected mode
   * or the refusals change.
   */
  private UpdateEmptyText(): void {
    const texts = indexStrings.Texts;
    this.m_gridList.SetEmptySearchTitle(l10n.LABEL_NoSearchResults);
    if (this.m_refusedModes.has(this.m_selectedMode)) {
      this.m_gridList.SetEmptyTitle(failureStrings.Texts.LABEL_ListUnavailable);
      this.m_gridList.SetEmptyDescription(failureStrings.Texts.LABEL_ListUnavailableDesc);
      return;
    }
    this.m_gridList.SetEmptyTitle(this._ShowsViews() ? texts.LABEL_No3DViewsTitle : texts.LABEL_NoDocsTitle);
    this.m_gridList.SetEmptyDescription(this._ShowsViews() ? texts.LABEL_No3DViewsDesc : texts.LABEL_NoDocsDesc);
  }

  CreateItemView(): ThumbnailTile {
    const tile = new ThumbnailTile(true, this.m_gridList.GetMode());
    tile.Configure({ id: 'OpenGridListItem', background: TRANSPARENT });
    return tile;
  }

  ConfigureItemView(tile: ThumbnailTile, position: number): void {
    const item = this.m_gridList.GetItem(position);
    if (!item) return;
    if (this._IsView(item)) showSavedView(tile, item);
    else showDocument(tile, item);
    tile.OnPressed(() => this.SelectItem(tile, position));
  }

  /**
   * Each mode keeps its own search text: with "door" typed among the views, a switch to the
   * documents shows their text, and a switch back brings "door" again. The mode must change first,
   * since the calls below and OnSearch all read it.
   */
  OnModeSelected(index: number): void {
    if (index === this.m_selectedMode) return;
    this.m_selectedMode = index;
    this.UpdateEmptyText();
    // If the box reports this change, OnSearch finds the text equal to the stored one and returns.
    this.m_setupPane.m_searchBox.SetSearchValue(this.m_searchTextForMode[index]);
    this.m_gridList.SetSearchText(this.m_searchTextForMode[index], true);
    // Views are searched by `name` and documents by `Name`; the case of the first letter matters.
    this.m_gridList.SetFilterByFields([this._ShowsViews() ? 'name' : 'Name']);
    this.UpdateItems();
  }

  OnSearch(text: string): void {
    if (text === this.m_searchTextForMode[this.m_selectedMode]) return;
    this.m_searchTextForMode[this.m_selectedMode] = text;
    this.m_gridList.ScrollToVerticalOffset(0);
    this.m_gridList.SetSearchText(text);
  }

  // What the user does

  OnFavorite(): void {
    const isFavorite = !this.m_modelInfo.favorite;
    this._ShowFavorite(isFavorite);
    // A refusal restores the old mark only if the user has not changed it since. Pressed on and
    // then off, the model has `favorite` false; a refusal of the first request compares that with
    // true and leaves it alone.
    const takeBack = this.Lifetime.Bind(() => {
      if (this.m_modelInfo.favorite === isFavorite) this._ShowFavorite(!isFavorite);
    });
    storeFavorite(this.m_project, this.m_modelInfo, isFavorite, takeBack, this.m_favoritesHandler);
  }

  private _ShowFavorite(isFavorite: boolean): void {
    this.m_modelInfo.favorite = isFavorite;
    this.m_infoPane.UpdateFavorite();
  }

  SelectItem(_tile: ThumbnailTile, position: number): void {
    const item = this.m_gridList.GetItem(position);
    if (!item) return;
    if (this._IsView(item)) this.OpenSelectedItemView(item);
    else this._PreviewDocument(item);
  }

  /** Ends the page and opens the model on a view. */
  OpenSelectedItemView(savedView?: SavedViewInfo): void {
    const { m_modelInfo: modelInfo, m_project: projectInfo } = this;
    const opening = new ViewOpening(modelInfo, this.m_fromBackstage);
    sendWithoutReply('Tessivane.Message.AddRecent', { projectInfo, modelInfo });
    modelInfo.projectInfo = projectInfo;
    TessivaneUi.loadingPane?.Cover();
    // The container is fetched before Unload because the callback below needs it when this page is
    // gone. That callback passes only the page's name, so the page falls back on lastParams.
    const container = this.GetContainerView();
    this.Unload();
    opening.Start(savedView, () => container.LoadViewGroupByName(this.GetName()));
  }

  private _Build({ modelInfo, projectInfo, lastPageName }: IndexParams): void {
    const container = this.GetContainerView();
    this.m_toolbar = new TessivaneToolbar(indexStrings.Texts.BSTAB_LABEL_KelvraIndex, null, [], true);
    this.m_toolbar.Attach(container);
    if (this.m_fromBackstage) this.m_toolbar.SetLeftItems([new TessivaneOpenBackstageButton()]);
    else this._AddBackButton(this.m_toolbar, lastPageName);
    // Without a model the page is only its toolbar: no panes are made and nothing is requested.
    if (!modelInfo) return;
    modelInfo.favorite ??= false;
    // The order from here on matters. ModelInfoPane reads m_modelInfo in its constructor,
    // CreatePickerPane needs m_setupPane, _Arrange needs both panes, and the answers to the two
    // requests write to the info pane and the list.
    this.m_project = projectInfo;
    this.m_modelInfo = modelInfo;
    this.m_infoPane = this.CreateInfoPane(container);
    this.m_setupPane = this.CreateSetupPane(container);
    this.CreatePickerPane(container);
    followNarrowness(this.m_toolbar, container, (...shape) => this._Arrange(...shape));
    this._RequestViews();
    this._RequestDocuments();
  }

  /** The info pane is a band above the list, except where that would leave little of it, as on a phone on its side. */
  private _Arrange(isNarrow: boolean, isLow: boolean): void {
    const info = this.m_infoPane;
    // A narrow page has the band in any case. A wide one has it only if it is neither low nor on a
    // phone: a phone on its side gives false || !true, so a column, and a large tablet window
    // gives false || !false, so a band.
    const isBand = isNarrow || !(isLow || DeviceIsPhone());
    info.Arrange(isBand, isNarrow);
    placeBandOrColumn(info, this.m_toolbar, this.GetContainerView(), isBand);
    this.m_setupPane.LeftTopCorner().Align(isBand ? info.LeftBottomCorner() : info.RightTopCorner());
    this.m_setupPane.Arrange(isNarrow);
  }

  private _RequestViews(): void {
    const onViews = (views: SavedViewInfo[]) => {
      // From the backstage readDirectOpen is not asked, so the user gets the list even where a
      // view would otherwise open directly.
      if (this.m_fromBackstage) return this.ProcessViews(views);
      this.incrementLoader();
      this.Lifetime.Guard(readDirectOpen()).Then((isDirect) => {
        this.decrementLoader();
        // An empty list passes undefined here, which OpenSelectedItemView accepts.
        if (isDirect) this.OpenSelectedItemView(views[0]);
        else this.ProcessViews(views);
      });
    };
    SavedViewsUi.GetSavedViews(
      this.m_modelInfo.projectInfoDir,
      this.Lifetime.Bind(onViews),
      this.Lifetime.Bind((error: unknown) => {
        LOGE(`onViewListError: ${JSON.stringify(error)}`);
        this._ShowRefusal(VIEWS_MODE);
      }),
    );
  }

  /**
   * Each path releases the cover once: a reply without a `fileList` is treated as a failure, and
   * onFailure does its own release.
   */
  private _RequestDocuments(): void {
    const onFailure = (failure: unknown) => {
      this.decrementLoader();
      LOGE(`requestEmbeddedFileList ERROR: ${JSON.stringify(failure)}`);
      this._ShowRefusal(DOCUMENTS_MODE);
    };
    this.incrementLoader();
    this.Lifetime.Send('Tessivane.Method.GetEmbeddedFileList', this.m_modelInfo).Then((reply) => {
      if (!reply?.fileList) return onFailure(reply);
      this.decrementLoader();
      this.ProcessEmbeddedFiles(reply);
    }, onFailure);
  }

  /**
   * A refusal is recorded for its own mode. If the documents fail while the views are showing, the
   * views stay as they are, and the refusal text is set when the user switches over.
   */
  private _ShowRefusal(mode: number): void {
    this.m_refusedModes.add(mode);
    this.UpdateEmptyText();
    if (mode === this.m_selectedMode) this.UpdateItems();
  }

  /**
   * The host first gives a path for the document, which then goes out in a PreviewFile message. A
   * failed read is only logged.
   */
  private _PreviewDocument(document: EmbeddedDocument): void {
    const reading = this.m_documentCover.While(sendRequest('Tessivane.Query.GetEmbeddedFile', document));
    this.m_preview.Track(reading).Then(
      ({ path }) => sendToUiThread('Tessivane.Message.PreviewFile', { path }),
      (error) => LOGE(`GetEmbeddedFile ERROR: ${JSON.stringify(error)}`),
    );
  }

  private _ShowsViews(): boolean {
    return this.m_selectedMode === VIEWS_MODE;
  }

  /** The list holds one kind of item at a time. */
  private _IsView(_item: IndexItem): _item is SavedViewInfo {
    // The item itself is not looked at, so the answer holds only while the list's items belong to
    // m_selectedMode. A change of mode must therefore be followed by UpdateItems.
    return this._ShowsViews();
  }
}

/**
 * Zero takes the format as well: a count of 0 is put into it as a number, and only exactly 1 uses
 * textForOne.
 */
function formatCount(count: number, textForOne: string, format: string): string {
  return count === 1 ? textForOne : sprintf(format, count);
}
