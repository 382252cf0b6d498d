/*
 * Turns calls about cloud projects into requests to the host. Each method packs its arguments into
 * the shape that `ProjectOperations` declares for the operation, and hands it with the caller's
 * callbacks to the inherited `_Request`, whose promise it returns. The class holds no state of its
 * own, so a list or an active project that was fetched earlier doesn't change with later calls and
 * has to be requested again.
 */
import type { Promise } from '../../pyxclientfx/core/Promise';
import { BaseHandler, type Callbacks } from '../BaseHandler';
import {
  QM_MSG_ProjectHandler_AddRecent,
  QM_MSG_ProjectHandler_CancelSearchProjects,
  QM_MSG_ProjectHandler_FavoriteProject,
  QM_MSG_ProjectHandler_GetActiveProject,
  QM_MSG_ProjectHandler_GetFavorites,
  QM_MSG_ProjectHandler_GetFullProjectInfo,
  QM_MSG_ProjectHandler_GetProjectLocation,
  QM_MSG_ProjectHandler_GetProjects,
  QM_MSG_ProjectHandler_GetRecents,
  QM_MSG_ProjectHandler_GetSectionsToggleStatus,
  QM_MSG_ProjectHandler_SetActiveProject,
  QM_MSG_ProjectHandler_SyncProjects,
  QM_MSG_ProjectHandler_ToggleSection,
  QM_MSG_ProjectHandler_UnfavoriteProject,
} from '../vocabulary/messageNames';
import type { ProjectLocation, ProjectRecord } from './records';

/** Lists and searches the user's cloud projects, and reads and sets the active one. */
export class ProjectHandler extends BaseHandler {
  /** @deprecated Use `SearchProjects`. */
  GetProjects(offline: boolean, ...callbacks: Callbacks<ProjectRecord[]>): Promise<ProjectRecord[]> {
    return this._Request(QM_MSG_ProjectHandler_GetProjects, { OfflineProjects: offline, SearchTerm: '' }, callbacks);
  }

  /**
   * Shares its operation with `GetProjects`, but leaves out `OfflineProjects`, which is optional
   * in the request.
   */
  SearchProjects(searchTerm: string, ...callbacks: Callbacks<ProjectRecord[]>): Promise<ProjectRecord[]> {
    return this._Request(QM_MSG_ProjectHandler_GetProjects, { SearchTerm: searchTerm }, callbacks);
  }

  /** Running searches then fail with `WasCanceled` set. */
  CancelSearchProjects(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_CancelSearchProjects, {}, callbacks);
  }

  GetActiveProject(...callbacks: Callbacks<ProjectRecord>): Promise<ProjectRecord> {
    return this._Request(QM_MSG_ProjectHandler_GetActiveProject, {}, callbacks);
  }

  /**
   * Takes the project's `$RemoteId`, not its local `Id`. Both are strings, so the compiler doesn't
   * notice a mix-up. The reply is null; `GetActiveProject` fetches the record.
   */
  SetActiveProject(projectRemoteId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_SetActiveProject, { $RemoteId: projectRemoteId }, callbacks);
  }

  GetFavorites(...callbacks: Callbacks<ProjectRecord[]>): Promise<ProjectRecord[]> {
    return this._Request(QM_MSG_ProjectHandler_GetFavorites, {}, callbacks);
  }

  /**
   * Adding and removing a favourite are two operations here, whereas
   * `PyxProjectFileHandler.SetFavorite` uses one operation with a flag for models.
   */
  FavoriteProject(projectRemoteId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_FavoriteProject, { $RemoteId: projectRemoteId }, callbacks);
  }

  UnfavoriteProject(projectRemoteId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_UnfavoriteProject, { $RemoteId: projectRemoteId }, callbacks);
  }

  /** The most recently used project comes first. */
  GetRecents(...callbacks: Callbacks<ProjectRecord[]>): Promise<ProjectRecord[]> {
    return this._Request(QM_MSG_ProjectHandler_GetRecents, {}, callbacks);
  }

  /**
   * The reply doesn't carry the changed list, so a page that shows recents has to call
   * `GetRecents` afterwards.
   */
  AddRecent(projectRemoteId: string, ...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_AddRecent, { $RemoteId: projectRemoteId }, callbacks);
  }

  GetProjectLocation(projectRemoteId: string, ...callbacks: Callbacks<ProjectLocation>): Promise<ProjectLocation> {
    return this._Request(QM_MSG_ProjectHandler_GetProjectLocation, { $RemoteId: projectRemoteId }, callbacks);
  }

  /**
   * Replies with the same record type as the lists, so fields such as `Url` and `Description`
   * remain optional and need a check here too.
   */
  GetFullProjectInfo(projectRemoteId: string, ...callbacks: Callbacks<ProjectRecord>): Promise<ProjectRecord> {
    return this._Request(QM_MSG_ProjectHandler_GetFullProjectInfo, { $RemoteId: projectRemoteId }, callbacks);
  }

  /**
   * The reply is null and brings no projects. Lists are fetched separately.
   */
  SyncProjects(...callbacks: Callbacks<null>): Promise<null> {
    return this._Request(QM_MSG_ProjectHandler_SyncProjects, {}, callbacks);
  }

  /**
   * The request names a section but no wanted state, and the reply is null. A caller that needs to
   * know the resulting state has to ask `GetSectionToggleData`.
   */
  ToggleSection(projectRemoteId: string, sectionName: string, ...callbacks: Callbacks<null>): Promise<null> {
    const request = { $RemoteId: projectRemoteId, SectionToggle: sectionName };
    return this._Request(QM_MSG_ProjectHandler_ToggleSection, request, callbacks);
  }

  public GetSectionToggleData(
    projectRemoteId: string,
    sectionNameList: string[],
    ...callbacks: Callbacks<Record<string, boolean>>
  ): Promise<Record<string, boolean>> {
    // `SectionToggle` holds a list of names here, but a single name in `ToggleSection`. The reply
    // is a record of booleans, so several sections can be read with one request.
    const request = { $RemoteId: projectRemoteId, SectionToggle: sectionNameList };
    return this._Request(QM_MSG_ProjectHandler_GetSectionsToggleStatus, request, callbacks);
  }
}
