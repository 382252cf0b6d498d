import { CLASH_REVIEW_STAGE } from '../../app/kit/stageIds';
import { moveTaskManagerOutOfItsZone } from '../../app/shell/moveTaskManagerOutOfItsZone';
import { Messenger } from '../../larkspur/Messenger';
import { ProjectHandler } from '../../larkspur/projects/ProjectHandler';
import { TESSIVANE_UI_SAMPLE_PROJECT_ID } from '../../larkspur/vocabulary/projects';
import { ConfigurableUiEvent, ModalStageOpenMode } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { sendRequest, sendToUiThread, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Promise } from '../../pyxclientfx/core/Promise';
import { Utils } from '../../pyxclientfx/core/Utils';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { AsyncManager } from '../core/AsyncManager';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import * as layouts from '../core/reviewLayouts';
import { NO_JOB_ID, NOT_RETURNING, type ReturnState, StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import { SyncManager } from '../issues/SyncManager';
import { JobManager } from '../jobs/JobManager';
import { DIALOG_TOP } from '../kit/dialogs/dialogPlacement';
import { CreateNewJobDialog } from './CreateNewJobDialog';
import { ProcessClashJobDialog } from './ProcessClashJobDialog';

const TASK_MANAGER_ID = 'clashReviewTaskManager';
const JOB_COUNT = 'SELECT COUNT(Job.QxInstanceId) FROM clash.Job';
/** By frontstage: the key that is true while the issue form has left the review for that stage's picture. */
const PICTURE_FLAGS = new Map<string, string>([
  ['screenshot', StateKey.OpenScreenshotStage],
  ['redline', StateKey.OpenRedlineStage],
]);

/** Opens the clash review when the host asks for it, and keeps the clash state in step with the frontstages. */
export class ReviewFrontstageManager {
  private static s_reviewFrontstageManager: ReviewFrontstageManager | undefined;
  public static readonly IsCurrentLayoutSingleContent = layouts.IsCurrentLayoutSingleContent;
  public static readonly IsCurrentLayoutTwoHalvesHorizontal = layouts.IsCurrentLayoutTwoHalvesHorizontal;
  public static readonly OpenSingleContentLayout = layouts.OpenSingleContentLayout;
  public static readonly OpenTwoHalvesHorizontalLayout = layouts.OpenTwoHalvesHorizontalLayout;

  readonly asyncManager = new AsyncManager('ReviewFrontstageManager');
  /** Ends when the frontstage closes. Its dialogs close with it, and none opens later. */
  private m_review = new Lifetime();

  constructor() {
    if (ReviewFrontstageManager.s_reviewFrontstageManager) {
      throw new Error('Error: Instantiation failed: Use ReviewFrontstageManager.GetManager() instead of new.');
    }
    ReviewFrontstageManager.s_reviewFrontstageManager = this;
    const { Messages } = PyxClientFx;
    Messages.AddHandlerFunction('ClashDetection.Message.StartReview', () => this.StartReviewFrontstage());
    Messages.AddHandlerFunction('ClashDetection.Message.Sync', () => this.OnSync());
    Messages.AddHandlerFunction('Tessivane.FrontStage.Message.ModelOpened', () => this.OnModelOpened());
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, (stage) => this.FrontstageOpened(stage));
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageClosing, (stage) =>
      this.FrontstageClosing(stage),
    );
  }

  static GetManager(): ReviewFrontstageManager {
    return ReviewFrontstageManager.s_reviewFrontstageManager ?? new ReviewFrontstageManager();
  }

  private StartReviewFrontstage(): void {
    SyncManager.GetManager().SetClashIssuesModalBackingViewContainer(screenContainer());
    getActiveProjectId()
      .Then(
        (id) => id !== TESSIVANE_UI_SAMPLE_PROJECT_ID,
        () => false,
      )
      .Then((isConnected) => PyxClientFx.AbstractUiState.SetValue(StateKey.IsProjectConnected, isConnected))
      .Then(() => {
        Utils.SendUISyncMessage(StateKey.IsProjectConnected);
        getManager().Frontstage(CLASH_REVIEW_STAGE)?.Open(null, false, ModalStageOpenMode.Push);
      });
  }

  public OnSync(): void {
    SyncManager.GetManager().Sync();
  }

  /** Tells the issue service which project and model are open. After a failure its scope stays as it was. */
  OnModelOpened(): void {
    getActiveProjectId()
      .Then((projectId) =>
        sendRequest('Tessivane.Query.GetCurrentModelFileName', {}).Then((reply) => {
          SyncManager.GetManager().SetScope(projectId, reply?.filename ?? '');
        }),
      )
      .Catch(() => {});
  }

  /** Returns true for the review's stage, so later listeners are not notified. */
  public FrontstageOpened(stage: FrontstageImpl): boolean {
    const state = PyxClientFx.AbstractUiState;
    state.SetValue(StateKey.FrontstageOpened, true);
    if (stage.GetFrontstageId() !== CLASH_REVIEW_STAGE) return false;
    state.SetValue(StateKey.IsClashContext, true);
    // A photo that was never picked leaves its flag set, and the review would not be reset when it is left.
    for (const flag of PICTURE_FLAGS.values()) state.SetValue(flag, false);
    // On an upright phone, the tabs of the panels would cover the last tools.
    moveTaskManagerOutOfItsZone(stage, TASK_MANAGER_ID);
    const review = this.m_review;
    this.asyncManager.Run(() => this._OpenReview(review));
    return true;
  }

  /** Returns true for the review's stage, so later listeners are not notified. */
  public FrontstageClosing(stage: FrontstageImpl): boolean {
    const state = PyxClientFx.AbstractUiState;
    const id = stage.GetFrontstageId();
    state.SetValue(StateKey.FrontstageOpened, false);
    const flag = PICTURE_FLAGS.get(id);
    if (flag) state.SetValue(flag, false);
    if (id !== CLASH_REVIEW_STAGE) return false;
    this.m_review.End();
    this.m_review = new Lifetime();
    Promise.All([...PICTURE_FLAGS.values()].map((key) => state.GetValue(key, false))).Then((flags) => {
      // The user who is fetching a picture comes back to the review as it was.
      if (!flags.some(Boolean)) this._ResetView();
    });
    return true;
  }

  private _OnAcceptCreateNewJobDialog(typedName: string, typedDescription: string): void {
    const job = { name: typedName.trim(), description: typedDescription.trim() };
    if (job.name) sendToUiThread('ClashDetection.Message.StartEditFrontstageWithNewJob', job);
    else Utilities.ShowError(l10n.TEXT_NoEmptyJobName);
  }

  private _OpenReview(review: Lifetime): Promise<void> {
    // Back from a picture, a reload would drop the selected result, the search and the choice of jobs.
    if (!SyncManager.GetManager().IsFormOpenOverResults()) layouts.refreshResultsWhenShown();
    return takeReturnState().Then(({ isReturningFromEditFrontstage: isReturning, path, jobId }) => {
      const hasJob = Number(jobId) !== NO_JOB_ID;
      if (isReturning && path === 'BackButton' && hasJob) return this._LaunchProcessClashJobDialog(review, jobId);
      if (isReturning && path === 'DeleteButton' && !hasJob) return;
      return this._OfferFirstJob(review);
    });
  }

  private _LaunchProcessClashJobDialog(review: Lifetime, jobId: InstanceId): void {
    if (review.IsEnded) return;
    const dialog = new ProcessClashJobDialog(l10n.TEXT_ProcessClashJobJustEditing, jobId);
    review.Own(dialog).PresentCentered(screenContainer(), DIALOG_TOP, true);
  }

  private _OfferFirstJob(review: Lifetime): Promise<void> {
    return Utilities.ExecuteQxSql(JOB_COUNT, undefined, 1).Then((counted) => {
      const row = counted?.rows?.[0];
      const hasNoJob = row?.length === 1 && Number.parseInt(String(row[0]), 10) === 0;
      if (!hasNoJob || !layouts.EnableClashJobCreation()) return;
      return sendRequest('ClashDetection.Message.GetNewDefaultJobName', {}).Then((reply) => {
        if (!reply?.defaultJobName || review.IsEnded) return;
        const accept = (name: string, description: string) => this._OnAcceptCreateNewJobDialog(name, description);
        const dialog = new CreateNewJobDialog(accept, null, reply.defaultJobName);
        review.Own(dialog).ShowCentered(screenContainer(), null, true);
      });
    });
  }

  private _ResetView(): void {
    layouts.OpenSingleContentLayout();
    JobManager.ClearHilitedJobs();
    JobManager.ClearHilitedResult();
    sendWithoutReply('ClashDetection.Message.ClearSelection', {});
    sendToUiThread('ClashDetection.Message.ReviewLeft');
  }
}

/** The failure callback keeps the messenger from showing its own error dialog. */
function getActiveProjectId(): Promise<string> {
  return new ProjectHandler(Messenger.global).GetActiveProject(null, () => {}).Then((project) => project.$RemoteId);
}

/** Reads how the job editor was left and resets it, so that it counts for one opening only. */
function takeReturnState(): Promise<ReturnState> {
  const state = PyxClientFx.AbstractUiState;
  return state
    .GetValue(StateKey.IsReturningFromEdit, NOT_RETURNING)
    .Then((value) => state.SetValue(StateKey.IsReturningFromEdit, NOT_RETURNING).Then(() => value));
}
