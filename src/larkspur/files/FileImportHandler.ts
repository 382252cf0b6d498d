/*
 * Runs an import as an exchange with the host that can take several rounds. An import call replies
 * with an `ImportResult`, whose `FileImportIssues` need a decision. The caller sets `Action` on
 * each issue and sends them back through a resolve method, which replies with an `ImportResult`
 * again. Nothing is kept here between the rounds, so the caller must hold on to the issues.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_FileImportHandler_ImportAndSyncOnlyFiles,
  QM_MSG_FileImportHandler_ImportFiles,
  QM_MSG_FileImportHandler_ResolveIssues,
  QM_MSG_FileImportHandler_SyncFiles,
} from '../vocabulary/messageNames';
import type { FileImport, FileImportIssue, ImportResult } from './records';

/** Imports local files into a repository folder and resolves the issues that an import reports. */
export class FileImportHandler extends BaseHandler {
  /**
   * Issues arrive in a successful reply, so `onSuccess` has to look for them, and the list may be
   * missing.
   */
  ImportFiles(parentId: string, newFiles: FileImport[], ...callbacks: Callbacks<ImportResult>): Promise<ImportResult> {
    return this._Request(
      QM_MSG_FileImportHandler_ImportFiles,
      { ItemId: parentId, FilesToImport: newFiles },
      callbacks,
    );
  }

  ImportAndSyncOnlyFiles(
    parentId: string,
    newFiles: FileImport[],
    ...callbacks: Callbacks<ImportResult>
  ): Promise<ImportResult> {
    return this._Request(
      QM_MSG_FileImportHandler_ImportAndSyncOnlyFiles,
      { ItemId: parentId, FilesToImport: newFiles },
      callbacks,
    );
  }

  /** Applies each issue's `Action`, then synchronises all files. */
  ResolveIssues(resolvedIssues: FileImportIssue[], ...callbacks: Callbacks<ImportResult>): Promise<ImportResult> {
    // Both resolve methods send the same message, and only this flag tells the host which files to
    // synchronise.
    const request = { FileImportIssues: resolvedIssues, SyncAllFiles: true };
    return this._Request(QM_MSG_FileImportHandler_ResolveIssues, request, callbacks);
  }

  /** Applies each issue's `Action`, then synchronises only the files of these issues. */
  ResolveAndSyncOnlyIssues(
    resolvedIssues: FileImportIssue[],
    ...callbacks: Callbacks<ImportResult>
  ): Promise<ImportResult> {
    const request = { FileImportIssues: resolvedIssues, SyncAllFiles: false };
    return this._Request(QM_MSG_FileImportHandler_ResolveIssues, request, callbacks);
  }

  /**
   * Takes file ids, not the `FileImport` entries that the import calls take.
   */
  SyncFiles(fileIdsToSync: string[], ...callbacks: Callbacks<unknown>): Promise<unknown> {
    return this._Request(QM_MSG_FileImportHandler_SyncFiles, { FileIdsToSync: fileIdsToSync }, callbacks);
  }
}
