import { UnavailableNotice } from '../../../app/kit/lists/UnavailableNotice';
import { CLASH_REVIEW_STAGE } from '../../../app/kit/stageIds';
import { Analytics } from '../../../larkspur/Analytics';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { ConfigurableUiContentControl } from '../../../pyxclientfx/configurableui/items/ConfigurableUiContentControl';
import type { Button } from '../../../pyxclientfx/controls/buttons/Button';
import type { Message } from '../../../pyxclientfx/core/bridge/Message';
import { sendToUiThread } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { LatestRequest } from '../../../pyxclientfx/core/lifetime/LatestRequest';
import { LOGW } from '../../../pyxclientfx/core/log';
import { type Outcome, Promise } from '../../../pyxclientfx/core/Promise';
import type { TextView } from '../../../pyxclientfx/text/TextView';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';
import { setShown } from '../../../pyxclientfx/views/helpers/setShown';
import type { View } from '../../../pyxclientfx/views/View';
import type { YarrowUiSearchBox } from '../../../yarrowui/inputs/YarrowUiSearchBox';
import type { SortButton } from '../../../yarrowui/sorting/SortButton';
import type { SortableList } from '../../../yarrowui/sorting/SortOptionsView';
import { AsyncManager } from '../../core/AsyncManager';
import { l10n } from '../../core/l10n';
import type { InstanceId } from '../../core/messages';
import { ClashDetectionUi, type ClashUiManager, type OpenClashForm } from '../../core/namespaces';
import { StateKey } from '../../core/stateKeys';
import { Utilities } from '../../core/Utilities';
import type { ClashIssuesOwner } from '../../issues/ClashIssuesOwner';
import { SyncManager } from '../../issues/SyncManager';
import { JobManager } from '../../jobs/JobManager';
import type { ElementPair } from '../messages';
import { extractColumnValues, type ResultRecord } from '../rows/ResultRecord';
import { haveJobsFinished, queryElementIds } from '../rows/resultQueries';
import { ClashIssueDownloadStatus } from './ClashIssueDownloadStatus';
import { coverBeneathPopup } from './coverBeneathPopup';
import { createNoResultsHint } from './createNoResultsHint';
import { ResultsToolbar, type ToolbarLook } from './ResultsToolbar';

export type ProgressMessage = Message<'ClashIssues.Message.OnMessage'>;
export type ErrorMessage = Message<'ClashIssues.Message.OnError'>;

/** What the selected result is stored as. Each pane has its own form of the JSON. */
interface StoredSelection {
  selectedItem: string;
}

/** What both results panes share: toolbar, status line, showing a result's two elements, and the issue form. */
export abstract class ResultsPaneBase extends ConfigurableUiContentControl implements ClashIssuesOwner {
  /** True once a pane has subscribed to saved pictures. The subscription is never removed. */
  static s_AddSaveRedLine: boolean;

  asyncManager: AsyncManager;
  uiManager?: ClashUiManager;
  /** The issue form sets this while it is open for this pane. */
  clashIssuesForm: OpenClashForm | null = null;
  toolbar: ResultsToolbar;
  private backwardButton: Button;
  private forwardButton: Button;
  isolateButton: Button;
  editButton: Button;
  searchBox: YarrowUiSearchBox;
  sortButton: SortButton;
  clashIssueDownloadStatus: ClashIssueDownloadStatus;
  private clashIssuesUnavailablePane: UnavailableNotice;
  /** Unset until the host has reported it. */
  private modelFileName?: string;
  /** The elements of the selected result, if they are in the open model. */
  selectedIds?: ElementPair;
  isHidingElements = false;
  /** The search text that is in force. */
  filterString = '';
  /** True while issues are being synchronized. */
  private isPaneLoading = false;
  private m_list: View;
  private m_noResultsHint: TextView;
  private readonly m_hint = new LatestRequest(this.Lifetime);
  /** The runs whose results are listed. Empty for all runs; a job that has never run has null. */
  protected m_reportIds: readonly (InstanceId | null)[] = [];
  private readonly m_selection = new LatestRequest(this.Lifetime);
  private readonly m_fileNameRequest = new LatestRequest(this.Lifetime);

