import { FullHeightWidget } from '../../app/kit/bars/FullHeightWidget';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../../pyxclientfx/core/Promise';
import { ColorScheme } from '../../pyxclientfx/theming/ColorScheme';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { AsyncManager } from '../core/AsyncManager';
import { getDateTimeAsString } from '../core/dates';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { jobChoice } from '../core/refreshResults';
import { refreshResultsOfNextPane } from '../core/reviewLayouts';
import { StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import { SyncManager } from '../issues/SyncManager';
import { BusyCursor } from './BusyCursor';
import { JobManager } from './JobManager';
import { JobsListView } from './JobsListView';
import type { JobRecord, JobsQueryInfo } from './jobQueries';
import { describeJobStatus, type JobStatusInfo } from './jobStatus';
import { JOBS_WIDGET_ID } from './showProcessedJob';

const COVER_COLOR = 0x808080c0;
const WITH_REPORTS =
  'LEFT JOIN clash.JobHasReport ON Job.QxInstanceId = JobHasReport.SourceQxInstanceId ' +
  'LEFT JOIN clash.Report ON Report.QxInstanceId = JobHasReport.TargetQxInstanceId';

/** Holds the jobs list. It hilites the chosen jobs in the 3D view, and restricts the results pane to their results. */
export class ClashJobsWidget extends FullHeightWidget {
  readonly asyncManager = new AsyncManager(JOBS_WIDGET_ID);
  listView: JobsListView;
  loadingViewContainer: BusyCursor;
  private isWidgetLoading?: boolean;

  /** Replaces the base's initialisation: a zone settings button would cover the buttons of the list's title bar. */
  override _Initialize(): void {
    this.SetBackgroundColor(ColorScheme.Current.WidgetBackground);
    this._SetupLoadingView();
    this._SetupListView();
    // It shows a failure to the user.
    const load = () => this.Reload().Catch(() => {});
    load();
    const sync = SyncManager.GetManager();
    this.Lifetime.Add(sync.RegisterOnSyncStartedCallback(JOBS_WIDGET_ID, () => this.OnSyncStarted()));
    this.Lifetime.Add(sync.RegisterOnSyncEndedCallback(JOBS_WIDGET_ID, () => this.OnSyncEnded()));
    this._ShareChoice();
    // A host may keep the widget while another model is opened.
    this.Lifetime.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => {
      this.listView.Clear();
      load();
    });
    refreshResultsOfNextPane();
  }

  /** Chooses all jobs, unless the choice is kept. Tells the user about a failure, and then rejects without a value. */
  Reload(keepsChoice = false): Promise<void> {
    const fail = () => Utilities.ShowError(l10n.TEXT_ErrorReloadingView).Then(() => Promise.Reject());
    return this.asyncManager.Run(() => this.listView.Reload(keepsChoice).Catch(fail));
  }

  SelectJobQxInstanceId(jobId: InstanceId): Promise<void> {
    return this.listView.SelectByQxInstanceId(jobId);
  }

  SetLoading(isLoading: boolean): void {
    if (isLoading === this.isWidgetLoading) return;
    this.isWidgetLoading = isLoading;
    if (isLoading) this.loadingViewContainer.Start();
    else this.loadingViewContainer.Stop();
  }

  OnSyncStarted(): void {
    this._IsFrontstageOpen().Then((isOpen) => {
      if (isOpen) this.SetLoading(true);
    });
  }

  /** Always removes the cover. It reads the state first, so that it cannot overtake `OnSyncStarted`. */
  OnSyncEnded(): void {
    this._IsFrontstageOpen().Then((isOpen) => {
      if (isOpen) sendToUiThread('ClashDetection.Message.RefreshJobsList');
      this.SetLoading(false);
    });
  }

  private _OnClashJobItemViewSelected(): Promise<void> {
    const chosen = this._GetChosenJobs();
    if (chosen.length > 0) JobManager.HiliteJobs(chosen.map((job) => job.jobId));
    else JobManager.ClearHilitedJobs();
    const reportIds = chosen.length > 0 ? chosen.map((job) => job.reportId) : null;
    sendToUiThread('ClashDetection.Message.RefreshDataAndReloadTable', reportIds);
    return Promise.Resolve();
  }

  /** While every job is chosen there is no restriction, so that reports which the list doesn't know yet show too. */
  private _ShareChoice(): void {
    const getReportIds = () => {
      const chosen = this._GetChosenJobs();
      return chosen.length > 0 && chosen.length < this.listView.jobs.length ? chosen.map((job) => job.reportId) : null;
    };
    jobChoice.getReportIds = getReportIds;
    this.Lifetime.Add(() => {
      if (jobChoice.getReportIds === getReportIds) jobChoice.getReportIds = undefined;
    });
  }

  /** In display order, followed by those whose rows a search hides. */
  private _GetChosenJobs(): JobRecord[] {
    const { listView } = this;
    return [...new Set([...listView.GetSelectedJobs(), ...listView.jobs.filter((job) => job.isSelected)])];
  }

  private _GetDateTimeAsString(stored?: string | null): string {
    return getDateTimeAsString(stored ?? '');
  }

  private _GetDetectionStatusInfo(status: unknown): JobStatusInfo {
    return describeJobStatus(status);
  }

  private _GetDetectionStatusSummary(status: unknown): string {
    return this._GetDetectionStatusInfo(status).summary;
  }

  private _IsFrontstageOpen(): Promise<boolean> {
    const read = PyxClientFx.AbstractUiState.GetValue(StateKey.FrontstageOpened, false);
    return this.Lifetime.Guard(read.Catch(() => false));
  }

  private _SetupLoadingView(): void {
    const inset = LayoutScheme.Current.WidgetBorderSize + 1;
    this.loadingViewContainer = new BusyCursor();
    this.loadingViewContainer.SetBackgroundColor(COVER_COLOR);
    this.loadingViewContainer.FitInView(this, inset, inset, inset, inset);
  }

  private _SetupListView(): void {
    const queryInfo: JobsQueryInfo = {
      select: [
        { name: 'Job.Name' },
        { name: 'Job.QxInstanceId' },
        { name: 'Report.QxInstanceId' },
        { name: 'Report.Status', getAsString: (status) => this._GetDetectionStatusSummary(status) },
        { name: 'Report.StartedAt', getAsString: (stored) => this._GetDateTimeAsString(stored) },
        { name: 'Report.EndedAt' },
        { name: 'Job.Description' },
        { name: 'Job.IsShared' },
        { name: 'Job.CreatedByUserId' },
      ],
      from: 'FROM clash.Job',
      join: WITH_REPORTS,
    };
    this.listView = new JobsListView(queryInfo);
    this.listView.OnClashJobItemViewSelected = () => this._OnClashJobItemViewSelected();
    this.listView.FitInView(this);
  }
}
