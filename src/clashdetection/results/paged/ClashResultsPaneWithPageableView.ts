import { Analytics } from '../../../larkspur/Analytics';
import { Messenger } from '../../../larkspur/Messenger';
import { ProjectHandler } from '../../../larkspur/projects/ProjectHandler';
import { TESSIVANE_UI_SAMPLE_PROJECT_ID } from '../../../larkspur/vocabulary/projects';
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGW } from '../../../pyxclientfx/core/log';
import { Promise } from '../../../pyxclientfx/core/Promise';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { l10n } from '../../core/l10n';
import { Utilities } from '../../core/Utilities';
import { SyncManager } from '../../issues/SyncManager';
import { JobManager } from '../../jobs/JobManager';
import type { ElementPair } from '../messages';
import { type ErrorMessage, type ProgressMessage, ResultsPaneBase } from '../pane/ResultsPaneBase';
import type { ToolbarLook } from '../pane/ResultsToolbar';
import { extractColumnValues, type ResultRecord } from '../rows/ResultRecord';
import { queryStatusCounts, RESULTS_STATEMENT } from '../rows/resultQueries';
import type { StatementRow } from './PageCache';
import { QxSqlPageableContainer } from './QxSqlPageableContainer';
import { createResultsFormat } from './resultsFormat';

const CACHE = { pageSize: 5, cacheSizeInPages: 2 };
const FIRST_SORT_FIELD = 'Job.Name';
const TOOLS = 'TessivaneTools';

/** The results pane that loads its rows page by page. It has a sync button, and isolates with the host's tools. */
export class ClashResultsPaneWithPageableView extends ResultsPaneBase {
  listView: QxSqlPageableContainer;
  private syncButton?: Button;
  /** Makes the next `Show` reload the list. */
  private requiresReload = true;
  /** While true, no hilite is sent. */
  private suspendUpdateView = false;
  private selectedJobName = '';
  /** These two apply to the search text that `SetSelectedReport` enters. */
  private exactMatch = false;
  private suppressReloadOnSearchValueChange = false;
  protected override readonly m_name = 'ClashResultsPaneWithPageableView';
  private readonly m_selectedRow = new LatestRequest(this.Lifetime);
  private readonly m_counting = new LatestRequest(this.Lifetime);

  /** Reloads the list if that is due, and otherwise hilites the selected result again. */
  override Show(): Promise<void> {
    super.Show();
    if (!this.listView) return Promise.Resolve();
    if (!this.requiresReload) return this._Run(() => this._RefreshView(true));
    this.requiresReload = false;
    return this.Reload(true);
  }

  public SetRequiresReload(): void {
    this.requiresReload = true;
  }

  /** Keeps the selection. With `updateView`, its pair is hilited and zoomed to again. The promise never rejects. */
  Reload(updateView = false): Promise<void> {
    // The issue form calls this after saving, when its pane may be gone.
    if (this.Lifetime.IsEnded) return Promise.Resolve();
    if (!updateView) this.suspendUpdateView = true;
    return this._Run(() => this._WatchReload(this.listView.Select()).Then(() => this.OnListUpdated())).Then(() => {
      this.suspendUpdateView = false;
    });
  }

  private OnListUpdated(): void {
    this._ReportStatusCounts();
    this.toolbar.OfferEdit(this._GetSelectedPosition() >= 0);
    if (this._GetRowCount() === 0) this._ClearView();
  }

  override OnModelOpened(): void {
    super.OnModelOpened();
    new ProjectHandler(Messenger.global).GetActiveProject(
      this.Lifetime.Bind((project) => this.toolbar.OfferSync(project?.$RemoteId !== TESSIVANE_UI_SAMPLE_PROJECT_ID)),
      // Without this callback, the messenger would show its own error dialog.
      () => LOGW('The active project is unknown'),
    );
  }

  override OnViewOpened(): void {
    this.listView._Clear();
    super.OnViewOpened();
    this.SetSelectedReport();
    this.OnItemSelected([]);
  }

  // Searching

  /** Searches for exactly this job's name. With `suppressReload`, the name is only shown and the search is dropped. */
  SetSelectedReport(selectedJobName?: string | null, suppressReload = false): void {
    this.selectedJobName = selectedJobName ?? '';
    this.exactMatch = Boolean(selectedJobName);
    this.suppressReloadOnSearchValueChange = suppressReload;
    this.searchBox.SetSearchValue(this.selectedJobName, !selectedJobName);
    // Neither flag may carry over to what the user types next.
    this.exactMatch = false;
    this.suppressReloadOnSearchValueChange = false;
    this.SetRequiresReload();
  }

  override OnSearchValueChange(value: string): void {
    if (value === this.filterString) return;
    if (this.suppressReloadOnSearchValueChange) {
      this.filterString = '';
      this.listView.ClearFilter();
      this.SetRequiresReload();
    } else {
      this.filterString = this.exactMatch ? value : value.toLowerCase();
      this._WatchReload(this.listView.SetFilter(this.filterString, this.exactMatch));
    }
  }

  // Selection

  OnItemSelected(selectedIndices: readonly number[]): Promise<void> {
    const selection = this.m_selectedRow.Begin();
    this.toolbar.OfferEdit(selectedIndices.length === 1);
    if (selectedIndices.length === 0) return this._ClearView();
    // A reload restores the selection while it suspends the hilite, and has ended before the pair is known.
    const isSuspended = this.suspendUpdateView;
    return this._Run(() =>
      this.listView.RequestItemAtIndex(selectedIndices[0]).Then((row) => {
        if (selection.IsEnded) return;
        this._StoreSelection(row ?? null);
        if (!row) return this._ClearView();
        return this._ShowResult(extractColumnValues(row), () => {
          this._SetHidingElements(false);
          return isSuspended ? undefined : this.HiliteSelectedResult(row, true);
        });
      }),
    );
  }