  /** The name under which the pane is registered. */
  protected abstract readonly m_name: string;
  protected abstract _CreateList(): View & SortableList;
  protected abstract _GetToolbarLook(): ToolbarLook;
  protected abstract _GetRowCount(): number;
  /** Returns -1 if no row is selected. */
  protected abstract _GetSelectedPosition(): number;
  protected abstract _SelectPosition(position: number): void;
  protected abstract _GetBrowserTitle(result: ResultRecord): string;
  protected abstract _OnSyncProgress(message: ProgressMessage): void;
  protected abstract _OnSyncError(message: ErrorMessage): void;
  abstract OnIsolateButtonPress(): void;
  abstract OnSearchValueChange(value: string, wasCleared: boolean, wasEnter?: boolean, wasSet?: boolean): void;
  abstract OnSyncStarted(): void;
  abstract OnSyncEnded(): void;

  override _Initialize(): void {
    this.asyncManager = new AsyncManager(this.m_name);
    this.uiManager = ClashDetectionUi._uiManager;
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this.Lifetime.OnMessage('ClashDetection.Message.RefreshDataAndReloadTable', (reportIds) => {
      this.m_reportIds = Array.isArray(reportIds) ? reportIds : [];
    });
    const list = this._CreateList();
    this.m_list = list;
    this._SetupToolbar(list);
    this.clashIssueDownloadStatus = new ClashIssueDownloadStatus();
    this.FillV([this.toolbar, this.clashIssueDownloadStatus, list]);
    this.m_noResultsHint = createNoResultsHint(this, list);
    this.clashIssuesUnavailablePane = new UnavailableNotice(this);
    this.clashIssuesUnavailablePane.title.SetLocalizedText('ALERT_ClashIssuesUnavailable_Title', 'ClashIssue');
    this.clashIssuesUnavailablePane.message.SetLocalizedText('ALERT_ClashIssuesUnavailable_Message', 'ClashIssue');
    this._OnViewsCreated();
    coverBeneathPopup(this);
    this.OnModelOpened();
    this._ListenToSync();
    this.Lifetime.OnMessage('Tessivane.Message.OnViewOpened', () => this.OnViewOpened());
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
    if (!ResultsPaneBase.s_AddSaveRedLine) {
      PyxClientFx.Messages.AddHandlerFunction('Tessivane.Method.SaveRedline', onSaveRedline);
      ResultsPaneBase.s_AddSaveRedLine = true;
    }
    sendToUiThread('ClashDetection.Messages.ClashResultsPaneInitialized');
  }

  override _OnActivated(): void {}
  override _OnDeactivated(): void {}

  OnModelOpened(): void {
    this._ReadFlag(StateKey.IsUiEnabled, (isAvailable) => {
      this.toolbar.SetAvailable(isAvailable);
      setShown(this.m_list, isAvailable);
      setShown(this.clashIssuesUnavailablePane, !isAvailable);
      if (!isAvailable) this._ShowHint(false);
    });
    // With the name of the former model, its results would hilite unrelated elements of this one.
    this.modelFileName = undefined;
    this.m_fileNameRequest.Send('Tessivane.Query.GetCurrentModelFileName', {}).Then(
      (reply) => {
        this.modelFileName = reply?.filename;
      },
      () => LOGW('The file name of the model is unknown, so no clash will be hilited'),
    );
    this.searchBox.SetSearchValue('', true);
  }

  OnViewOpened(): void {
    this._StoreSelection(null);
  }

  /** Switches the look of a running synchronization on or off. */
  SetLoading(isLoading: boolean): void {
    if (isLoading === this.isPaneLoading) return;
    this.isPaneLoading = isLoading;
    this.toolbar.SetBusy(isLoading);
    if (isLoading) {
      this.clashIssueDownloadStatus.OnSyncStarted();
    } else {
      this.toolbar.OfferEdit(this._GetSelectedPosition() >= 0);
      this.clashIssueDownloadStatus.OnSyncEnded();
    }
  }

