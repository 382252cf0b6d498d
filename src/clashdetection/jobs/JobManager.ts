import { Analytics } from '../../larkspur/Analytics';
import { sendRequest, sendWithoutReply } from '../../pyxclientfx/core/bridge/send';
import { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { Promise } from '../../pyxclientfx/core/Promise';
import { destroyView } from '../../pyxclientfx/views/helpers/destroyView';
import { ElementSet } from '../core/ElementSet';
import { isInstanceId } from '../core/ids';
import type { ElementSetUpdate, InstanceId, JobHilite, JobUpdate } from '../core/messages';
import { Utilities } from '../core/Utilities';
import { JobViewSettings, ResultViewSettings } from '../kit/viewSettings';
import { describeJobStatus, JobStatus } from './jobStatus';
import { ProgressView } from './ProgressView';

const JOB_HILITE_DELAY_MS = 500;
const HEAL_TIMEOUT_MS = 500;
const COLLISION = 0;
/** Keeps the clashing pair clear of the panels at the right and at the bottom. */
const ZOOM = { margin: { left: 0, top: 0, right: 0.25, bottom: 0.25 } };

const SPATIAL_ELEMENTS = 'SELECT el.QxInstanceId, el.GetQxClassId() FROM pyx.SpatialElement el';
const IN_MODELS = 'JOIN pyx.Model model USING pyx.ModelContainsElements WHERE model.QxInstanceId';
const IN_CATEGORIES = 'JOIN pyx.Category cat USING pyx.GeometricElement3dIsInCategory WHERE cat.QxInstanceId';

/** What selects the elements of a set. It is stored with the job, where the job editor reads it back. */
export interface JobSetCriteria {
  categoryIds: InstanceId[];
  modelIds: InstanceId[];
  /** The statement of an advanced search, or an empty text. */
  search: string;
  /** Lets the editor show that search again. */
  searchMetaData: string;
}

/** Owns the job hilites that have not been sent yet. */
let pendingHilites = new Lifetime();

/** Asks the host's engine to run a job, to change one, and to colour elements. A refusal rejects with its error data. */
export const JobManager = {
  /** Resolves when the run has ended, whatever its outcome. The user is told unless it succeeded. */
  ProcessJob(jobId: InstanceId, jobName: string): Promise<void> {
    Analytics.trackFeature('CLASH');
    const progress = new ProgressView();
    const finish = (status: JobStatus) => {
      progress.End();
      destroyView(progress);
      // The jobs list shows no status, so a run that failed or stopped early would look like a clean one.
      if (status !== JobStatus.Success) Utilities.ShowError(describeJobStatus(status).details);
    };
    return progress
      .Start(jobName)
      .Then(() => sendRequest('ClashDetection.Message.ProcessClashJob', { jobId }))
      .Then(
        (reply) => finish(reply?.statusCode ?? JobStatus.Success),
        () => finish(JobStatus.Error),
      );
  },

  UpdateJobName: (jobId: InstanceId, Name: string) => updateJob({ jobId, Name }),
  UpdateJobDescription: (jobId: InstanceId, Description: string) => updateJob({ jobId, Description }),
  UpdateJobIsShared: (jobId: InstanceId, IsShared: boolean) => updateJob({ jobId, IsShared }),
  UpdateSuppressTouching: (jobId: InstanceId, SuppressTouching: boolean) => updateJob({ jobId, SuppressTouching }),
  UpdateTouchingTolerance: (jobId: InstanceId, TouchingTolerance: number) => updateJob({ jobId, TouchingTolerance }),

  /** Rejects, and sends nothing, if a model or category id is not a whole number. */
  UpdateJobSetCriteria(jobId: InstanceId, setType: ElementSet, criteria: JobSetCriteria): Promise<unknown> {
    try {
      const ProjectQxSql = elementStatement(criteria.modelIds, criteria.categoryIds, criteria.search);
      return updateSet(jobId, setType, { ExtendedData: JSON.stringify(criteria), ProjectQxSql });
    } catch (failure) {
      return Promise.Reject(failure);
    }
  },

  UpdateJobSetSelfCheck(jobId: InstanceId, setType: ElementSet, SelfCheck: boolean): Promise<unknown> {
    return updateSet(jobId, setType, { SelfCheck });
  },

  UpdateJobSetClearance(jobId: InstanceId, setType: ElementSet, Clearance: number): Promise<unknown> {
    return updateSet(jobId, setType, { Clearance });
  },

  HiliteResult(clashResultType: unknown, [idA, idB]: readonly InstanceId[], shouldZoom?: boolean): Promise<unknown> {
    const look = ResultViewSettings;
    return sendRequest('ClashDetection.Message.HiliteClashResults', {
      healTimeout: HEAL_TIMEOUT_MS,
      background: { color: look.background, isHidden: !look.showBackground },
      results: [{ idA, idB, isHard: clashResultType === COLLISION }],
      setA: { hardColor: look.hardClashA, clearanceColor: look.clearanceClashA, isHidden: !look.showA },
      setB: { hardColor: look.hardClashB, clearanceColor: look.clearanceClashB, isHidden: !look.showB },
      zoom: shouldZoom ? ZOOM : undefined,
    });
  },

  ClearHilitedResult(): Promise<unknown> {
    return sendRequest('ClashDetection.Message.HiliteClashResults', { stopHilite: true });
  },

  /** Sends the hilite half a second later, with the settings as they are now. */
  HiliteJobs(selectedJobIds: readonly InstanceId[]): void {
    const look = JobViewSettings;
    const hilite: JobHilite = {
      background: { color: look.background, isHidden: !look.showBackground },
      jobIds: [...selectedJobIds],
      setA: { color: look.setALittleEndian, isHidden: !look.showA },
      setB: { color: look.setBLittleEndian, isHidden: !look.showB },
    };
    pendingHilites.Delay(JOB_HILITE_DELAY_MS, () => sendWithoutReply('ClashDetection.Message.HiliteClashJobs', hilite));
  },

  /** Also cancels the hilites that are still waiting, which would otherwise turn it on again. */
  ClearHilitedJobs(): Promise<unknown> {
    pendingHilites.End();
    pendingHilites = new Lifetime();
    return sendRequest('ClashDetection.Message.HiliteClashJobs', { stopHilite: true });
  },

  _UpdateJob: updateJob,
  _GetUpdateJobSetCriteriaQuery: elementStatement,
};

function updateJob(update: JobUpdate): Promise<unknown> {
  return sendRequest('ClashDetection.Message.UpdateClashJob', update);
}

function updateSet(jobId: InstanceId, setType: ElementSet, change: ElementSetUpdate): Promise<unknown> {
  return updateJob(setType === ElementSet.SetA ? { jobId, ElementSetA: change } : { jobId, ElementSetB: change });
}

/** The statement that yields the elements of a set; empty for a set without criteria. */
function elementStatement(models: readonly InstanceId[], categories: readonly InstanceId[], search: string): string {
  return [selectByIds(IN_MODELS, models), selectByIds(IN_CATEGORIES, categories), search]
    .filter(Boolean)
    .join(' UNION ');
}

/** The ids become part of the statement's text, and may come from a job that someone else has shared. */
function selectByIds(condition: string, ids: readonly InstanceId[]): string {
  if (!ids.every(isInstanceId)) throw new Error('The criteria contain an id that is not a whole number');
  return ids.length > 0 ? `${SPATIAL_ELEMENTS} ${condition} IN (${ids.join(',')})` : '';
}
