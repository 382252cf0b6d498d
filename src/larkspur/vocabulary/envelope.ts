// The members of every service request and reply, and of the error object.

export const QM_RESPONSE_Data = 'Data';
export const QM_RESPONSE_Error = 'Error';

export const QM_Error_Message = 'Message';
export const QM_Error_MessageTitle = 'MessageTitle';
export const QM_Error_Description = 'Description';
export const QM_Error_DescriptionTitle = 'DescriptionTitle';
export const QM_Error_WasCanceled = 'WasCanceled';
export const QM_Error_NotFound = 'NotFound';

export const QM_MESSAGE_Id = 'Id';
export const QM_MESSAGE_Data = 'Data';

export const QM_SIGNAL_GlobalError = 'QM.GlobalError';