  // Stepping wraps around at both ends.

  OnForwardButtonPress(): void {
    const count = this._GetRowCount();
    if (count > 0) this._SelectPosition((this._GetSelectedPosition() + 1) % count);
  }

  private OnBackwardButtonPress(): void {
    const count = this._GetRowCount();
    const position = this._GetSelectedPosition();
    if (count > 0) this._SelectPosition(position > 0 ? position - 1 : count - 1);
  }

  // The issue of the selected result

  /** The button is disabled until the form is shown or has failed, so that a double press opens one form. */
  OnEditButtonPress(): void {
    const button = this.editButton;
    if (!button.IsEnabled()) return;
    Analytics.trackFeature('CLASH');
    button.SetEnabled(false);
    const enable = this.Lifetime.Bind(() => button.SetEnabled(true));
    PyxClientFx.AbstractUiState.GetValue<StoredSelection | null>(StateKey.SelectedResult, null)
      .Then((stored) => {
        if (stored)
          return SyncManager.GetManager().DisplayClashIssuesForm(this, { selectedResultId: resultIdOf(stored) });
      })
      .Then(enable, enable);
  }

  // The form calls these three, also after the pane has been destroyed.

  UpdateClashIssue(...args: Parameters<SyncManager['UpdateClashIssue']>): Promise<unknown> {
    return SyncManager.GetManager().UpdateClashIssue(...args);
  }

  GetIssueComments(...args: Parameters<SyncManager['GetIssueComments']>): void {
    SyncManager.GetManager().GetIssueComments(...args);
  }

  GetIssueAttachments(...args: Parameters<SyncManager['GetIssueAttachments']>): void {
    SyncManager.GetManager().GetIssueAttachments(...args);
  }

  // The pair of the selected result

  /** Resolves with undefined if the result's elements cannot be found. */
  private QueryForClashingElementIds(result: ResultRecord): Promise<ElementPair | undefined> {
    Analytics.trackFeature('CLASH');
    return queryElementIds(result);
  }

  /**
   * Finds the elements of a result, hilites them and shows them in the browser widget. The result of another model only
   * clears the hilite. A later selection stops the steps that remain. The promise never rejects.
   */
  protected _ShowResult(result: ResultRecord, hilite: (pair: ElementPair) => Outcome<unknown>): Promise<void> {
    const selection = this.m_selection.Begin();
    this.selectedIds = undefined;
    return this._Run(() =>
      this.QueryForClashingElementIds(result)
        .Catch(() => undefined)
        .Then((pair) => {
          if (selection.IsEnded) return;
          if (!pair || !this._IsOfOpenModel(result)) return JobManager.ClearHilitedResult();
          this.selectedIds = pair;
          return Promise.Resolve(hilite(pair)).Then(() =>
            selection.IsEnded ? undefined : this._ShowInBrowser(result, pair),
          );
        }),
    );
  }

  protected _ShowInBrowser(result: ResultRecord, elementIds: ElementPair): Promise<unknown> {
    return Utilities.RequestApplicationQuery('ClashDetection.Message.GetClashingElementsDataAndShowBrowserWidget', {
      elementIds,
      clashJobName: this._GetBrowserTitle(result),
    });
  }

  protected _ClearView(): Promise<void> {
    this.m_selection.Cancel();
    this.selectedIds = undefined;
    return this._Run(() => JobManager.ClearHilitedResult());
  }

  protected _IsOfOpenModel(result: ResultRecord): boolean {
    return result.clashJobPyxDbName === this.modelFileName;
  }

  protected _StoreSelection(selected: object | null): void {
    const stored: StoredSelection | null = selected && { selectedItem: JSON.stringify(selected) };
    PyxClientFx.AbstractUiState.SetValue(StateKey.SelectedResult, stored).Catch(() =>
      LOGW('The selected clash result could not be stored'),
    );
  }

