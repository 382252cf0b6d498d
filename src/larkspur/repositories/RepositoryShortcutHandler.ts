import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import type { FormDefinition } from '../forms/records';
import {
  QM_MSG_RepositoryShortcutHandler_CreateRepository,
  QM_MSG_RepositoryShortcutHandler_CreateShortcut,
  QM_MSG_RepositoryShortcutHandler_DeleteRepository,
  QM_MSG_RepositoryShortcutHandler_DeleteShortcut,
  QM_MSG_RepositoryShortcutHandler_GetFormsEnabledRepositories,
  QM_MSG_RepositoryShortcutHandler_GetLocalRepositories,
  QM_MSG_RepositoryShortcutHandler_GetRemoteRepositories,
  QM_MSG_RepositoryShortcutHandler_GetRepository,
  QM_MSG_RepositoryShortcutHandler_GetRepositoryInfo,
  QM_MSG_RepositoryShortcutHandler_GetShortcut,
  QM_MSG_RepositoryShortcutHandler_GetShortcuts,
  QM_MSG_RepositoryShortcutHandler_UpdateRepository,
  QM_MSG_RepositoryShortcutHandler_UpdateShortcut,
  QM_MSG_RepositoryShortcutHandler_VerifyOlvikUserAccess,
} from '../vocabulary/messageNames';
import type { RepositoryRecord, ShortcutLists, ShortcutRecord } from './records';

/** Lists, creates, edits and deletes a project's repository connections and the shortcuts into them. */
export class RepositoryShortcutHandler extends BaseHandler {
  GetLocalRepositories(...callbacks: Callbacks<RepositoryRecord[]>): Promise<RepositoryRecord[]> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_GetLocalRepositories, {}, callbacks);
  }

  /** Lists what a server offers. Validate the certificate: the user's password goes to this server next. */
  GetRemoteRepositories(
    serverUrl: string,
    doValidateCertificate: boolean,
    ...callbacks: Callbacks<RepositoryRecord[]>
  ): Promise<RepositoryRecord[]> {
    const request = { ServerUrl: serverUrl, DoValidateCertificate: doValidateCertificate };
    return this._Request(QM_MSG_RepositoryShortcutHandler_GetRemoteRepositories, request, callbacks);
  }

  GetRepositoryInfo(itemId: string, ...callbacks: Callbacks<RepositoryRecord>): void {
    this._Request(QM_MSG_RepositoryShortcutHandler_GetRepositoryInfo, { ItemId: itemId }, callbacks);
  }

  GetRepository(repositoryId: string, ...callbacks: Callbacks<RepositoryRecord>): Promise<RepositoryRecord> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_GetRepository, { ItemId: repositoryId }, callbacks);
  }

  /** Returns true when the signed-in user needs no separate user name and password for the repository. */
  VerifyOlvikUserAccess(repository: RepositoryRecord, ...callbacks: Callbacks<boolean>): Promise<boolean> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_VerifyOlvikUserAccess, repository, callbacks);
  }

  CreateRepository(projectId: string, repository: RepositoryRecord, ...callbacks: Callbacks<null>): Promise<null> {
    const request = { ...repository, ItemId: projectId };
    return this._Request(QM_MSG_RepositoryShortcutHandler_CreateRepository, request, callbacks);
  }

  UpdateRepository(repository: RepositoryRecord, ...callbacks: Callbacks<null>): Promise<null> {
    const request = { ...repository, ItemId: repository.Id };
    return this._Request(QM_MSG_RepositoryShortcutHandler_UpdateRepository, request, callbacks);
  }

  DeleteRepository(repositoryId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_DeleteRepository, { ItemId: repositoryId }, callbacks);
  }

  GetShortcut(viewId: string, ...callbacks: Callbacks<ShortcutRecord>): Promise<ShortcutRecord> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_GetShortcut, { ItemId: viewId }, callbacks);
  }

  /** Takes the project's local `Id`, not its `$RemoteId`. */
  GetShortcuts(projectId: string, ...callbacks: Callbacks<ShortcutLists>): Promise<ShortcutLists> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_GetShortcuts, { ItemId: projectId }, callbacks);
  }

  CreateShortcut(
    rootId: string,
    label: string,
    description: string,
    favoritedFormDefinitions: FormDefinition[] | null | undefined,
    ...callbacks: Callbacks<ShortcutRecord>
  ): Promise<ShortcutRecord> {
    const request = { ItemId: rootId, Label: label, Description: description, Forms: favoritedFormDefinitions ?? [] };
    return this._Request(QM_MSG_RepositoryShortcutHandler_CreateShortcut, request, callbacks);
  }

  UpdateShortcut(
    shortcutId: string,
    label: string,
    description: string,
    favoritedFormDefinitions: FormDefinition[] | null | undefined,
    ...callbacks: Callbacks<null>
  ): Promise<null> {
    const request = {
      ItemId: shortcutId,
      Label: label,
      Description: description,
      Forms: favoritedFormDefinitions ?? [],
    };
    return this._Request(QM_MSG_RepositoryShortcutHandler_UpdateShortcut, request, callbacks);
  }

  DeleteShortcut(shortcutId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_RepositoryShortcutHandler_DeleteShortcut, { ItemId: shortcutId }, callbacks);
  }

  GetFormsEnabledRepositories(projectId: string, ...callbacks: Callbacks<ShortcutRecord[]>): Promise<ShortcutRecord[]> {
    return this._Request(
      QM_MSG_RepositoryShortcutHandler_GetFormsEnabledRepositories,
      { ItemId: projectId },
      callbacks,
    );
  }
}
