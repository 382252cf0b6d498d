// The members, states and actions of tasks, work packages and workflows.

import { QM_REQUEST_ItemId } from './navigation';

export const QM_TaskItem_State = 'State';
export const QM_TaskItem_CheckSheetName = 'CheckSheetName';
/**
 * The value has 'Tag' in it although the name doesn't.
 */
export const QM_TaskItem_CheckSheetCode = 'CheckSheetTagCode';
export const QM_TaskItem_CheckSheetNumber = 'CheckSheetNumber';
export const QM_TaskItem_CheckSheetTag = 'CheckSheetTag';
export const QM_TaskItem_CheckSheetSystemCode = 'CheckSheetSystemCode';
export const QM_TaskItem_CheckSheetSystemName = 'CheckSheetSystemName';

export const QM_ProgressId_TasksSyncGlobal = 'Global';

/**
 * The dots are part of one flat key. They don't describe a path through nested objects.
 */
export const QM_Data_Tasks = 'QM.Data.Tasks';
export const QM_Data_Task = 'QM.Data.Task';
export const QM_Data_TaskAction_Claim = 'Claim';
/**
 * Accept and Complete are written 'Start' and 'Release' in this list, but 'Accept' and 'Complete'
 * in the QM_TaskAction_ list below. Only Claim is the same in both, so constants of one list can't
 * replace those of the other.
 */
export const QM_Data_TaskAction_Accept = 'Start';
export const QM_Data_TaskAction_Complete = 'Release';
export const QM_Data_TaskAction_Sync = 'Sync';
export const QM_Data_TaskState_Available = 'Available';
/** The host spells it this way. */
export const QM_Data_TaskState_Assigned = 'Assinged';
export const QM_Data_TaskState_Accepted = 'Accepted';
export const QM_Data_TaskState_Completed = 'Completed';
export const QM_Data_TaskState_Modified = 'Modified';
export const QM_Data_TaskState_ReadyToSync = 'ReadyToSync';
export const QM_Data_TaskState_Synced = 'Synced';
export const QM_Data_WorkPackages = 'QM.Data.WorkPackages';

/**
 * Available and Accepted equal their QM_Data_TaskState_ counterparts, while 'UserTasks' and
 * 'Inbox' occur only in this list.
 */
export const QM_TaskState_Available = 'Available';
export const QM_TaskState_UserTasks = 'UserTasks';
export const QM_TaskState_Inbox = 'Inbox';
export const QM_TaskState_Accepted = 'Accepted';

export const QM_TaskAction_Claim = 'Claim';
export const QM_TaskAction_Accept = 'Accept';
export const QM_TaskAction_Complete = 'Complete';
export const QM_TaskAction_Reject = 'Reject';
export const QM_TaskAction_Forward = 'Forward';

export const QM_JSON_Description = 'Description';
export const QM_JSON_Remark = 'Remark';
export const QM_JSON_WorkOrderName = 'WorkOrderName';
export const QM_JSON_Id = 'Id';

export const QM_RESPONSE_HasDefaultWorkflow = 'HasDefaultWorkflow';

/**
 * This is a key. The constants below that extend its name hold the actions themselves.
 */
export const QM_ChangeStateAction = 'Action';
export const QM_ItemIds = 'ItemIds';
/**
 * The ending is 'ID' here but 'Id' in QM_StateId, and a key in the wrong case finds nothing.
 */
export const QM_WorkflowId = 'WorkflowID';
export const QM_StateId = 'StateId';

export const QM_ChangeStateAction_Prev = 'Prev';
export const QM_ChangeStateAction_Next = 'Next';
export const QM_ChangeStateAction_SetFinal = 'SetFinal';
export const QM_ChangeStateAction_UnsetFinal = 'UnsetFinal';

/**
 * Taken from the request's item id instead of being written out, so workflows, states and requests
 * keep the same key. Changing it in the navigation vocabulary changes all three.
 */
export const QM_Workflow_Id = QM_REQUEST_ItemId;
export const QM_Workflow_Label = 'Label';
export const QM_Workflow_IsDefault = 'IsDefault';

export const QM_State_Id = QM_REQUEST_ItemId;
export const QM_State_Label = 'Label';

export const QM_WorkflowState_Configuration = 'Configuration';
/**
 * The value runs on without the underscore that the name has after Error.
 */
export const QM_WorkflowState_Error_FolderDoesNotExist = 'ErrorFolderDoesNotExist';

export const QM_WorkflowStateConfiguration_Repository = 'Repository';
export const QM_WorkflowStateConfiguration_Directory = 'Directory';
export const QM_WorkflowStateConfiguration_Workflow = 'Workflow';
export const QM_WorkflowStateConfiguration_State = 'State';
