/*
 * Turns each call into one message to the host that names its object by `ItemId`, and hands the
 * caller's callbacks to the messenger. The promise from the base class is dropped, so a caller
 * can't wait for a result or catch an error; without `onError`, a failure goes to the default
 * error handler. The calls that import, synchronise or delete also take `onCompleted`, while the
 * two that only read don't.
 */
import { BaseHandler, type Callbacks, type CallbacksWithCompletion } from '../BaseHandler';
import {
  QM_MSG_CustomFileImportHandler_DeleteCacheFile,
  QM_MSG_CustomFileImportHandler_GetAttachedFiles,
  QM_MSG_CustomFileImportHandler_GetAttachmentHostClass,
  QM_MSG_CustomFileImportHandler_ImportFilesWithHostClass,
  QM_MSG_CustomFileImportHandler_SyncAllImportedFiles,
  QM_MSG_CustomFileImportHandler_SyncImportedFile,
  QM_MSG_CustomFileImportHandler_SyncLinkedObjects,
} from '../vocabulary/messageNames';
import type { FileImport } from './records';

/** Imports and synchronises the files attached to an object. Results arrive through the callbacks only. */
export class CustomFileImportHandler extends BaseHandler {
  /**
   * `parentId` travels as `ItemId`, and `hostClassInfo` is passed on without being looked at.
   */
  ImportFilesWithHostClass(
    parentId: string,
    newFiles: FileImport[],
    hostClassInfo: unknown,
    ...callbacks: CallbacksWithCompletion<unknown>
  ): void {
    const request = { ItemId: parentId, FilesToImport: newFiles, HostClassInfo: hostClassInfo };
    // A rejection of the ignored promise needs no handling here, because `SendMessage` attaches
    // its own `Catch`.
    this._RequestWithCompletion(QM_MSG_CustomFileImportHandler_ImportFilesWithHostClass, request, callbacks);
  }

  SyncImportedFile(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): void {
    this._RequestWithCompletion(QM_MSG_CustomFileImportHandler_SyncImportedFile, { ItemId: itemId }, callbacks);
  }

  SyncAllImportedFiles(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): void {
    this._RequestWithCompletion(QM_MSG_CustomFileImportHandler_SyncAllImportedFiles, { ItemId: itemId }, callbacks);
  }

  SyncLinkedObjects(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): void {
    this._RequestWithCompletion(QM_MSG_CustomFileImportHandler_SyncLinkedObjects, { ItemId: itemId }, callbacks);
  }

  DeleteCacheFile(itemId: string, ...callbacks: CallbacksWithCompletion<unknown>): void {
    this._RequestWithCompletion(QM_MSG_CustomFileImportHandler_DeleteCacheFile, { ItemId: itemId }, callbacks);
  }

  /**
   * Takes no `onCompleted`, so a reply that arrives after `Detach` reaches no callback at all.
   */
  GetAttachedFiles(itemId: string, ...callbacks: Callbacks<unknown[]>): void {
    this._Request(QM_MSG_CustomFileImportHandler_GetAttachedFiles, { ItemId: itemId }, callbacks);
  }

  GetAttachmentHostClass(itemId: string, ...callbacks: Callbacks<unknown>): void {
    this._Request(QM_MSG_CustomFileImportHandler_GetAttachmentHostClass, { ItemId: itemId }, callbacks);
  }
}
