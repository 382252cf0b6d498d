import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_WorkflowStateHandler_ChangeState,
  QM_MSG_WorkflowStateHandler_GetItems,
  QM_MSG_WorkflowStateHandler_GetStates,
  QM_MSG_WorkflowStateHandler_GetWorkflowEnabledRepositories,
  QM_MSG_WorkflowStateHandler_GetWorkflows,
  QM_MSG_WorkflowStateHandler_GetWorkflowsTile,
  QM_MSG_WorkflowStateHandler_HasDefaultWorkflow,
  QM_MSG_WorkflowStateHandler_Refresh,
  QM_MSG_WorkflowStateHandler_SetupWorkflowsTile,
} from '../vocabulary/messageNames';
import type { StateChange, Workflow, WorkflowState, WorkflowsTileConfiguration } from './records';

/** Reads the document workflows of a repository and moves items between their states. */
export class WorkflowStateHandler extends BaseHandler {
  HasDefaultWorkflow(
    itemId: string,
    ...callbacks: Callbacks<{ HasDefaultWorkflow: boolean }>
  ): Promise<{ HasDefaultWorkflow: boolean }> {
    return this._Request(QM_MSG_WorkflowStateHandler_HasDefaultWorkflow, { ItemId: itemId }, callbacks);
  }

  GetWorkflows(itemId: string, ...callbacks: Callbacks<Workflow[]>): Promise<Workflow[]> {
    return this._Request(QM_MSG_WorkflowStateHandler_GetWorkflows, { ItemId: itemId }, callbacks);
  }

  GetStates(workflowId: string, ...callbacks: Callbacks<WorkflowState[]>): Promise<WorkflowState[]> {
    return this._Request(QM_MSG_WorkflowStateHandler_GetStates, { ItemId: workflowId }, callbacks);
  }

  GetWorkflowEnabledRepositories(projectId: string, ...callbacks: Callbacks<unknown[]>): Promise<unknown[]> {
    return this._Request(QM_MSG_WorkflowStateHandler_GetWorkflowEnabledRepositories, { ItemId: projectId }, callbacks);
  }

  GetWorkflowsTile(projectId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkflowStateHandler_GetWorkflowsTile, { ItemId: projectId }, callbacks);
  }

  SetupWorkflowsTile(
    rootId: string,
    configuration: WorkflowsTileConfiguration,
    ...callbacks: Callbacks<unknown>
  ): Promise<unknown> {
    const request = { ItemId: rootId, Configuration: configuration };
    return this._Request(QM_MSG_WorkflowStateHandler_SetupWorkflowsTile, request, callbacks);
  }

  GetItems(
    itemId: string,
    workflowId: string,
    stateId: string,
    ...callbacks: Callbacks<unknown[]>
  ): Promise<unknown[]> {
    const request = { ItemId: itemId, WorkflowID: workflowId, StateId: stateId };
    return this._Request(QM_MSG_WorkflowStateHandler_GetItems, request, callbacks);
  }

  ChangeState(
    itemId: string,
    itemIds: string[],
    stateAction: StateChange,
    ...callbacks: Callbacks<unknown>
  ): Promise<unknown> {
    const request = { ItemId: itemId, ItemIds: itemIds, Action: stateAction };
    return this._Request(QM_MSG_WorkflowStateHandler_ChangeState, request, callbacks);
  }

  Refresh(rootId: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_WorkflowStateHandler_Refresh, { ItemId: rootId }, callbacks);
  }
}
