/*
 * Deletes one job in a chain of steps: find its id, ask the host whether the job is synced and, if
 * it is, ask the user, then send the deletion through the given AsyncManager. Without an id, or
 * without the user's consent, the chain ends before a deletion is sent. After a successful
 * deletion the UI state is reset first; then either the editor is left or the lists are told to
 * reload.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { sendToUiThread } from '../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGW } from '../../pyxclientfx/core/log';
import { Promise } from '../../pyxclientfx/core/Promise';
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import type { AsyncManager } from '../core/AsyncManager';
import { l10n } from '../core/l10n';
import type { InstanceId } from '../core/messages';
import { NO_JOB_ID, type ReturnState, StateKey } from '../core/stateKeys';
import { Utilities } from '../core/Utilities';
import type { ClashJobsWidget } from '../jobs/ClashJobsWidget';
import { JobManager } from '../jobs/JobManager';
import { JOBS_WIDGET_ID } from '../jobs/showProcessedJob';
import { EDIT_STAGE_ID } from './JobEditor';
import { withBusyCursor } from './storedJob';

const DELETED: ReturnState = { isReturningFromEditFrontstage: true, path: 'DeleteButton', jobId: NO_JOB_ID };

/** Deletes a job, after a warning if others may use it. Without an id it deletes the job that has just been created. */
export function deleteJob(
  givenId: InstanceId | null,
  isFromJobsList: boolean,
  asyncManager: AsyncManager,
): Promise<void> {
  const remove = (jobId: InstanceId) => {
    const request = () =>
      Utilities.RequestApplicationQuery('ClashDetection.Message.DeleteClashJob', { jobIds: [jobId] });
    const deletion = asyncManager.Run(() => withBusyCursor(request));
    // The open stage may have no jobs list. The deletion then goes on without a row to cover.
    const widget = getManager().Frontstage()?.GetControl(JOBS_WIDGET_ID) as ClashJobsWidget | undefined;
    widget?.listView.CoverDeletedJob(jobId, deletion);
    // Both outcomes are handled here, so a refused deletion shows its own alert and does not reach
    // the Catch below, which serves the steps before it.
    return deletion.Then(
      () => onDeleted(isFromJobsList),
      () => Utilities.ShowError(l10n.TEXT_ErrorDeletingJob),
    );
  };
  return findJobId(givenId)
    .Then((jobId) => (jobId ? askIfSynced([jobId], () => remove(jobId)) : undefined))
    .Catch(() => LOGW('ClashDetection', 'The job was not deleted, because it could not be checked'));
}

function findJobId(givenId: InstanceId | null): Promise<InstanceId | undefined> {
  if (givenId) return Promise.Resolve(givenId);
  const read = PyxClientFx.AbstractUiState.GetValue<{ jobId: InstanceId } | null>(StateKey.EditJobId, null);
  return read.Then((edited) => edited?.jobId);
}

function askIfSynced(jobIds: InstanceId[], proceed: () => Promise<void>): Promise<void> {
  return Utilities.RequestApplicationQuery('ClashDetection.Message.IsClashjobSynced', { jobIds }).Then((isSynced) => {
    if (!isSynced) return proceed();
    // The returned promise does not wait for the answer. A confirmed deletion runs on its own and
    // reports its own failure.
    Dialog.Confirm(l10n.TEXT_DeleteJobWarning, (isConfirmed) => isConfirmed && proceed(), l10n.Text_Warning);
  });
}

/** Leaves the editor of a job that is deleted, or reloads the lists that show it. */
export function onDeleted(isFromJobsList: boolean): void {
  JobManager.ClearHilitedJobs();
  PyxClientFx.AbstractUiState.SetValue(StateKey.EditJobId, null);
  // This state names no job, which keeps the review from offering the deleted one for a run.
  PyxClientFx.AbstractUiState.SetValue(StateKey.IsReturningFromEdit, DELETED);
  const stage = getManager().Frontstage();
  // The user may have gone back to the review while the job was being deleted.
  if (!isFromJobsList && stage?.GetFrontstageId() === EDIT_STAGE_ID) {
    stage.PreviousStage?.Open();
    return;
  }
  sendToUiThread('ClashDetection.Message.RefreshJobsList', {});
  sendToUiThread('ClashDetection.Message.RefreshDataAndReloadTable');
}
