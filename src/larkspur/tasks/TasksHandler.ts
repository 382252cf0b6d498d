import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_TasksHandler_GetLinkedObjects,
  QM_MSG_TasksHandler_GetRemoteId,
  QM_MSG_TasksHandler_GetSubSystems,
  QM_MSG_TasksHandler_GetSystems,
  QM_MSG_TasksHandler_GetTask,
  QM_MSG_TasksHandler_GetTasksByState,
  QM_MSG_TasksHandler_GetTasksByStateFilterSystem,
  QM_MSG_TasksHandler_GetUserInfo,
  QM_MSG_TasksHandler_IsCheckSheetComplete,
  QM_MSG_TasksHandler_PerformDataSync,
  QM_MSG_TasksHandler_PerformTaskAction,
  QM_MSG_TasksHandler_PerformTaskFunction,
  QM_MSG_TasksHandler_RefreshTasksByState,
  QM_MSG_TasksHandler_RefreshTasksByStateAndSystem,
  QM_MSG_TasksHandler_SyncTaskActions,
} from '../vocabulary/messageNames';
import type { TaskListState, TaskRecord } from './records';

/** Lists the work tasks of a repository and performs actions on them. */
export class TasksHandler extends BaseHandler {
  GetUserInfo(repositoryId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_GetUserInfo, { ItemId: repositoryId }, callbacks);
  }

  GetSystems(repositoryId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_TasksHandler_GetSystems, { ItemId: repositoryId }, callbacks);
  }

  GetSubSystems(systemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_TasksHandler_GetSubSystems, { ItemId: systemId }, callbacks);
  }

  GetTasksByState(
    repositoryId: string,
    taskState: TaskListState,
    ...callbacks: Callbacks<TaskRecord[]>
  ): Promise<TaskRecord[]> {
    return this._Request(
      QM_MSG_TasksHandler_GetTasksByState,
      { ItemId: repositoryId, TaskState: taskState },
      callbacks,
    );
  }

  GetTasksByStateFilterSystem(
    systemId: string,
    taskState: TaskListState,
    ...callbacks: Callbacks<TaskRecord[]>
  ): Promise<TaskRecord[]> {
    return this._Request(
      QM_MSG_TasksHandler_GetTasksByStateFilterSystem,
      { ItemId: systemId, TaskState: taskState },
      callbacks,
    );
  }

  RefreshTasksByState(
    repositoryId: string,
    taskState: TaskListState,
    ...callbacks: Callbacks<TaskRecord[]>
  ): Promise<TaskRecord[]> {
    return this._Request(
      QM_MSG_TasksHandler_RefreshTasksByState,
      { ItemId: repositoryId, TaskState: taskState },
      callbacks,
    );
  }

  RefreshTasksByStateAndSystem(
    systemId: string,
    taskState: TaskListState,
    ...callbacks: Callbacks<TaskRecord[]>
  ): Promise<TaskRecord[]> {
    return this._Request(
      QM_MSG_TasksHandler_RefreshTasksByStateAndSystem,
      { ItemId: systemId, TaskState: taskState },
      callbacks,
    );
  }

  public ClaimTask(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_PerformTaskAction, { ItemId: itemId, TaskAction: 'Claim' }, callbacks);
  }

  public AcceptTask(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_PerformTaskAction, { ItemId: itemId, TaskAction: 'Accept' }, callbacks);
  }

  public CompleteTask(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_PerformTaskAction, { ItemId: itemId, TaskAction: 'Complete' }, callbacks);
  }

  public SyncTask(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_PerformTaskAction, { ItemId: itemId, TaskAction: 'Sync' }, callbacks);
  }

  SyncTaskActions(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_SyncTaskActions, { ItemId: itemId }, callbacks);
  }

  PerformTaskFunction(itemId: string, taskFunction: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(
      QM_MSG_TasksHandler_PerformTaskFunction,
      { ItemId: itemId, TaskFunction: taskFunction },
      callbacks,
    );
  }

  SyncData(itemId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_TasksHandler_PerformDataSync, { ItemId: itemId, TaskAction: 'SyncData' }, callbacks);
  }

  IsCheckSheetComplete(itemId: string, ...callbacks: Callbacks<boolean>): Promise<boolean> {
    return this._Request(QM_MSG_TasksHandler_IsCheckSheetComplete, { ItemId: itemId }, callbacks);
  }

  public GetTaskDetails(itemId: string, ...callbacks: Callbacks<TaskRecord>): Promise<TaskRecord> {
    return this._Request(QM_MSG_TasksHandler_GetTask, { ItemId: itemId }, callbacks);
  }

  GetLinkedObjects(itemId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_TasksHandler_GetLinkedObjects, { ItemId: itemId }, callbacks);
  }

  GetRemoteId(itemId: string, ...callbacks: Callbacks<string>): Promise<string> {
    return this._Request(QM_MSG_TasksHandler_GetRemoteId, { ItemId: itemId }, callbacks);
  }
}
