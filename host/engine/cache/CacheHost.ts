/*
 * Gathers the services that the cache's classes share, so that a class can `Pick` just what it
 * uses, as ExportedFiles does with `engine` and `files`.
 */
import type { Bridge } from '../../bridge/Bridge';
import type { Clock } from '../../bridge/Clock';
import type { Files } from '../../platform/Files';
import type { Stores } from '../../platform/Stores';
import type { Engine } from '../Engine';
import type { ModelCache } from './ModelCache';
import type { ModelNews } from './ModelNews';
import type { ProjectFiles } from './ProjectFiles';

/** What the handlers of this folder need of the host. */
export interface CacheHost {
  bridge: Bridge;
  clock: Clock;
  engine: Engine;
  files: Files;
  stores: Stores;
  models: ModelCache;
  news: ModelNews;
  projectFiles: ProjectFiles;
  /**
   * DownloadCache reports a failed trim here instead of throwing.
   */
  writeLog(line: { level: 'warning'; namespace: string; message: string }): void;
}
