/*
 * Takes the commands of the host and the UI and carries one job from opening to closing. An edit
 * fetches the lists, opens the frontstage, reads the job and fills the two set widgets; closing
 * the stage undoes this and leaves a note for the review. `jobId` is the shared mark of a running
 * edit: replies that arrive late compare it with the id they started with and give up if it
 * differs. Dialogs belong to the lifetime of the edit. Changes made in another tab are read back
 * and merged into the widgets and open dialogs.
 */
import { sprintf } from 'sprintf-js';
import type { ViewedItem } from '../../app/display/messages';
import { moveTaskManagerOutOfItsZone } from '../../app/shell/moveTaskManagerOutOfItsZone';
import { TessivaneUi } from '../../app/shell/TessivaneUi';
import { Analytics } from '../../larkspur/Analytics';
import { ConfigurableUiEvent, ModalStageOpenMode } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import type { EventData } from '../../pyxclientfx/core/bridge/messageTypes';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { startTool } from '../../pyxclientfx/core/facade/startTool';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { SingleOpening } from '../../pyxclientfx/core/lifetime/SingleOpening';
import { LOGI, LOGW } from '../../pyxclientfx/core/log';
import { Promise } from '../../pyxclientfx/core/Promise';
import { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../../yarrowui/core/uiContext';
import { RenameDialog } from '../../yarrowui/inputs/RenameDialog';
import { AsyncManager } from '../core/AsyncManager';
import { ElementSet } from '../core/ElementSet';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import type { ClashUiManager } from '../core/namespaces';
import { NO_JOB_ID, NOT_RETURNING, type ReturnState, StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import { JobManager } from '../jobs/JobManager';
import { DIALOG_TOP } from '../kit/dialogs/dialogPlacement';
import { JobViewSettings } from '../kit/viewSettings';
import { JobRulesEditor } from '../rules/editor/JobRulesEditor';
import { AddAdvancedCriteriaDialog } from './AddAdvancedCriteriaDialog';
import { AddCategoriesOrModelsDialog } from './AddCategoriesOrModelsDialog';
import { type EditedSearch, type GroupType, idsOf } from './criteria';
import { deleteJob, onDeleted } from './deleteJob';
import { EDIT_STAGE_ID, type JobEditor } from './JobEditor';
import type { JobSetWidget } from './JobSetWidget';
import { isJobNameTaken, readJob, reportWrite, type StoredJob, withBusyCursor } from './storedJob';

const TASK_MANAGER_ID = 'clashEditTaskManager';

type JobDetails = EventData<'ClashDetection.Message.StartEditFrontstageWithNewJob'>;

/** Drives the editing of one clash job on the edit frontstage. There is one for the whole run. */
export class EditFrontstageManager implements JobEditor {
  readonly asyncManager = new AsyncManager('EditFrontstageManager');
  /**
   * Null while no edit is under way. It is set before the frontstage opens and cleared when
   * opening is refused or the stage closes.
   */
  jobId: InstanceId | null = null;
  /** The job whose deletion in another tab the user was told of last. */
  private m_lostJobId: InstanceId | null = null;
  /**
   * The name and description last known to be stored. Renaming compares with them to decide what
   * has to be written.
   */
  private lastJobName = '';
  private lastJobDescription = '';
  /**
   * Taken from the stage at each opening and not cleared when it closes. Whether an edit is under
   * way is told by `jobId`, not by these.
   */
  setAWidget?: JobSetWidget;
  setBWidget?: JobSetWidget;
  /** Unset until they have been fetched for the open model. */
  private m_categories?: ViewedItem[];
  private m_models?: ViewedItem[];

  private lastHilitedJobId: InstanceId | null = null;
  private lastShowSetA?: boolean;
  private lastShowSetB?: boolean;
  private lastShowBackground?: boolean;

  /**
   * Each dialog field is null while no such dialog exists; the dialog's `OnDestroyed` sets it
   * back.
   */
  m_addCategoriesDialog: AddCategoriesOrModelsDialog | null = null;
  private m_addModelsDialog: AddCategoriesOrModelsDialog | null = null;
  m_addAdvancedCriteriaDialog: AddAdvancedCriteriaDialog | null = null;
  m_jobRulesEditorDialog: JobRulesEditor | null = null;

  /** Ends when the frontstage closes, which also closes the dialogs of that edit. */
  private m_edit = new Lifetime();
  /** Creates, opens or deletes one job at a time: the user may press on before the host has answered. */
  private readonly m_jobCommand: SingleOpening;
  /**
   * The dialog opened last, of whichever kind. It is not reset; its lifetime tells whether it is
   * still open.
   */
  private m_lastDialog: View | null = null;

  constructor(readonly uiManager: ClashUiManager) {
    getManager().RegisterMessageListener(ConfigurableUiEvent.FrontstageClosing, (stage) => this._OnClosing(stage));
    // Nothing here ends it, so the commands are heard on all frontstages and those that need an
    // open editor have to check for it.
    const run = new Lifetime();
    this.m_jobCommand = new SingleOpening(run);
    run.OnMessage('Tessivane.FrontStage.Message.ModelOpened', () => {
      // Both lists belong to the model that was open. The next edit fetches them again.
      this.m_categories = undefined;
      this.m_models = undefined;
      // If an edit was left for another model, the review must not offer to run that model's job of the same id.
      PyxClientFx.AbstractUiState.SetValue(StateKey.IsReturningFromEdit, NOT_RETURNING);
    });
    run.OnMessage('ClashDetection.Message.StartEditFrontstageWithNewJob', (details) =>
      this.m_jobCommand.Run(() => this._StartEditFrontstageWithNewJob(details)),
    );
    run.OnMessage('ClashDetection.Message.StartEditFrontstageWithExistingJob', (data) =>
      this.m_jobCommand.Run(() => this._StartEditFrontstageWithExistingJob(data?.jobId)),
    );
    run.OnMessage('ClashDetection.Message.DeleteJob', (data) =>
      this.m_jobCommand.Run(() => deleteJob(data?.jobId ?? this.jobId, !!data?.fromJobsList, this.asyncManager)),
    );
    run.OnMessage('ClashDetection.Message.JobsChangedElsewhere', () => this._FollowJob());
    run.OnMessage('ClashDetection.Message.Rename', () => this._OpenRenameDialog());
    run.OnMessage('ClashDetection.Message.AddCategories', () => this._OpenGroupsDialog('category'));
    run.OnMessage('ClashDetection.Message.AddModels', () => this._OpenGroupsDialog('model'));
    run.OnMessage('ClashDetection.Message.AddAdvancedCriteria', (data) => this._OpenSearchDialog(data?.searchCriteria));
    run.OnMessage('ClashDetection.Message.EditSuppressionRules', () => this._OpenRulesEditor());
  }

  GetCategories(): ViewedItem[] {
    return this.m_categories ?? [];
  }

  GetModels(): ViewedItem[] {
    return this.m_models ?? [];
  }

  /**
   * Tells a list that was fetched and is empty, which counts as present, from one that was not
   * fetched. The getters return an empty array for both.
   */
  HasList(type: GroupType): boolean {
    return !!(type === 'category' ? this.m_categories : this.m_models);
  }

  public HiliteJob(jobId: InstanceId, shouldForceHilite = false): void {
    const { showA, showB, showBackground } = JobViewSettings;
    const looksTheSame =
      showA === this.lastShowSetA && showB === this.lastShowSetB && showBackground === this.lastShowBackground;
    // Repeating the request is skipped only if the job and all three view settings are the same as
    // last time. A change of the criteria is not noticed here, so callers must force it.
    if (!shouldForceHilite && jobId === this.lastHilitedJobId && looksTheSame) {
      LOGI('Skipping job hilite');
      return;
    }
    this.lastHilitedJobId = jobId;
    this.lastShowSetA = showA;
    this.lastShowSetB = showB;
    this.lastShowBackground = showBackground;
    JobManager.HiliteJobs([jobId]);
  }

  /** Does nothing once the editor has been left: a write may end later than that. */
  RefreshCurrentJobHilite(): void {
    if (this.jobId !== null) this.HiliteJob(this.jobId, true);
  }

  // Starting and ending an edit

  private _StartEditFrontstageWithNewJob(details: JobDetails): Promise<void> {
    // Passed as a function, so that the request starts only when `withBusyCursor` calls it.
    const create = () => {
      Analytics.trackFeature('CLASH');
      return Utilities.RequestApplicationQuery('ClashDetection.Message.CreateClashJob', details ?? {});
    };
    return this.asyncManager.Run(() =>
      this._FetchLists()
        .Then(() => withBusyCursor(create))
        .Then(
          ({ jobId }) => {
            // The error handler is the second argument of the same `Then`. It therefore answers
            // for a failed creation, but not for errors in `_Edit`, which reports its own.
            this.jobId = jobId;
            PyxClientFx.AbstractUiState.SetValue(StateKey.EditJobId, { jobId });
            // Returned, so that the command counts as running until the job is shown and a second
            // press can't start another one.
            return this._Edit(jobId);
          },
          () => Utilities.ShowError(l10n.TEXT_ErrorCreatingJob),
        ),
    );
  }

  private _StartEditFrontstageWithExistingJob(jobId?: InstanceId | null): Promise<void> {
    // An id of 0 is refused like a missing one.
    if (!jobId) throw new Error('A JobId must be passed into _StartEditFrontstageWithExistingJob');
    this.jobId = jobId;
    Analytics.trackFeature('CLASH');
    return this.asyncManager.Run(() => this._FetchLists().Then(() => this._Edit(jobId)));
  }

  /** Never rejects: the edit goes on without the lists, and the next one asks again. */
  private _FetchLists(): Promise<void> {
    const fetchCategories = () =>
      Utilities.GetLevels({ orderBy: 'Name' }).Then((reply) => {
        this.m_categories = reply?.categoryList;
      });
    const fetchModels = () =>
      Utilities.GetModels({ sort: true, filter: '' }).Then((reply) => {
        this.m_models = reply?.modelList;
      });
    // One after the other, each only if it is not there yet. If the categories fail, the models
    // are not asked for this time. A reply without a list leaves the field unset, so that is
    // retried as well.
    return (this.m_categories ? Promise.Resolve() : fetchCategories())
      .Then(() => (this.m_models ? undefined : fetchModels()))
      .Catch(() => LOGW('ClashDetection', 'The categories and models could not be listed'));
  }

  /** Resolves when the job is shown, cannot be shown, or has been left before that. */
  private _Edit(jobId: InstanceId): Promise<void> {
    // A deletion from the jobs list leaves its mark here, and this edit would then seem to have ended in a deletion.
    PyxClientFx.AbstractUiState.SetValue(StateKey.IsReturningFromEdit, NOT_RETURNING);
    // The user may have been told of a deletion in an earlier edit; this one starts afresh.
    this.m_lostJobId = null;
    this.lastJobName = '';
    this.lastJobDescription = '';
    startTool('PyxTools', 'Select');
    startTool('TessivaneTools', 'ClearSelection');
    // A child of the edit's lifetime, so it ends either through `endOpening` or because the
    // frontstage closes first. Either way the promise below resolves and the next job command can
    // run.
    const opening = this.m_edit.CreateChild();
    const endOpening = () => opening.End();
    // Clears `jobId`, so that no dialog can open for a job without an editor, and ends the opening
    // here.
    const onRefused = () => {
      this.jobId = null;
      Utilities.ShowError(l10n.TEXT_ErrorLoadingJob);
      // The job may have just been created.
      sendToUiThread('ClashDetection.Message.RefreshJobsList', {});
      endOpening();
    };
    getManager()
      .Frontstage(EDIT_STAGE_ID)!
      .Open(null, false, ModalStageOpenMode.Push, onRefused)
      .Then((stage) => {
        // As on the model's frontstage. A phone held sideways would show only two of the commands.
        moveTaskManagerOutOfItsZone(stage, TASK_MANAGER_ID);
        this.setAWidget = stage.GetControl('ElementSetA') as JobSetWidget;
        this.setBWidget = stage.GetControl('ElementSetB') as JobSetWidget;
        // The widgets need the manager before `_Populate` gives them their criteria.
        for (const widget of [this.setAWidget, this.setBWidget]) widget.SetEditFrontstageManager(this);
        return readJob(jobId);
      })
      .Then((job) => {
        // The job no longer exists. Rejecting leads to the same message as a failed read.
        if (!job) return Promise.Reject();
        // The user may have left the editor while the job was being read. Its data must not be put
        // into the widgets then.
        if (jobId === this.jobId) this._Populate(jobId, job);
      })
      .Catch(() => Utilities.ShowError(l10n.TEXT_ErrorLoadingJob))
      .Then(endOpening);
    // Tied to the lifetime rather than to the chain above, whose replies may come long after the
    // stage has closed.
    return new Promise((resolve) => opening.Add(resolve));
  }

  private _Populate(jobId: InstanceId, job: StoredJob): void {
    // No earlier than this: the review cancels every job hilite when it closes.
    this.HiliteJob(jobId);
    this._NoteName(job);
    this.setAWidget?.PopulateJobSetData(job.setA);
    this.setBWidget?.PopulateJobSetData(job.setB);
    // The widgets are filled all the same, and one message serves for both sets.
    if (job.setA.isUnreadable || job.setB.isUnreadable) Utilities.ShowError(l10n.TEXT_ErrorLoadingJob);
  }

  /**
   * Used for the first reading and for later changes from elsewhere, so that the names compared in
   * `_Rename` and the status bar stay in step.
   */
  private _NoteName({ name, description }: StoredJob): void {
    this.lastJobName = name;
    this.lastJobDescription = description;
    sendToUiThread('ClashDetection.Message.UpdateStatusBarJobName', { jobName: name });
  }

  /** Shows what another tab has changed. Otherwise, the next change here would undo it. */
  private _FollowJob(): void {
    // The id is held on to, as the edit may end or another begin before the reply arrives.
    const { jobId } = this;
    if (jobId === null) return;
    const sets = [this.setAWidget, this.setBWidget].filter((widget) => widget !== undefined);
    const follow = (job: StoredJob | null) => {
      if (jobId !== this.jobId) return;
      if (!job) {
        // A job that can't be found has been deleted. A read that fails is different: it is only
        // logged, and the editor stays as it is.
        this._LeaveDeletedJob(jobId);
      } else if (sets.some(({ asyncManager }) => asyncManager.AsyncOperationsInProgress())) {
        // A set has begun a write since the reading started, so what was read may lack it. Showing
        // that would take the user's own change back, hence the new start.
        this._FollowJob();
      } else {
        this._NoteName(job);
        // Both calls are made in an array because `||` would leave set B out whenever set A has
        // changed.
        const haveChanged = [this.setAWidget?.Follow(job.setA), this.setBWidget?.Follow(job.setB)];
        // After the sets, since what the dialogs may offer depends on the items that the sets now
        // hold.
        this.m_addCategoriesDialog?.Follow(this._GetAvailable('category'));
        this.m_addModelsDialog?.Follow(this._GetAvailable('model'));
        if (haveChanged.includes(true)) this.RefreshCurrentJobHilite();
      }
    };
    // Writes of this tab come first, so that the job read next contains them.
    Promise.All(sets.map(({ asyncManager }) => asyncManager.WaitForAsyncs()))
      .Then(() => readJob(jobId))
      .Then(follow, () => LOGW('ClashDetection', 'The edited job could not be looked up'));
  }

  private _LeaveDeletedJob(jobId: InstanceId): void {
    // Further messages may arrive before the frontstage has closed. The user is told once for each
    // edit.
    if (jobId === this.m_lostJobId) return;
    this.m_lostJobId = jobId;
    onDeleted(false);
    Utilities.ShowError(l10n.TEXT_JobDeletedElsewhere);
  }

  /** Returns true for the edit frontstage, so later listeners are not notified. */
  private _OnClosing(stage: FrontstageImpl): boolean {
    if (stage.GetFrontstageId() !== EDIT_STAGE_ID) return false;
    const state = PyxClientFx.AbstractUiState;
    const jobId = this.jobId ?? NO_JOB_ID;
    // Made before `jobId` is cleared below, because the stored state arrives later than that.
    const wentBack: ReturnState = { isReturningFromEditFrontstage: true, path: 'BackButton', jobId };
    JobManager.ClearHilitedJobs();
    state.SetValue(StateKey.EditJobId, null);
    state.GetValue(StateKey.IsReturningFromEdit, NOT_RETURNING).Then((stored) => {
      // A deletion has already left its own mark, which must survive. In other cases the review
      // learns that job 7, say, was left by the back button.
      if (stored?.path !== 'DeleteButton') state.SetValue(StateKey.IsReturningFromEdit, wentBack);
    });
    // The hilites have just been cleared. Without this, editing the same job again would be taken
    // for a repetition and skipped.
    this.lastHilitedJobId = null;
    // Before the lifetime ends, so that whatever reacts to the end finds no edit under way.
    this.jobId = null;
    this.m_edit.End();
    // The next edit needs a lifetime that has not ended, and `_Edit` takes its child from here.
    this.m_edit = new Lifetime();
    sendToUiThread('ClashDetection.Message.RefreshJobsList', {});
    return true;
  }

  /** One at a time, and none after the editor has closed: a command may arrive later than that. */
  private _CanOpenDialog(): boolean {
    // Before the first dialog the chain gives undefined, which passes. An open dialog gives false
    // and blocks, and a closed one gives true and passes.
    return this.jobId !== null && this.m_lastDialog?.Lifetime.IsEnded !== false;
  }

  /**
   * Every dialog of the editor has to go through here, or `_CanOpenDialog` would not know of it
   * and it would outlive the edit.
   */
  private _OwnDialog<Dialog extends View>(dialog: Dialog): Dialog {
    this.m_lastDialog = dialog;
    return this.m_edit.Own(dialog);
  }

  // Renaming

  private _OpenRenameDialog(): void {
    // Copies from the time of opening, to tell what the user has changed. If the job is called A
    // then and another tab makes it B, a user who edits only the description passes B on, and no
    // name is written.
    const { jobId, lastJobName, lastJobDescription } = this;
    if (jobId === null || !this._CanOpenDialog()) return;
    // Another tab may rename the job meanwhile: what the user leaves as it was is not written.
    const save = (name: string, description: string) =>
      this._Rename(
        jobId,
        name === lastJobName ? this.lastJobName : name.trim(),
        description === lastJobDescription ? this.lastJobDescription : description.trim(),
      );
    const { TEXT_Rename: title }: Partial<Record<string, string>> = l10n;
    const dialog = new RenameDialog(save, title, this.lastJobName, this.lastJobDescription);
    this._OwnDialog(dialog).ShowCentered(screenContainer(), null, true);
  }

  private _Rename(jobId: InstanceId, name: string, description: string): void {
    // Names are trimmed before, so one of blanks alone ends here too. The description is not
    // written either.
    if (!name) {
      Utilities.ShowError(l10n.TEXT_NoEmptyJobName);
      return;
    }
    // Null stands for a value that is unchanged. The two writes don't wait for each other.
    const writes = [
      name === this.lastJobName ? null : this._WriteName(jobId, name),
      description === this.lastJobDescription ? null : this._WriteDescription(jobId, description),
    ];
    this.asyncManager.Run(() => reportWrite(Promise.All(writes.filter((write) => write !== null))));
  }

  private _WriteName(jobId: InstanceId, jobName: string): Promise<void> {
    return isJobNameTaken(jobName).Then((isTaken) => {
      // Resolves after the message, so the taken name isn't reported a second time as a failed
      // write and doesn't affect the description.
      if (isTaken) return Utilities.ShowError(sprintf(l10n.TEXT_DuplicateClashJobName, jobName));
      return JobManager.UpdateJobName(jobId, jobName).Then(() => {
        // The name is stored, but the status bar and the last name belong to another edit by now,
        // or to none.
        if (jobId !== this.jobId) return;
        this.lastJobName = jobName;
        sendToUiThread('ClashDetection.Message.UpdateStatusBar', { jobName });
        sendToUiThread('ClashDetection.Message.UpdateStatusBarJobName', { jobName });
      });
    });
  }

  private _WriteDescription(jobId: InstanceId, description: string): Promise<void> {
    return JobManager.UpdateJobDescription(jobId, description).Then(() => {
      // Noted only after the host has accepted it, so that a failed change is still seen as one
      // when the user tries again.
      if (jobId === this.jobId) this.lastJobDescription = description;
    });
  }

  // The dialogs of the sets and of the rules

  private _OpenGroupsDialog(type: GroupType): void {
    if (!this._CanOpenDialog()) return;
    const isCategory = type === 'category';
    // Each kind has its own field, through which `_FollowJob` reaches the open dialog.
    const field = isCategory ? 'm_addCategoriesDialog' : 'm_addModelsDialog';
    const dialog = new AddCategoriesOrModelsDialog(isCategory ? l10n.TEXT_AddCategories : l10n.TEXT_AddModels);
    // Bound to the dialog's lifetime, because a save can end after the dialog has been closed.
    const listAvailable = dialog.Lifetime.Bind(() => dialog.Follow(this._GetAvailable(type)));
    listAvailable();
    dialog.AddSelectedItems = (set) => {
      const widget = set === ElementSet.SetA ? this.setAWidget : this.setBWidget;
      // The type is added to each item, since an id alone doesn't tell a category from a model.
      for (const item of dialog.GetSelectedItems()) widget?.AddCriteriaItem({ ...item, type });
      widget?.SaveCriteria().Then((isStored) => {
        // The set has dropped the items, so the dialog offers them again.
        if (!isStored) listAvailable();
      });
      dialog.listView.DeselectAll();
      // The set holds the added items from here on, before they are stored, so they leave the list
      // at once and can't be added twice.
      listAvailable();
    };
    dialog.OnDestroyed = () => {
      this[field] = null;
    };
    this[field] = this._OwnDialog(dialog);
    dialog.PresentCentered(screenContainer(), DIALOG_TOP, true);
    View.SetFocusedView(dialog.listView);
    // Last, so that it keeps the focus on the hosts where it accepts it.
    dialog.searchBox.SetFocus();
  }

  /** Those that neither set holds. A category and a model may have the same id. */
  private _GetAvailable(type: GroupType): ViewedItem[] {
    // Both sets count: if A holds category 3 and B holds model 3, the category list lacks 3
    // because of A, and the model list lacks 3 because of B.
    const held = [this.setAWidget, this.setBWidget].flatMap((widget) => widget?.GetCriteriaItems() ?? []);
    const heldIds = new Set<unknown>(idsOf(held, type));
    return (type === 'category' ? this.GetCategories() : this.GetModels()).filter(({ id }) => !heldIds.has(id));
  }

  private _OpenSearchDialog(search?: EditedSearch): void {
    if (!this._CanOpenDialog()) return;
    // A search without data opens the dialog for a new one. The dialog would otherwise try to
    // parse the missing data and throw.
    const dialog = new AddAdvancedCriteriaDialog(l10n.TEXT_AdvancedSearch, this, search?.data ? search : undefined);
    dialog.OnDestroyed = () => {
      TessivaneUi.AdvancedSearchDialog = null;
      this.m_addAdvancedCriteriaDialog = null;
    };
    // Shared with code outside the editor, so it has to be taken back when the dialog is
    // destroyed.
    TessivaneUi.AdvancedSearchDialog = dialog;
    this.m_addAdvancedCriteriaDialog = this._OwnDialog(dialog);
    dialog.PresentCentered(screenContainer(), DIALOG_TOP, true);
  }

  private _OpenRulesEditor(): void {
    if (!this._CanOpenDialog()) return;
    const editor = new JobRulesEditor(this);
    editor.OnDestroyed = () => {
      this.m_jobRulesEditorDialog = null;
    };
    // Registered before the editor is ready, so no second dialog can be opened while it is being
    // prepared.
    this.m_jobRulesEditorDialog = this._OwnDialog(editor);
    // In this order: the job is chosen first, then its tolerance is set up, and the reload comes
    // last.
    const preparation = editor
      .SetSelectedJob(this.jobId)
      .Then(() => editor.InitializeTouchingTolerance())
      .Then(() => editor.Reload());
    // The editor is shown only when it is complete. If a step fails, it is destroyed without
    // having been presented.
    editor.Lifetime.Guard(preparation).Then(
      () => editor.PresentCentered(screenContainer(), DIALOG_TOP, true),
      () => editor._OnDestroy(),
    );
  }
}
