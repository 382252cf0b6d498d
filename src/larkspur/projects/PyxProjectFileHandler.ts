/*
 * Sends the requests that read and change a project's models, favourites and recents. The public
 * methods take one object with named fields, and the requests use the host's keys, some of which
 * contain spaces, such as 'Project Info'. Requests about models and single folders carry the whole
 * project record, while those about a repository carry only ids. Three functions at the end build
 * the request shapes that several methods share, so that paired operations such as adding and
 * removing a folder send the same fields.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_PyxProjectFileHandler_AddFavoriteFolder,
  QM_MSG_PyxProjectFileHandler_AddRecent,
  QM_MSG_PyxProjectFileHandler_DeleteAllFolders,
  QM_MSG_PyxProjectFileHandler_DeleteFavoriteFolders,
  QM_MSG_PyxProjectFileHandler_DeleteRecentFolders,
  QM_MSG_PyxProjectFileHandler_GetFavoriteFolders,
  QM_MSG_PyxProjectFileHandler_GetFavorites,
  QM_MSG_PyxProjectFileHandler_GetModels,
  QM_MSG_PyxProjectFileHandler_GetRecentFolders,
  QM_MSG_PyxProjectFileHandler_RemoveFavoriteFolder,
  QM_MSG_PyxProjectFileHandler_SetFavorite,
  QM_MSG_PyxProjectFileHandler_UpdateFavoriteFolders,
  QM_MSG_PyxProjectFileHandler_UpdateRecentFolders,
} from '../vocabulary/messageNames';
import type { ProjectRecord } from './records';

/**
 * Names a repository by its project's cloud id and its own shortcut id. `repositoryRequest`
 * translates both into the host's keys.
 */
interface ProjectRepository {
  projectRemoteId: string;
  repositoryShortcutId: string;
}

interface RenamedRepository extends ProjectRepository {
  newRepositoryName: string;
}

/** A folder of the local computer, or a folder of a repository given as its path of shortcuts. */
interface FavoriteFolder {
  projectInfo: ProjectRecord;
  /**
   * Set for a folder of the local computer, while `ksvShortcutPath` is set for a folder of a
   * repository. Both are optional, so the compiler doesn't check that one of them is given.
   */
  desktopFolderPath?: string;
  ksvShortcutPath?: unknown;
}

/** Keeps a project's favourite and recent models and folders. */
export class PyxProjectFileHandler extends BaseHandler {
  /**
   * `mode` is passed on unchanged as `Mode` and may be left out.
   */
  GetModels(
    { mode, projectInfo }: { mode?: unknown; projectInfo: ProjectRecord },
    ...callbacks: Callbacks<unknown[]>
  ): Promise<unknown[]> {
    return this._Request(
      QM_MSG_PyxProjectFileHandler_GetModels,
      { Mode: mode, 'Project Info': projectInfo },
      callbacks,
    );
  }

  GetFavorites(
    { projectInfo }: { projectInfo: ProjectRecord },
    ...callbacks: Callbacks<unknown[]>
  ): Promise<unknown[]> {
    return this._Request(QM_MSG_PyxProjectFileHandler_GetFavorites, { 'Project Info': projectInfo }, callbacks);
  }

  GetRecentFolders(
    { projectInfo }: { projectInfo: ProjectRecord },
    ...callbacks: Callbacks<unknown[]>
  ): Promise<unknown[]> {
    return this._Request(QM_MSG_PyxProjectFileHandler_GetRecentFolders, { 'Project Info': projectInfo }, callbacks);
  }

  GetFavoriteFolders(
    { projectInfo }: { projectInfo: ProjectRecord },
    ...callbacks: Callbacks<unknown[]>
  ): Promise<unknown[]> {
    return this._Request(QM_MSG_PyxProjectFileHandler_GetFavoriteFolders, { 'Project Info': projectInfo }, callbacks);
  }

  /**
   * One operation serves both directions: `clear` is required and travels as `Clear`, so a caller
   * has to state it each time.
   */
  SetFavorite(
    { projectInfo, modelInfo, clear }: { projectInfo: ProjectRecord; modelInfo: object; clear: boolean },
    ...callbacks: Callbacks<null>
  ): Promise<null> {
    const request = { 'Project Info': projectInfo, 'Model Info': modelInfo, Clear: clear };
    return this._Request(QM_MSG_PyxProjectFileHandler_SetFavorite, request, callbacks);
  }

  AddRecent(
    { projectInfo, modelInfo }: { projectInfo: ProjectRecord; modelInfo: object },
    ...callbacks: Callbacks<null>
  ): Promise<null> {
    const request = { 'Project Info': projectInfo, 'Model Info': modelInfo };
    return this._Request(QM_MSG_PyxProjectFileHandler_AddRecent, request, callbacks);
  }

  /** Writes a repository's new name into its recent folders. */
  UpdateRecentFolders(repository: RenamedRepository, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_UpdateRecentFolders, renameRequest(repository), callbacks);
  }

  /**
   * Covers the recent folders only. The favourite folders of the same repository need
   * `DeleteFavoriteFolders`, just as a new name has to be written to both lists separately.
   */
  DeleteRecentFolders(repository: ProjectRepository, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_DeleteRecentFolders, repositoryRequest(repository), callbacks);
  }

  /**
   * Returns nothing, unlike the other methods, so a caller learns the outcome through the
   * callbacks and can't await it. It takes a project id without a repository.
   */
  DeleteAllFolders({ projectRemoteId }: { projectRemoteId: string }, ...callbacks: Callbacks<null>): void {
    this._Request(QM_MSG_PyxProjectFileHandler_DeleteAllFolders, { $RemoteId: projectRemoteId }, callbacks);
  }

  /** Writes a repository's new name into its favourite folders. */
  UpdateFavoriteFolders(repository: RenamedRepository, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_UpdateFavoriteFolders, renameRequest(repository), callbacks);
  }

  DeleteFavoriteFolders(repository: ProjectRepository, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_DeleteFavoriteFolders, repositoryRequest(repository), callbacks);
  }

  AddFavoriteFolder(folder: FavoriteFolder, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_AddFavoriteFolder, folderRequest(folder), callbacks);
  }

  /**
   * Sends the same fields as `AddFavoriteFolder`. There is no separate folder id, so the project
   * and the path are what describe the folder to remove.
   */
  RemoveFavoriteFolder(folder: FavoriteFolder, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_PyxProjectFileHandler_RemoveFavoriteFolder, folderRequest(folder), callbacks);
  }
}

/**
 * `Id` is the repository's shortcut id here, not the local `Id` of a `ProjectRecord`.
 */
function repositoryRequest({ projectRemoteId, repositoryShortcutId }: ProjectRepository) {
  return { $RemoteId: projectRemoteId, Id: repositoryShortcutId };
}

/**
 * Extends the repository's request with the name. For example, project 'p', repository 'r' and the
 * name 'Plans' give `$RemoteId` 'p', `Id` 'r' and 'New Name' 'Plans'.
 */
function renameRequest(repository: RenamedRepository) {
  return { ...repositoryRequest(repository), 'New Name': repository.newRepositoryName };
}

/**
 * A path that the caller left out is still present as a key, with the value undefined. The
 * operation's type allows this, because both paths are optional there.
 */
function folderRequest({ projectInfo, desktopFolderPath, ksvShortcutPath }: FavoriteFolder) {
  return {
    'Project Info': projectInfo,
    'Desktop Folder Path': desktopFolderPath,
    'Ksv Shortcut Path': ksvShortcutPath,
  };
}
