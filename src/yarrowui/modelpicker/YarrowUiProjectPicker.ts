import type { Message } from '../../pyxclientfx/core/bridge/Message';
import { sendRequest, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { BusyCover } from '../../pyxclientfx/core/lifetime/BusyCover';
import { LatestRequest } from '../../pyxclientfx/core/lifetime/LatestRequest';
import type { Release } from '../../pyxclientfx/core/lifetime/Lifetime';
import { LOGE, LOGI } from '../../pyxclientfx/core/log';
import { FileViewCaching } from '../../pyxclientfx/images/FileViewCaching';
import { presentLoadingView } from '../busy/presentLoadingView';
import { YarrowUiGridListView } from '../collections/YarrowUiGridListView';
import { LayoutScheme } from '../core/LayoutScheme';
import { uiContext } from '../core/uiContext';
import { Alert } from '../helpers/dialogs';
import { GetIconForFile } from '../helpers/files';
import { ThumbnailTile } from '../tiles/ThumbnailTile';
import { DeletedSamples } from './DeletedSamples';
import { alertOpenFailure } from './failureAlerts';
import { ModelOpener } from './ModelOpener';
import type { ModelInfo, OpenProjectError, ThumbnailInfo } from './messages';
import { compareExpiry, type ProjectPickerSortBy, toSortBy, toSortField } from './modelSorting';
import { formatShortDate, type ModelTile, showImage, showPlaceholder, showTexts } from './modelTiles';
import { projectPickerL10nNames, texts } from './strings';

const THUMBNAIL_CACHE = 'YarrowUiProjectPicker';
const LOADING_BACKING_COLOR = 0x00000080;
/** A burst of thumbnail events within this time costs one reload. */
const THUMBNAIL_RELOAD_DELAY = 250;
const EXTRACTION_END_EVENTS = ['KelvraCache.Message.FileExtracted', 'KelvraCache.Message.ExtractFailed'] as const;

type ChangeSetsError = Parameters<ThumbnailTile['SetChangeSetsError']>[0];

interface ChangeSetsErrorEntry {
  isError: boolean;
  error?: ChangeSetsError;
  isSignOnError: boolean;
  OnSignOn?: () => void;
}

/**
 * Lists the models in the host's model cache, and extracts, converts, opens and deletes them. `Refresh` starts it. While
 * the user is not signed in (demo mode) it shows only the samples.
 */
export class YarrowUiProjectPicker extends YarrowUiGridListView<ModelInfo, ModelTile> {
  public static readonly projectPickerL10nNames = projectPickerL10nNames;
  static override readonly l10n = texts;
  /** The installer turns this on for every host but Android. */
  static CacheThumbnails = false;
  static CacheSize = 30;
  /** When false, a new thumbnail reloads the list instead of updating its tile. */
  private static UseGetItemView = true;
  static s_deletedSamples = new DeletedSamples();

  private m_deleteEnabled = false;
  private m_sampleDeleteEnabled = false;
  private m_srcDir?: string;
  private m_includeSamples = true;
  private m_changeSetsEnabled = false;
  /** Unset until the first `Refresh` has read the sign-in state, or `ForceDemoMode`. */
  m_demoMode?: boolean;
  private m_sortBy?: ProjectPickerSortBy;
  private m_isReadWrite?: boolean;
  private m_removeCustomFilter = false;
  private readonly m_deletedSamples = YarrowUiProjectPicker.s_deletedSamples;
  // The maps are keyed by `srcPath`.
  private readonly m_modelToView = new Map<string, ModelTile>();
  private readonly m_changeSetCounters = new Map<string, number | string>();
  private readonly m_changeSetsWithErrors = new Map<string, ChangeSetsErrorEntry>();
  /** Thumbnails that arrived before their model was listed. */
  private readonly m_thumbnailPaths = new Map<string, string>();
  /** The abbreviated models of the current list whose details have been requested. */
  private m_requestedPaths = new Set<string>();
  private m_fetchCount = 0;
  private readonly m_opener: ModelOpener = new ModelOpener(this);
  private readonly m_delayedThumbnailUpdate = new LatestRequest(this.Lifetime);
  private readonly m_loadingCover = new BusyCover(this.Lifetime, () =>
    presentLoadingView({}, { backingColor: LOADING_BACKING_COLOR }),
  );
  private readonly m_loads: Release[] = [];

  constructor(...args: ConstructorParameters<typeof YarrowUiGridListView>) {
    super(...args);
    const { MinFileColumnWidth, SmallMargin } = LayoutScheme.current;
    this.SetMinColumnWidth(MinFileColumnWidth);
    this.SetMinimumHorizontalSpacing(SmallMargin);
    this.SetVerticalSpacing(SmallMargin);
    this.Lifetime.Guard(this.m_deletedSamples.Read()).Then((hasNames) => {
      if (!hasNames || !this.m_items?.raw.length) return;
      this._ShowModels(this.m_items.raw);
      this.OnFetchItemsDone();
    });
    for (const type of EXTRACTION_END_EVENTS) this.AddBoundEventListener(type, this._OnProjectExtracted);
    this.AddBoundEventListener('KelvraCache.Message.ExtractProgress', this._OnExtractProgress);
  }

  /** Empties the thumbnail cache that all pickers share, creating it if needed. */
  static ClearThumbnailCache(): void {
    if (!YarrowUiProjectPicker.CacheThumbnails) return;
    FileViewCaching.DeleteImageObjectCache(THUMBNAIL_CACHE);
    FileViewCaching.CreateImageObjectCache(THUMBNAIL_CACHE, YarrowUiProjectPicker.CacheSize);
  }

  // Hooks

  /** The press action of every tile. A replacement goes on with `CompleteProjectSelection`. */
  OnProjectSelected(model: ModelInfo): void {
    this._OnProjectSelected(model);
  }
  OnProjectOpened(_model: ModelInfo): void {}
  OnProjectOpenError(_model: ModelInfo, error: OpenProjectError): void {
    alertOpenFailure(error);
  }
  OnFetchItemsDone(): void {}
  OnChangeSetsTrigger(_model: ModelInfo): void {}
  protected OnChangeSetsCancelTrigger(): void {}
  GetIconForItem(model: ModelInfo): string {
    return GetIconForFile(model.name ?? '');
  }

  // Settings

  /** Called before the first `Refresh`, it also keeps the picker from following directory and thumbnail events. */
  ForceDemoMode(isDemoMode = true): void {
    this.m_demoMode = isDemoMode;
  }
  /** Shows all models in demo mode too. */
  public RemoveCustomFilter(): void {
    this.m_removeCustomFilter = true;
  }
  /** Tiles follow when they are next configured. */
  SetDeleteEnabled(isEnabled: boolean): void {
    this.m_deleteEnabled = isEnabled;
  }
  public GetDeleteEnabled(): boolean {
    return this.m_deleteEnabled;
  }
  /** Tiles follow when they are next configured. */
  SetSampleDeleteEnabled(isEnabled: boolean): void {
    this.m_sampleDeleteEnabled = isEnabled;
  }
  public GetSampleDeleteEnabled(): boolean {
    return this.m_sampleDeleteEnabled;
  }
  /** Set it before the first tile is created. */
  SetChangeSetsEnabled(isEnabled: boolean): void {
    this.m_changeSetsEnabled = isEnabled;
  }
  public GetChangeSetsEnabled(): boolean {
    return this.m_changeSetsEnabled;
  }
  SetSrcDir(directory: string): void {
    this.m_srcDir = directory;
  }
  SetIncludeSamples(includeSamples: boolean): void {
    this.m_includeSamples = includeSamples;
  }
  SetOpeningInReadWrite(isReadWrite: boolean): void {
    this.m_isReadWrite = isReadWrite;
  }

  // Sorting and filtering

  SetSortBy(sortBy: ProjectPickerSortBy): void {
    this.m_sortBy = sortBy;
    super.SetSortByField(toSortField(sortBy));
  }
  override SetSortByField(field: string): void {
    this.m_sortBy = toSortBy(field);
    super.SetSortByField(field);
  }
  GetSortBy(): ProjectPickerSortBy | undefined {
    return this.m_sortBy;
  }
  override FieldHasCustomSorting(field: string): boolean {
    return field === 'expirationDate';
  }
  override CustomSortItemsBy(models: ModelInfo[], _field: string): void {
    models.sort(compareExpiry);
  }
  override HaveCustomFilter(): boolean {
    return !this.m_removeCustomFilter && !!this.m_demoMode;
  }
  override CustomFilter(model: ModelInfo): boolean {
    return !this.m_removeCustomFilter && (!this.m_demoMode || !!model.sample);
  }

  // The list

  override Refresh(): void {
    if (this.m_demoMode !== undefined) {
      super.Refresh();
      return;
    }
    const signedIn = PyxClientFx.AbstractUiState.GetValue<unknown>('VantrelWeftline_SignedIn', '').Catch(() => false);
    this.Lifetime.Guard(signedIn).Then((isSignedIn) => {
      this.m_demoMode ??= !isSignedIn;
      this.AddBoundEventListener('KelvraCache.Message.DocsDirChanged', this._OnDocsDirChanged);
      this.AddBoundEventListener(
        'KelvraCache.Message.ProjectThumbnailExportSucceded',
        this._OnProjectThumbnailExportSucceded,
      );
      this.Refresh();
    });
  }

  /** Calls are counted: the loading view stays until each has had its `DismissLoadingView`. */
  PresentLoadingView(): void {
    this.m_loads.push(this.m_loadingCover.Begin());
  }
  DismissLoadingView(): void {
    this.m_loads.pop()?.();
  }

  override FetchItems(): void {
    this.PresentLoadingView();
    this.SetItems(null);
    this.m_requestedPaths = new Set();
    const fetch = ++this.m_fetchCount;
    const isOutdated = () => fetch !== this.m_fetchCount;
    const { m_includeSamples: includeSamples, m_srcDir: srcDir, m_demoMode: isInDemoMode } = this;
    this.Lifetime.Send('KelvraCache.Query.GetProjects', {
      abbreviated: false,
      includeSamples,
      srcDir,
      isInDemoMode,
    }).Then(
      (reply) => {
        if (isOutdated()) this.DismissLoadingView();
        else this.HandleFetchedItems(reply?.models ?? []);
      },
      () => {
        LOGE('GetProjects ERROR');
        this.DismissLoadingView();
        if (isOutdated()) return;
        this._ShowModels([]);
        Alert(texts.ALERT_ModelsNotListed, null, texts.LABEL_Error);
      },
    );
  }

  /** Shows a fetched list and ends one `PresentLoadingView`. Deleted samples are removed from the given array. */
  HandleFetchedItems(models: ModelInfo[]): void {
    this.m_requestedPaths = new Set();
    if (this.__destroyed) return;
    try {
      this._ShowModels(models);
    } finally {
      this.DismissLoadingView();
    }
    this.OnFetchItemsDone();
  }

  private _OnDocsDirChanged(): void {
    this.ShowItems();
  }

  _OnDeletePressed(model: ModelInfo): void {
    LOGI('_OnDeletePressed');
    if (model.sample) {
      this.m_deletedSamples.Add(model.name);
      this.ShowItems();
      return;
    }
    // Not bound to the picker's lifetime: the host must be notified of a deletion even if the page has closed meanwhile.
    const deletion = sendRequest('KelvraCache.Query.DeleteProject', { srcPath: model.srcPath });
    this.Deletions.Add(({ srcPath }) => srcPath === model.srcPath, deletion);
    deletion.Then(
      () => {
        LOGI('DeleteProject SUCCESS');
        this.ShowItems();
        sendWithoutReply('Yarrow.Message.DeleteProjectSucceeded', model);
      },
      () => {
        LOGI('DeleteProject ERROR');
        Alert(texts.ALERT_ModelNotDeleted, null, texts.LABEL_Error);
      },
    );
  }

  // Tiles

  override CreateItemView(): ModelTile {
    const tile = new ThumbnailTile(false, this.GetMode(), this.m_changeSetsEnabled);
    if (YarrowUiProjectPicker.CacheThumbnails) tile.SetImageCacheId(THUMBNAIL_CACHE);
    return tile;
  }

  override ConfigureItemView(tile: ModelTile, position: number): void {
    const model = this.GetItem(position);
    if (!model) return;
    this.m_modelToView.set(model.srcPath, tile);
    tile.modelInfo = model;
    const thumbnailPath = this.m_thumbnailPaths.get(model.srcPath);
    if (thumbnailPath) model.thumbnailPath ||= thumbnailPath;
    if (this.m_isReadWrite !== undefined) model.readWrite = this.m_isReadWrite;

    const isDeletable = this.m_deleteEnabled && (this.m_sampleDeleteEnabled || !model.sample);
    tile.SetDeleteEnabled(isDeletable);
    tile.OnDeletePressed = isDeletable ? () => this._OnDeletePressed(model) : ThumbnailTile.prototype.OnDeletePressed;
    tile.SetImageCacheIndex(position);
    tile.OnPressed(() => this.OnProjectSelected(model));
    showTexts(this, tile, model);
    showImage(this, tile, model);
    if (this.m_changeSetsEnabled) this._ShowChangeSets(tile, model);
    if (model.abbreviated) this._RequestDetails(model.srcPath);
  }

  SetKelvraPlaceholderIcon(tile: ModelTile): void {
    showPlaceholder(this, tile, 'kelvra');
  }
  SetPyxPlaceholderIcon(tile: ModelTile): void {
    showPlaceholder(this, tile, 'plotwright');
  }
  public SetDWGDXFPlaceholderIcon(tile: ModelTile): void {
    showPlaceholder(this, tile, 'generic');
  }
  SetGeneralPlaceholderIcon(tile: ModelTile): void {
    showPlaceholder(this, tile, 'generic');
  }
  _LocalizedDateString(date: Date): string {
    return formatShortDate(date);
  }

  /** Completes the listed record in place, so that it stays complete in every sort order. */
  private _OnGetModelInfo({ modelInfo }: { modelInfo: ModelInfo }): void {
    const model = this.m_items?.raw.find(({ srcPath }) => srcPath === modelInfo?.srcPath);
    if (!model) return;
    Object.assign(model, { abbreviated: false }, modelInfo);
    this._ReconfigureTile(model);
  }

  private _OnProjectThumbnailExportSucceded(
    event: Message<'KelvraCache.Message.ProjectThumbnailExportSucceded'>,
  ): void {
    if (YarrowUiProjectPicker.UseGetItemView) this._ShowThumbnail(event.GetData().projectThumbnailInfo);
    else this.m_delayedThumbnailUpdate.Begin().Delay(THUMBNAIL_RELOAD_DELAY, () => this.ShowItems());
  }

  /** Returns the tile that shows a model now, or null. */
  _GetViewByModelId(srcPath: string): ModelTile | null {
    const tile = this.m_modelToView.get(srcPath);
    return tile?.GetParent() && tile.modelInfo?.srcPath === srcPath ? tile : null;
  }

  // Change sets

  /** `id` is the model's `srcPath`. Does nothing unless the model's tile is in sight. */
  public StartChangeSetsSpinner(id: string): void {
    this._GetViewByModelId(id)?.StartChangeSetsSpinner();
  }
  /** `id` is the model's `srcPath`. The count is kept for a tile that comes into sight later. */
  SetChangeSetsCount(id: string, count: number | string): void {
    if (this.m_changeSetsWithErrors.has(id))
      this.m_changeSetsWithErrors.set(id, { isError: false, isSignOnError: false });
    this.m_changeSetCounters.set(id, count);
    this._GetViewByModelId(id)?.SetChangeSetsCount(count);
    if (uiContext().IsAndroidPlatform()) this.Refresh();
  }
  /** `id` is the model's `srcPath`. */
  public GetChangeSetsCount(id: string): number | string | undefined {
    return this.m_changeSetCounters.get(id);
  }
  /** `id` is the model's `srcPath`. The error is kept for a tile that comes into sight later. */
  SetChangeSetsError(id: string, error: ChangeSetsError, isSignOnError?: boolean): ModelTile | null {
    this.m_changeSetsWithErrors.set(id, { isError: true, error, isSignOnError: !!isSignOnError });
    const tile = this._GetViewByModelId(id);
    tile?.SetChangeSetsError(error, !!isSignOnError);
    return tile;
  }
  /** `id` is the model's `srcPath`. Call `SetChangeSetsError` first. */
  SetChangeSetsOnSignOn(id: string, callback: () => void): void {
    const entry = this.m_changeSetsWithErrors.get(id);
    if (entry) entry.OnSignOn = callback;
  }
  /** `id` is the model's `srcPath`. Does nothing unless the model's tile is in sight. */
  public StartChangeSetsOperation(id: string): void {
    this._GetViewByModelId(id)?.StartChangeSetsOperation();
  }
  /** `id` is the model's `srcPath`. Does nothing unless the model's tile is in sight. */
  public CancelChangeSetsOperation(id: string): void {
    this._GetViewByModelId(id)?.CancelChangeSetsOperation();
  }
  /** `id` is the model's `srcPath`. Does nothing unless the model's tile is in sight. */
  public UpdateChangeSetsStatus(id: string, progress: number | null, message: string | null): void {
    this._GetViewByModelId(id)?.UpdateChangeSetsStatus(progress, message);
  }
  /** `id` is the model's `srcPath`. Does nothing unless the model's tile is in sight. */
  public HideChangeSetsMessage(id: string): void {
    this._GetViewByModelId(id)?.HideChangeSetsMessage();
  }
  private _OnChangeSetsButtonPressed(model: ModelInfo): void {
    LOGI('_OnChangeSetsButtonPressed');
    this.OnChangeSetsTrigger(model);
  }
  private _OnChangeSetsCancelButtonPressed(): void {
    LOGI('_OnChangeSetsCancelButtonPressed');
    this.OnChangeSetsCancelTrigger();
  }

  // Opening

  /** The model whose extraction was started last. */
  private get m_extractingModel(): ModelInfo | null {
    return this.m_opener.Extraction.m_extractingModel;
  }
  /** Opens the model, converting or extracting it first where needed. */
  CompleteProjectSelection(model: ModelInfo): void {
    this._OnProjectSelected(model);
  }
  _OnProjectSelected(model: ModelInfo): void {
    this.m_opener.Select(model);
  }
  /** Opens a model that has a `cachePath`. After an extraction the loading view shows without its delay. */
  OpenProject(model: ModelInfo, isAfterExtraction = false): void {
    this.m_opener.Open(model, isAfterExtraction);
  }
  /** From now on the picker no longer opens the models whose extraction ends. */
  UnbindOnProjectExtracted(): void {
    for (const type of EXTRACTION_END_EVENTS) this.RemoveBoundEventListener(type);
    this.m_opener.Extraction.StopShowingProgress();
  }
  private _OnProjectExtracted(event: Message<(typeof EXTRACTION_END_EVENTS)[number]>): void {
    this.m_opener.OnExtractionEnded(event.GetData().cacheFileInfo);
  }
  private _OnExtractProgress(event: Message<'KelvraCache.Message.ExtractProgress'>): void {
    const { srcPath, progress } = event.GetData();
    this.m_opener.Extraction.ShowProgress(srcPath, progress);
  }

  private _ShowModels(models: ModelInfo[]): void {
    for (let index = models.length - 1; this.m_sampleDeleteEnabled && index >= 0; index--) {
      if (models[index].sample && this.m_deletedSamples.Has(models[index].name)) models.splice(index, 1);
    }
    this.SetItems(models);
    this.UpdateFilteredItems();
  }

  private _ShowChangeSets(tile: ModelTile, model: ModelInfo): void {
    tile.SetChangeSetsCount(this.m_changeSetCounters.get(model.srcPath) ?? '0');
    const entry = this.m_changeSetsWithErrors.get(model.srcPath);
    if (entry?.isError) tile.SetChangeSetsError(entry.error, entry.isSignOnError, entry.OnSignOn);
    tile.OnChangeSetsButtonPressed = () => this._OnChangeSetsButtonPressed(model);
    tile.OnChangeSetsCancelButtonPressed = () => this._OnChangeSetsCancelButtonPressed();
  }

  private _RequestDetails(srcPath: string): void {
    const requested = this.m_requestedPaths;
    if (requested.has(srcPath)) return;
    requested.add(srcPath);
    this.Lifetime.Send('KelvraCache.Query.GetModelInfo', { srcPath }).Then(
      (reply) => requested === this.m_requestedPaths && this._OnGetModelInfo(reply),
      () => LOGI('GetModelInfo ERROR'),
    );
  }

  private _ShowThumbnail(info: ThumbnailInfo): void {
    const model = this.GetItemsBy()?.find(({ srcPath }) => srcPath === info.srcPath);
    if (!model) {
      this.m_thumbnailPaths.set(info.srcPath, info.thumbnailPath);
      return;
    }
    model.thumbnailPath = info.thumbnailPath;
    if (!this._ReconfigureTile(model)) LOGI('NO itemView for thumbnailInfo');
  }

  /** Returns false if the model has no tile now. */
  private _ReconfigureTile(model: ModelInfo): boolean {
    const position = this.FindPosition((shown) => shown === model);
    const tile = position < 0 ? null : this.GetItemView(position);
    if (tile) this.ConfigureItemView(tile, position);
    return !!tile;
  }
}
