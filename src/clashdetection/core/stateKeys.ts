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
