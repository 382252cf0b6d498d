/*
 * Declares, for the compiler only, what each operation takes and what it replies. A key is the
 * operation's message name, and `Operation` pairs the request type with the reply type. The
 * handlers of this folder build their requests in these shapes, so a changed field has to change
 * in both places. `NoData` marks operations that the handlers send with an empty object, and a
 * null reply means that success brings no data. The partial results that `MapMarkersHandler`
 * listens for arrive as messages of their own, not as replies, and so have no entry.
 */
import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ItemRequest, Operation } from '../envelope';
import type { GeocodeResult, MapMarkerGroup, ProjectLocation, ProjectRecord } from './records';

/**
 * The request of operations that need nothing but a project. Operations that need more, such as
 * `ToggleSection`, repeat the `$RemoteId` field in a type of their own, so a change here doesn't
 * reach them.
 */
interface ProjectRequest {
  /**
   * The project's cloud id, the same value as `$RemoteId` of a `ProjectRecord`. The record's local
   * `Id` is also a string and would compile in its place.
   */
  $RemoteId: string;
}

/** The request and reply of each operation of the project, model-file and map services. */
export interface ProjectOperations {
  'QM.ProjectHandler.GetProjects': Operation<{ OfflineProjects?: boolean; SearchTerm: string }, ProjectRecord[]>;
  'QM.ProjectHandler.CancelSearchProjects': Operation<NoData, null>;
  'QM.ProjectHandler.GetActiveProject': Operation<NoData, ProjectRecord>;
  'QM.ProjectHandler.SetActiveProject': Operation<ProjectRequest, null>;
  'QM.ProjectHandler.GetFavorites': Operation<NoData, ProjectRecord[]>;
  'QM.ProjectHandler.FavoriteProject': Operation<ProjectRequest, null>;
  'QM.ProjectHandler.UnfavoriteProject': Operation<ProjectRequest, null>;
  'QM.ProjectHandler.GetRecents': Operation<NoData, ProjectRecord[]>;
  'QM.ProjectHandler.AddRecent': Operation<ProjectRequest, null>;
  'QM.ProjectHandler.ProjectLocation': Operation<ProjectRequest, ProjectLocation>;
  'QM.ProjectHandler.GetFullProjectInfo': Operation<ProjectRequest, ProjectRecord>;
  'QM.ProjectHandler.SyncProjects': Operation<NoData, null>;
  'QM.ProjectHandler.ToggleSection': Operation<{ $RemoteId: string; SectionToggle: string }, null>;
  'QM.ProjectHandler.GetSectionsToggleStatus': Operation<
    { $RemoteId: string; SectionToggle: string[] },
    Record<string, boolean>
  >;

  'QM.PyxProjectFileHandler.GetModels': Operation<{ Mode?: unknown; 'Project Info': ProjectRecord }, unknown[]>;
  'QM.PyxProjectFileHandler.GetFavorites': Operation<{ 'Project Info': ProjectRecord }, unknown[]>;
  'QM.PyxProjectFileHandler.GetRecentFolders': Operation<{ 'Project Info': ProjectRecord }, unknown[]>;
  'QM.PyxProjectFileHandler.GetFavoriteFolders': Operation<{ 'Project Info': ProjectRecord }, unknown[]>;
  'QM.PyxProjectFileHandler.SetFavorite': Operation<
    { 'Project Info': ProjectRecord; 'Model Info': object; Clear: boolean },
    null
  >;
  'QM.PyxProjectFileHandler.AddRecent': Operation<{ 'Project Info': ProjectRecord; 'Model Info': object }, null>;
  'QM.PyxProjectFileHandler.UpdateRecentFolders': Operation<
    { $RemoteId: string; Id: string; 'New Name': string },
    null
  >;
  'QM.PyxProjectFileHandler.DeleteRecentFolders': Operation<{ $RemoteId: string; Id: string }, null>;
  'QM.PyxProjectFileHandler.DeleteAllFolders': Operation<ProjectRequest, null>;
  'QM.PyxProjectFileHandler.UpdateFavoriteFolders': Operation<
    { $RemoteId: string; Id: string; 'New Name': string },
    null
  >;
  'QM.PyxProjectFileHandler.DeleteFavoriteFolders': Operation<{ $RemoteId: string; Id: string }, null>;
  'QM.PyxProjectFileHandler.AddFavoriteFolder': Operation<
    { 'Project Info': ProjectRecord; 'Desktop Folder Path'?: string; 'Ksv Shortcut Path'?: unknown },
    null
  >;
  'QM.PyxProjectFileHandler.RemoveFavoriteFolder': Operation<
    { 'Project Info': ProjectRecord; 'Desktop Folder Path'?: string; 'Ksv Shortcut Path'?: unknown },
    null
  >;

  'QM.MapMarkersHandler.MapMarkerProperties': Operation<ItemRequest, unknown>;
  'QM.MapMarkersHandler.Geocode': Operation<{ Query: string }, GeocodeResult>;
  'QM.MapMarkersHandler.MapMarkers': Operation<
    { ItemId: string; llx: number; lly: number; urx: number; ury: number },
    MapMarkerGroup[]
  >;
}
