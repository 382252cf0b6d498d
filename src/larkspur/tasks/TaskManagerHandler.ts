import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_TaskManagerHandler_CancelAllTasks,
  QM_MSG_TaskManagerHandler_CancelTasks,
} from '../vocabulary/messageNames';

/** Cancels the host's running background work. It is unrelated to the task manager of the configurable UI. */
export class TaskManagerHandler extends BaseHandler {
  CancelTasks(itemId: string, ...callbacks: CallbacksWithCompletion<null>): Promise<null> {
    return this._RequestWithCompletion(QM_MSG_TaskManagerHandler_CancelTasks, { ItemId: itemId }, callbacks);
  }

  public CancelOperation(...callbacks: CallbacksWithCompletion<null>): Promise<null> {
    return this._RequestWithCompletion(QM_MSG_TaskManagerHandler_CancelAllTasks, {}, callbacks);
  }
}
