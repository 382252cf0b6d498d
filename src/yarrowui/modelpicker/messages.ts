import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** One step of a path through a repository. */
export interface RepositoryStep {
  Id: string;
  Label: string;
}

/** A model file that the host's model cache knows. */
export interface ModelInfo {
  name: string;
  /** Identifies the model. Its ending tells the kind of file. */
  srcPath: string;
  /** The extracted copy. A model that has one opens at once. */
  cachePath?: string;
  /** The id of the repository item from which the file was downloaded. */
  cacheItemId?: string;
  readWrite?: boolean;
  /** Milliseconds since 1970; 0 means none. */
  creationDate: number;
  expirationDate?: number;
  fileSize?: number;
  /** Shown in place of the formatted `fileSize`. */
  fileSizeString?: string;
  thumbnailPath?: string;
  /** Show the icon of the file's kind in place of a thumbnail. */
  showIcon?: boolean;
  sample?: boolean;
  /** The record lacks details, which "KelvraCache.Query.GetModelInfo" has. */
  abbreviated?: boolean;
  /** The model's export directory, from which its saved views are listed. */
  projectInfoDir?: string;
  favorite?: boolean;
  /** The project that the model came from, if it isn't the active one. */
  projectName?: string;
  /** The repository folder in which the user found the model. */
  ksvShortcutPath?: RepositoryStep[];
}

/** The outcome of an extraction: it has a `cachePath` only after a success. */
export interface CacheFileInfo extends Partial<ModelInfo> {
  srcPath: string;
  extractionErrorStatus?: number;
  srcFileVersion?: string;
  AppSupportedVersion?: string;
}

/** The error data of "KelvraCache.Query.OpenProject". */
export interface OpenProjectError {
  responseInfo?: { message?: string; status?: number; caption?: string; expired?: boolean; modelInfo?: ModelInfo };
}

export interface ThumbnailInfo {
  srcPath: string;
  thumbnailPath: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'KelvraCache.Query.GetProjects': {
      request: { abbreviated: boolean; includeSamples: boolean; srcDir?: string; isInDemoMode?: boolean };
      reply: { models: ModelInfo[] };
    };
    'KelvraCache.Query.GetModelInfo': {
      request: { srcPath: string; includeSamples?: boolean };
      reply: { modelInfo: ModelInfo };
    };
    'KelvraCache.Query.DeleteProject': { request: { srcPath: string }; reply: unknown };
    /** Success only means that the extraction has started. */
    'KelvraCache.Query.ExtractProjectInBackground': { request: { srcPath: string }; reply: unknown };
    'KelvraCache.Query.OpenProject': {
      request: { fileName?: string; srcPath: string; cacheItemId?: string; readWrite?: boolean };
      reply: { fileInfo?: { projectInfoDir?: string } };
    };
    /** Converts a file of another format. The abstract state "Tessivane.Message.SynchronizePyxDb" aborts it. */
    'PyxDbSync.Message.SynchronizePyxDb': { request: { srcPath: string }; reply: ModelInfo };
    'Tessivane.Message.KelvraExpiredProjectClosed': { request: NoData; reply: unknown };
    'Yarrow.Message.DeleteProjectSucceeded': { request: ModelInfo; reply: unknown };
    'Yarrow.Message.OnProjectSelected': { request: NoData; reply: unknown };
  }

  interface Events {
    /** `progress` is a percentage. */
    'KelvraCache.Message.ExtractProgress': { srcPath: string; progress: number };
    'KelvraCache.Message.FileExtracted': { cacheFileInfo: CacheFileInfo };
    'KelvraCache.Message.ExtractFailed': { cacheFileInfo: CacheFileInfo };
    'KelvraCache.Message.DocsDirChanged': NoData;
    'KelvraCache.Message.ProjectThumbnailExportSucceded': { projectThumbnailInfo: ThumbnailInfo };
    'Yarrow.Message.OnExtractingProject': NoData;
  }
}
