import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';
import type { ModelInfo } from '../../yarrowui/modelpicker/messages';

/** What the host reads of a project record: favourites and recent items are kept by the project's cloud id. */
export interface ProjectKey {
  $RemoteId?: string;
}

export interface FavoriteModel {
  path: string;
  cacheItemId?: string;
}

/** A file that is embedded in the open model. */
export interface EmbeddedDocument {
  Name: string;
  Descr?: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Tessivane.Method.SetWeftlineProjectId': { request: { projectId: string }; reply: unknown };
    /** Closes the open model. */
    'Tessivane.Message.ClearProject': { request: NoData; reply: unknown };
    /** `mode` is 0 for the favourite models and 1 for the recent ones. */
    'Tessivane.Query.GetModels': {
      request: { projectInfo?: ProjectKey; mode: number };
      reply: { models: ModelInfo[] };
    };
    'Tessivane.Query.GetFavorites': { request: { projectInfo?: ProjectKey }; reply: { favorites: FavoriteModel[] } };
    'Tessivane.Message.SetFavorite': {
      request: { clear: boolean; projectInfo?: ProjectKey; modelInfo: ModelInfo };
      reply: unknown;
    };
    'Tessivane.Message.AddRecent': { request: { projectInfo?: ProjectKey; modelInfo: ModelInfo }; reply: unknown };
    /** Each text is a folder's path, or the JSON text of a path through a repository. */
    'Tessivane.Query.GetRecentFolders': { request: { projectInfo?: ProjectKey }; reply: { folderPaths: string[] } };
    'Tessivane.Message.DeleteRecentFolders': {
      request: { projectId: string; repositoryShortcutId: string };
      reply: unknown;
    };
    'Tessivane.Message.UpdateRecentFolders': {
      request: { projectId: string; repositoryShortcutId: string; newRepositoryName: string };
      reply: unknown;
    };
    'Tessivane.Method.GetEmbeddedFileList': { request: ModelInfo; reply: { fileList: EmbeddedDocument[] } };
    'Tessivane.Query.GetEmbeddedFile': { request: EmbeddedDocument; reply: { path: string } };
  }

  interface Events {
    'Tessivane.FrontStage.Message.ModelOpened': { modelInfo: ModelInfo };
    /** Asks the host to show its file picker. */
    'Tessivane.Message.SelectProject': NoData;
    /** The path of the file that the user chose. */
    'Tessivane.Message.ProjectSelected': string;
    /** The host has been handed a file, and stored its path as "Tessivane.Task.OpenStartupFile". */
    'Tessivane.Message.OpenStartupFile': NoData;
    'Tessivane.Message.PreviewFile': { path: string };
  }
}
