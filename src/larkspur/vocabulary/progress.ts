// The progress signal, its members and its actions.

export const QM_SIGNAL_ProgressHandler_Progress = 'QM.ProgressHandler.Progress';

/**
 * Property keys of the signal's data.
 */
export const QM_Progress_Id = 'Id';
/**
 * The key is 'Progress' although the constant ends in Value, so the string can't be inferred from
 * the name.
 */
export const QM_Progress_Value = 'Progress';
export const QM_Progress_Action = 'Action';

export const QM_ProgressAction_Favorite = 'Favorite';
export const QM_ProgressAction_Retrieve = 'Retrieve';
export const QM_ProgressAction_Sync = 'Sync';

export const QM_ProgressValue_Finalize = 'Finalize';
