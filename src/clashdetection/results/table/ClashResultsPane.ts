import { LoadingOverlay } from '../../../app/kit/busy/LoadingOverlay';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { TableRowItem } from '../../../pyxclientfx/tables/rows/TableRowItem';
import { StateKey } from '../../core/stateKeys';
import { JobManager } from '../../jobs/JobManager';
import { ResultViewSettings } from '../../kit/viewSettings';
import { type ErrorMessage, type ProgressMessage, ResultsPaneBase } from '../pane/ResultsPaneBase';
import type { ToolbarLook } from '../pane/ResultsToolbar';
import type { ResultRecord } from '../rows/ResultRecord';
import { SORT_COLUMNS } from '../rows/resultColumns';
import { ClashResultsTableView } from './ClashResultsTableView';

/** The results pane that holds all results in a table. It isolates a pair by hiding the background of its hilite. */
export class ClashResultsPane extends ResultsPaneBase {
  tableView: ClashResultsTableView;
  private loadingViewContainer: LoadingOverlay;
  isTableViewLoading = false;
  protected override readonly m_name = 'ClashResultsPane';
  /** True while the isolate button selects the row again. */
  private m_skipDeselection = false;
  private m_lastSelected?: ResultRecord;

  /** Does nothing, but scripts outside the bundle may replace it. */
  public OnFolderButtonPress(): void {}

  /** Covers the pane while the table loads. */
  private SetTableViewLoading(isLoading: boolean): Promise<void> {
    if (isLoading !== this.isTableViewLoading) {
      this.isTableViewLoading = isLoading;
      this.loadingViewContainer.SetLoading(isLoading);
      this._UpdateHint();
      // Without its result, which may have been deleted with its job, nothing would say why the pair is hilited.
      if (this.m_lastSelected && !this.tableView.HasResult(this.m_lastSelected)) this.OnItemDeselected();
    }
    return Promise.Resolve();
  }

  override OnSearchValueChange(value: string, wasCleared: boolean): void {
    const text = wasCleared ? '' : value;
    const isChanged = text !== this.filterString;
    if (!text) this.tableView.ClearFilter();
    else if (isChanged) this.tableView.ApplyFilter(text, false);
    this.filterString = text;
    // A model that opens only clears the search. Its results have yet to be loaded.
    if (isChanged) this._UpdateHint();
  }

  /** The list takes over the number of rows only later. */
  private _UpdateHint(): void {
    this.Lifetime.Guard(this.tableView.GetDataProvider()!.Count).Then((count) => {
      this._ShowHint(count === 0 && !this.isTableViewLoading);
    });
  }

  // Selection. Emptying it by a filter or a reload calls neither hook, so the pair stays hilited.

  OnItemSelected(item: TableRowItem): Promise<void> {
    const result = item.data as ResultRecord;
    this.m_lastSelected = result;
    this.toolbar.OfferEdit(true);
    this._StoreSelection(result);
    return this._ShowResult(result, (pair) => JobManager.HiliteResult(result.type, pair, true));
  }

  OnItemDeselected(): Promise<void> {
    if (this.m_skipDeselection) {
      this.m_skipDeselection = false;
      return Promise.Resolve();
    }
    this.m_lastSelected = undefined;
    this.toolbar.OfferEdit(false);
    this._StoreSelection(null);
    return this._ClearView();
  }

  override OnIsolateButtonPress(): void {
    this.isHidingElements = !this.isHidingElements;
    ResultViewSettings.showBackground = !this.isHidingElements;
    this._MarkIsolateButton(this.isHidingElements);
    const [item] = this.tableView.GetSelectedItems();
    if (!item) return;
    this.m_skipDeselection = true;
    this.tableView.DeselectItem(item);
    this.tableView.SelectItem(item);
    this.tableView.ScrollItemIntoView(this._GetSelectedPosition());
  }

  // Synchronization. Each report reads the same flag first, which keeps the reports in order.

  override OnSyncStarted(): void {
    this._IfStageIsOpen(() => {
      this.SetLoading(true);
      this.SetTableViewLoading(true);
    });
  }

  override OnSyncEnded(): void {
    this._ReadFlag(StateKey.FrontstageOpened, (isStageOpen) => {
      // The table removes the cover when it has reloaded.
      if (isStageOpen) sendToUiThread('ClashDetection.Message.RefreshDataAndReloadTable');
      else this.SetTableViewLoading(false);
      this.SetLoading(false);
    });
  }

  private OnClashIssuesControllerMessage(message: ProgressMessage): void {
    this._IfStageIsOpen(() => this.clashIssueDownloadStatus.ShowMessage(message.GetData()));
  }

  private OnClashIssuesControllerError(message: ErrorMessage): void {
    this._IfStageIsOpen(() => this.clashIssueDownloadStatus.ShowError(message.GetData()));
  }

  protected override _OnSyncProgress(message: ProgressMessage): void {
    this.OnClashIssuesControllerMessage(message);
  }

  protected override _OnSyncError(message: ErrorMessage): void {
    this.OnClashIssuesControllerError(message);
  }

  protected override _CreateList(): ClashResultsTableView {
    const table = new ClashResultsTableView();
    table.OnItemSelected = (item) => this.OnItemSelected(item);
    table.OnItemDeselected = () => this.OnItemDeselected();
    table.OnSelectedResultRenamed = (result) => {
      const pair = this.selectedIds;
      if (pair) this._Run(() => this._ShowInBrowser(result, pair));
    };
    table._SetLoading = (isLoading) => this.SetTableViewLoading(isLoading);
    table.OnSortChanged = (sortedKey, isDescending) => {
      const field = SORT_COLUMNS.findIndex(({ key }) => key === sortedKey);
      this.sortButton.ShowSort(field, isDescending);
    };
    this.tableView = table;
    return table;
  }

  protected override _OnViewsCreated(): void {
    this.loadingViewContainer = new LoadingOverlay();
    this.loadingViewContainer.Hide();
    this.loadingViewContainer.FitInView(this);
    // The setting outlives a pane, so the button must start as the last pane left it.
    this.isHidingElements = !ResultViewSettings.showBackground;
    this._MarkIsolateButton(this.isHidingElements);
    // The job editor returns to this pane. A selected result would claim that its pair is still hilited.
    this.Lifetime.OnMessage('ClashDetection.Message.ReviewLeft', () => {
      this.tableView.ResetSelection();
      if (this.m_lastSelected) this.OnItemDeselected();
    });
  }

  protected override _GetToolbarLook(): ToolbarLook {
    return { iconFolder: 'ClashDetection/' };
  }

  protected override _GetRowCount(): number {
    return this.tableView.m_listView.GetItemCount();
  }

  protected override _GetSelectedPosition(): number {
    return this.tableView.GetSelectedItemIds()[0] ?? -1;
  }

  protected override _SelectPosition(position: number): void {
    this.tableView.SelectItemAt(position, true);
    this.tableView.ScrollItemIntoView(position);
  }

  protected override _GetBrowserTitle({ name }: ResultRecord): string {
    return name;
  }

  private _IfStageIsOpen(action: () => void): void {
    this._ReadFlag(StateKey.FrontstageOpened, (isOpen) => isOpen && action());
  }
}