  /** Over a list without rows, tells that the search or the chosen jobs have found none, or else how to get results. */
  protected _ShowHint(isListEmpty: boolean): void {
    this.m_hint.Cancel();
    this.m_noResultsHint.Hide();
    if (!isListEmpty || !this.m_list.IsVisible()) return;
    const show = (text: string) => {
      this.m_noResultsHint.SetText(text);
      this.m_noResultsHint.Show();
    };
    if (this.filterString) {
      show(l10n.TEXT_NoItemsFound);
      return;
    }
    this.m_hint
      .Track(haveJobsFinished(this.m_reportIds).Catch(() => false))
      .Then((isFinished) => show(isFinished ? l10n.TEXT_NoClashesInJobs : l10n.TEXT_NoResultsToShowSoProcessJob));
  }

  protected _MarkIsolateButton(isActive: boolean): void {
    this.isolateButton.SetActive(isActive);
  }

  /** Counts a chain of requests. A failure is only logged. */
  protected _Run(chain: () => Outcome<unknown>): Promise<void> {
    return this.asyncManager.Run(chain).Then(
      () => {},
      () => LOGW(`A request of ${this.m_name} failed`),
    );
  }

  /** Calls back in the order of the calls, unless the pane has been destroyed. An unreadable flag counts as false. */
  protected _ReadFlag(key: string, callback: (value: boolean) => void): void {
    this.Lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(key, false)).Then(callback, () => callback(false));
  }

  /** Called once the toolbar, the status line and the list are in place. */
  protected _OnViewsCreated(): void {}

  private _SetupToolbar(list: SortableList): void {
    const toolbar = new ResultsToolbar(list, this._GetToolbarLook());
    this.toolbar = toolbar;
    this.backwardButton = toolbar.backwardButton;
    this.forwardButton = toolbar.forwardButton;
    this.isolateButton = toolbar.isolateButton;
    this.editButton = toolbar.editButton;
    this.searchBox = toolbar.searchBox;
    this.sortButton = toolbar.sortButton;
    this.backwardButton.OnPressed(() => this.OnBackwardButtonPress());
    this.forwardButton.OnPressed(() => this.OnForwardButtonPress());
    this.isolateButton.OnPressed(() => this.OnIsolateButtonPress());
    this.editButton.OnPressed(() => this.OnEditButtonPress());
    this.searchBox.OnSearchValueChange = (...change) => this.OnSearchValueChange(...change);
  }

  private _ListenToSync(): void {
    const sync = SyncManager.GetManager();
    const key = this.m_name;
    const releases = [
      sync.RegisterClashIssuesControllerMessageCallback(key, (message) => this._OnSyncProgress(message)),
      sync.RegisterClashIssuesControllerErrorCallback(key, (message) => this._OnSyncError(message)),
      sync.RegisterOnSyncStartedCallback(key, () => this.OnSyncStarted()),
      sync.RegisterOnSyncEndedCallback(key, () => this.OnSyncEnded()),
    ];
    for (const release of releases) this.Lifetime.Add(release);
  }
}

/** Outside a clash review, the picture belongs to the issues. */
function onSaveRedline(message: Message<'Tessivane.Method.SaveRedline'>): void {
  PyxClientFx.AbstractUiState.GetValue(StateKey.IsClashContext, false).Then((isClashContext) => {
    if (!isClashContext) return;
    getManager().Frontstage(CLASH_REVIEW_STAGE)?.Open();
    SyncManager.GetManager().AddImage(message);
    PyxClientFx.AbstractUiState.SetValue(StateKey.OpenScreenshotStage, false);
  });
}

/** The stored selection outlives a pane, so it may be a row of the paged pane or a record of the table pane. */
function resultIdOf({ selectedItem }: StoredSelection): InstanceId {
  const selected = JSON.parse(selectedItem);
  return (Array.isArray(selected) ? extractColumnValues(selected) : selected).resultId;
}
