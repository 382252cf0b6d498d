import type { InstanceId } from './messages';

/** The keys of the abstract UI state that the clash screens share with each other and with the host. */
export const StateKey = {
  /** True from the opening of any frontstage until any starts to close. Hosts know the key in this spelling. */
  FrontstageOpened: 'ClashDetection.State.FronstStageOpened',
  /** Set by the host. No results are shown while it is false. */
  IsUiEnabled: 'ClashDetection.IsClashDetectionUiEnabled',
  IsClashContext: 'ClashDetection.IsClashContext',
  IsProjectConnected: 'ClashDetection.State.IsProjectConnected',
  IsReturningFromEdit: 'ClashDetection.IsReturningFromEditFrontstage',
  IsSyncActive: 'ClashDetection.State.IsSyncActive',
  OpenRedlineStage: 'ClashDetection.State.OpenRedlineFrontStage',
  OpenScreenshotStage: 'ClashDetection.State.OpenScreenShotFrontStage',
  /** The engine stops its run when this is true. */
  RequestCancel: 'ClashDetection.Progress.RequestCancel',
  SelectedResult: 'ClashDetection.SelectedResult',
  EditJobId: 'ClashDetection.EditJobId',
  DefaultName: 'ClashDetection.DefaultName',
  JobDescription: 'ClashDetection.JobDescription',
} as const;

/** The value of `StateKey.IsReturningFromEdit`: how the job editor was left. The review reads it once. */
export interface ReturnState {
  isReturningFromEditFrontstage: boolean;
  path: 'BackButton' | 'DeleteButton' | '';
  jobId: InstanceId;
}

export const NO_JOB_ID = -1;
export const NOT_RETURNING: ReturnState = { isReturningFromEditFrontstage: false, path: '', jobId: NO_JOB_ID };
