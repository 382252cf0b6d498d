/*
 * Sends the host one request for each operation on a document or folder, with the target named by
 * `ItemId`. Where a method takes `onCompleted`, it runs before the success or error callback, and
 * also after `Detach`, so a screen can end its busy state there. The class itself remembers
 * nothing between calls, neither what was copied nor what is checked out.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import type { NavigationItem } from '../repositories/records';
import {
  QM_MSG_FileOperationsHandler_CheckIn,
  QM_MSG_FileOperationsHandler_CheckOut,
  QM_MSG_FileOperationsHandler_Copy,
  QM_MSG_FileOperationsHandler_CreateVersion,
  QM_MSG_FileOperationsHandler_Delete,
  QM_MSG_FileOperationsHandler_Free,
  QM_MSG_FileOperationsHandler_GetCheckedOutList,
  QM_MSG_FileOperationsHandler_NewFolder,
  QM_MSG_FileOperationsHandler_Paste,
  QM_MSG_FileOperationsHandler_UpdateCheckedOutFile,
  QM_MSG_FileOperationsHandler_UpdateServerCopy,
} from '../vocabulary/messageNames';

/** Changes the documents and folders on a repository's server. */
export class FileOperationsHandler extends BaseHandler {
  /**
   * The callbacks go by position, so a caller that wants only the completion passes nulls for the
   * others: `CreateVersion(id, '2', null, null, done)`.
   */
  CreateVersion(itemId: string, version: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(
      QM_MSG_FileOperationsHandler_CreateVersion,
      { ItemId: itemId, Version: version },
      callbacks,
    );
  }

  NewFolder(itemId: string, name: string, description: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    // The folder's name travels as `Label`, the field that the operation's request type declares.
    const request = { ItemId: itemId, Label: name, Description: description };
    return this._Request(QM_MSG_FileOperationsHandler_NewFolder, request, callbacks);
  }

  /**
   * Two checkouts may wait at once, told apart by request number: if they were sent as 7 and 8, a
   * reply with the `Id` "8" settles only the second. A reply without an id settles both.
   */
  CheckOut(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_CheckOut, { ItemId: itemId }, callbacks);
  }

  CheckIn(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_CheckIn, { ItemId: itemId }, callbacks);
  }

  UpdateServerCopy(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_UpdateServerCopy, { ItemId: itemId }, callbacks);
  }

  Free(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_Free, { ItemId: itemId }, callbacks);
  }

  /**
   * The view's id travels in the ordinary `ItemId` field.
   */
  GetCheckedOutList(
    viewId: string,
    ...callbacks: CallbacksWithCompletion<NavigationItem[]>
  ): Promise<NavigationItem[]> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_GetCheckedOutList, { ItemId: viewId }, callbacks);
  }

  /**
   * Sends the request at once without asking the user, so a caller that wants a confirmation must
   * get it first.
   */
  Delete(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_Delete, { ItemId: itemId }, callbacks);
  }

  Copy(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_Copy, { ItemId: itemId }, callbacks);
  }

  /**
   * Sends only this id and not that of the copied item, so the host has to know what an earlier
   * `Copy` named.
   */
  Paste(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): Promise<unknown> {
    return this._RequestWithCompletion(QM_MSG_FileOperationsHandler_Paste, { ItemId: itemId }, callbacks);
  }

  /**
   * Like `NewFolder`, this takes no `onCompleted`, so after `Detach` a reply calls nothing and the
   * promise stays pending.
   */
  UpdateCheckedOutFile(itemId: string, filePath: string, ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(
      QM_MSG_FileOperationsHandler_UpdateCheckedOutFile,
      { ItemId: itemId, FilePath: filePath },
      callbacks,
    );
  }
}
