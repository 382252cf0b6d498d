import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ItemRequest, Operation } from '../envelope';
import type {
  StateChange,
  TaskAction,
  TaskListState,
  TaskRecord,
  Workflow,
  WorkflowState,
  WorkflowsTileConfiguration,
} from './records';

/** The request and reply of each operation of the task, work package and workflow services. */
export interface TaskOperations {
  'QM.TasksHandler.GetUserInfo': Operation<ItemRequest, unknown>;
  'QM.TasksHandler.GetSystems': Operation<ItemRequest, unknown[]>;
  'QM.TasksHandler.GetSubSystems': Operation<ItemRequest, unknown[]>;
  'QM.TasksHandler.GetTasksByState': Operation<{ ItemId: string; TaskState: TaskListState }, TaskRecord[]>;
  'QM.TasksHandler.GetTasksByStateFilterSystem': Operation<{ ItemId: string; TaskState: TaskListState }, TaskRecord[]>;
  'QM.TasksHandler.RefreshTasksByState': Operation<{ ItemId: string; TaskState: TaskListState }, TaskRecord[]>;
  'QM.TasksHandler.RefreshTasksByStateAndSystem': Operation<{ ItemId: string; TaskState: TaskListState }, TaskRecord[]>;
  'QM.TasksHandler.PerformTaskAction': Operation<{ ItemId: string; TaskAction: TaskAction }, unknown>;
  'QM.TasksHandler.SyncTaskActions': Operation<ItemRequest, unknown>;
  'QM.TasksHandler.PerformTaskFunction': Operation<{ ItemId: string; TaskFunction: string }, unknown>;
  'QM.TasksHandler.PerformDataSync': Operation<{ ItemId: string; TaskAction: 'SyncData' }, unknown>;
  'QM.TasksHandler.IsCheckSheetComplete': Operation<ItemRequest, boolean>;
  'QM.TasksHandler.GetTask': Operation<ItemRequest, TaskRecord>;
  'QM.TasksHandler.GetLinkedObjects': Operation<ItemRequest, unknown[]>;
  'QM.TasksHandler.GetRemoteId': Operation<ItemRequest, string>;

  'QM.TaskManagerHandler.CancelTasks': Operation<ItemRequest, null>;
  'QM.TaskManagerHandler.CancelAllTasks': Operation<NoData, null>;

  'QM.WorkPackageHandler.GetWorkPackage': Operation<ItemRequest, unknown>;
  'QM.WorkPackageHandler.GetCSWorkPackage': Operation<ItemRequest, unknown>;
  'QM.WorkPackageHandler.GetAttachedObjects': Operation<ItemRequest, unknown[]>;
  'QM.WorkPackageHandler.RefreshNavigationItem': Operation<ItemRequest, unknown>;
  'QM.WorkPackageHandler.GetLinkedObjects': Operation<ItemRequest, unknown[]>;
  'QM.WorkPackageHandler.GetWorkPackageContents': Operation<ItemRequest, unknown[]>;

  'QM.WorkflowStateHandler.HasDefaultWorkflow': Operation<ItemRequest, { HasDefaultWorkflow: boolean }>;
  'QM.WorkflowStateHandler.GetWorkflows': Operation<ItemRequest, Workflow[]>;
  'QM.WorkflowStateHandler.GetStates': Operation<ItemRequest, WorkflowState[]>;
  'QM.WorkflowStateHandler.GetWorkflowEnabledRepositories': Operation<ItemRequest, unknown[]>;
  'QM.WorkflowStateHandler.GetWorkflowsTile': Operation<ItemRequest, unknown>;
  'QM.WorkflowStateHandler.SetupWorkflowsTile': Operation<
    { ItemId: string; Configuration: WorkflowsTileConfiguration },
    unknown
  >;
  'QM.WorkflowStateHandler.GetItems': Operation<{ ItemId: string; WorkflowID: string; StateId: string }, unknown[]>;
  'QM.WorkflowStateHandler.ChangeState': Operation<{ ItemId: string; ItemIds: string[]; Action: StateChange }, unknown>;
  'QM.WorkflowStateHandler.Refresh': Operation<ItemRequest, unknown>;
}
