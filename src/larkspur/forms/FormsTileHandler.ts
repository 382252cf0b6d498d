/*
 * Sends the requests of a forms tile, each with its view or item as ItemId, and returns the
 * framework's Promise beside the callbacks. The calls that act on a selection add the chosen ids
 * as a list, and CacheForm adds a whole form definition. No selection is kept here, so the caller
 * passes it anew each time.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_FormsTileHandler_AssociateSelectedForms,
  QM_MSG_FormsTileHandler_CacheForm,
  QM_MSG_FormsTileHandler_GetWeftlineForms,
  QM_MSG_FormsTileHandler_SyncSelectedForms,
} from '../vocabulary/messageNames';
import type { FormDefinition } from './records';

/** Lists, caches, uploads and associates the forms of a forms tile. */
export class FormsTileHandler extends BaseHandler {
  GetWeftlineForms(viewId: string, ...callbacks: CallbacksWithCompletion<unknown[]>): Promise<unknown[]> {
    return this._RequestWithCompletion(QM_MSG_FormsTileHandler_GetWeftlineForms, { ItemId: viewId }, callbacks);
  }

  CacheForm(itemId: string, formDef: FormDefinition, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(
      QM_MSG_FormsTileHandler_CacheForm,
      { ItemId: itemId, FormDef: formDef },
      callbacks,
    );
  }

  /**
   * Unlike the other calls of this class, this one is typed without a completion callback.
   */
  SyncSelectedForms(viewId: string, selectedForms: string[], ...callbacks: Callbacks<unknown>): Promise<unknown> {
    // ItemId is the view and ItemIds the forms selected in it. An empty selection is sent as it
    // is.
    return this._Request(
      QM_MSG_FormsTileHandler_SyncSelectedForms,
      { ItemId: viewId, ItemIds: selectedForms },
      callbacks,
    );
  }

  AssociateSelectedForms(
    viewId: string,
    selectedForms: string[],
    ...callbacks: CallbacksWithCompletion<unknown>
  ): Promise<unknown> {
    return this._RequestWithCompletion(
      QM_MSG_FormsTileHandler_AssociateSelectedForms,
      { ItemId: viewId, ItemIds: selectedForms },
      callbacks,
    );
  }
}
