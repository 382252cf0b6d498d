/*
 * Asks the host about single files, has it fetch them and cancels such fetches. Each call is one
 * independent request, whose reply settles the returned promise. The class keeps no record of
 * running retrievals, so a cancellation either names its file by `ItemId` or leaves the choice to
 * the host.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import type { NavigationItem } from '../repositories/records';
import {
  QM_MSG_FileHandler_CancelCurrentRetrieveFile,
  QM_MSG_FileHandler_CancelRetrieveFile,
  QM_MSG_FileHandler_FindInstanceByTrackableFileName,
  QM_MSG_FileHandler_GetFileInfo,
  QM_MSG_FileHandler_GetTrackableFileName,
  QM_MSG_FileHandler_GetWorkingDirectory,
  QM_MSG_FileHandler_RetrieveFile,
} from '../vocabulary/messageNames';
import type { FileInfo } from './records';

/** Reads information about repository files and brings them into the local cache. */
export class FileHandler extends BaseHandler {
  GetFileInfo(itemId: string, ...callbacks: Callbacks<FileInfo>): Promise<FileInfo> {
    return this._Request(QM_MSG_FileHandler_GetFileInfo, { ItemId: itemId }, callbacks);
  }

  GetTrackableFileName(itemId: string, ...callbacks: Callbacks<string>): Promise<string> {
    return this._Request(QM_MSG_FileHandler_GetTrackableFileName, { ItemId: itemId }, callbacks);
  }

  /**
   * Goes from a path to a repository item, whereas the other lookups here start from an item's id.
   */
  FindInstanceByTrackableFileName(filePath: string, ...callbacks: Callbacks<NavigationItem>): Promise<NavigationItem> {
    return this._Request(QM_MSG_FileHandler_FindInstanceByTrackableFileName, { FilePath: filePath }, callbacks);
  }

  GetWorkingDirectory(itemId: string, ...callbacks: Callbacks<string>): Promise<string> {
    return this._Request(QM_MSG_FileHandler_GetWorkingDirectory, { ItemId: itemId }, callbacks);
  }

  /** Returns the file's local path. `ProgressManager` reports the download under the item's id. */
  RetrieveFile(
    itemId: string,
    destinationDir: string | null | undefined,
    ...callbacks: Callbacks<string>
  ): Promise<string> {
    // A null or undefined `destinationDir` is passed on as it is; no default folder is filled in
    // here.
    return this._Request(QM_MSG_FileHandler_RetrieveFile, { ItemId: itemId, TargetPath: destinationDir }, callbacks);
  }

  /**
   * The reply to this request doesn't settle the promise of the `RetrieveFile` call, which waits
   * for a reply of its own type.
   */
  CancelRetrieveFile(itemId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_FileHandler_CancelRetrieveFile, { ItemId: itemId }, callbacks);
  }

  /**
   * Sends no id, so the host decides which retrieval is the current one.
   */
  CancelCurrentRetrieveFile(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_FileHandler_CancelCurrentRetrieveFile, {}, callbacks);
  }
}