  /** Takes the row of the selected result. */
  private HiliteSelectedResult(row: StatementRow, zoom: boolean): Promise<unknown> {
    if (this.suspendUpdateView) return Promise.Resolve();
    const result = extractColumnValues(row);
    if (!this.selectedIds || !this._IsOfOpenModel(result)) return JobManager.ClearHilitedResult();
    return JobManager.HiliteResult(result.type, this.selectedIds, zoom);
  }

  /** The button changes at once, and changes back if the host refuses. */
  override OnIsolateButtonPress(): void {
    const isolates = !this.isHidingElements;
    const pair = this.selectedIds;
    if (isolates && !pair) return;
    this._MarkIsolateButton(isolates);
    const request = isolates && pair ? isolate(pair) : PyxClientFx.StartTool({ ns: TOOLS, id: 'ClearIsolated' });
    this.Lifetime.Guard<unknown>(request).Then(
      () => this._SetHidingElements(isolates),
      () => this._SetHidingElements(!isolates),
    );
  }

  // Synchronization

  private OnSyncClashResults(): void {
    Analytics.trackFeature('CLASH');
    DismissKeyboard();
    SyncManager.GetManager()
      .Sync()
      .Catch(() => LOGW('The synchronization could not be started'));
  }

  override OnSyncStarted(): void {
    this.SetLoading(true);
  }

  override OnSyncEnded(): void {
    this.Reload();
    this.SetLoading(false);
  }

  OnMessage(message: ProgressMessage): void {
    this.clashIssueDownloadStatus.ShowMessage(message.GetData());
  }

  OnError(message: ErrorMessage): void {
    this.clashIssueDownloadStatus.ShowError(message.GetData());
  }

  protected override _OnSyncProgress(message: ProgressMessage): void {
    this.OnMessage(message);
  }

  protected override _OnSyncError(message: ErrorMessage): void {
    this.OnError(message);
  }

  protected override _CreateList(): QxSqlPageableContainer {
    this.listView = new QxSqlPageableContainer(this, { ...RESULTS_STATEMENT }, createResultsFormat(), CACHE, false);
    this.listView.OnItemSelected = (selectedIndices) => this.OnItemSelected(selectedIndices);
    return this.listView;
  }

  protected override _OnViewsCreated(): void {
    this.syncButton = this.toolbar.syncButton;
    this.syncButton?.OnPressed(() => this.OnSyncClashResults());
    this._WatchReload(this.listView.SetSortByField(FIRST_SORT_FIELD));
    this.Lifetime.OnMessage('ClashDetection.Message.RefreshDataAndReloadTable', () =>
      this._RefreshDataAndReloadTable(),
    );
    this.Lifetime.OnMessage('ClashDetection.Message.ResultsChangedElsewhere', () => {
      this._Run(() => this.listView.Follow());
      this._ReportStatusCounts();
    });
  }

  protected override _GetToolbarLook(): ToolbarLook {
    return {
      iconFolder: uiContext().IsWpfPlatform() ? 'ClashDetection/' : '',
      createSyncButton: (iconName) => Utilities.CreateIconToolButton(iconName, l10n.TOOLTIP_SyncClashResults),
    };
  }

  protected override _GetRowCount(): number {
    return this.listView.GetItemCount();
  }

  protected override _GetSelectedPosition(): number {
    return this.listView.GetSelectedIndex();
  }

  protected override _SelectPosition(position: number): void {
    this.listView.SelectByIndex(position);
  }

  protected override _GetBrowserTitle({ clashJob }: ResultRecord): string {
    return clashJob;
  }

  private _RefreshDataAndReloadTable(): void {
    const count = () => this._ReportStatusCounts();
    this._WatchReload(this.listView.SetupReportIdFilter(this.m_reportIds)).Then(count, count);
  }

  /**
   * For the status bar. The list itself knows only the rows of a few pages. When the review opens, the list is reloaded
   * several times. These reloads end together, and only the last one of them counts.
   */
  private _ReportStatusCounts(): void {
    const counting = this.m_counting.Begin();
    const count = () =>
      counting.Guard(queryStatusCounts(this.m_reportIds)).Then(
        (clashStatusCount) => sendToUiThread('ClashDetection.Messages.StatusCount', { clashStatusCount }),
        () => LOGW('The clash results could not be counted'),
      );
    counting.Delay(0, count);
  }

  private _RefreshView(zoom: boolean): Promise<unknown> {
    const position = this._GetSelectedPosition();
    if (position < 0) return this._ClearView();
    const request = this.listView.RequestItemAtIndex(position);
    return request.Then((row) => (row ? this.HiliteSelectedResult(row, zoom) : this._ClearView()));
  }

  private _SetHidingElements(isHiding: boolean): void {
    this.isHidingElements = isHiding;
    this._MarkIsolateButton(isHiding);
  }

  private _WatchReload(reload: Promise<void>): Promise<void> {
    reload.Then(
      () => this._ShowHint(this._GetRowCount() === 0),
      () => {
        // The list itself says that it has nothing to show.
        this._ShowHint(false);
        LOGW('The clash results could not be loaded');
      },
    );
    return reload;
  }
}

function isolate(elementIds: ElementPair): Promise<unknown> {
  const selection = Utilities.RequestApplicationQuery('Tessivane.METHOD.SelectElements', { elementIds });
  return selection.Then(() => PyxClientFx.StartTool({ ns: TOOLS, id: 'IsolateSelected' }));
}
