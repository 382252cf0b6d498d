import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type CallbacksWithCompletion } from '../BaseHandler';
import { QM_MSG_RefreshHandler_RefreshViewCache } from '../vocabulary/messageNames';

/** Has the host read a repository listing from its server again. */
export class RefreshHandler extends BaseHandler {
  RefreshViewCache(itemId: string, ...callbacks: CallbacksWithCompletion<null>): Promise<null> {
    return this._RequestWithCompletion(QM_MSG_RefreshHandler_RefreshViewCache, { ItemId: itemId }, callbacks);
  }
}
