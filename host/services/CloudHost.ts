/*
 * Declares, as types only, what the cloud's services may reach in the host.
 */
import type { Bridge } from '../bridge/Bridge';
import type { Clock } from '../bridge/Clock';
import type { ModelCache } from '../engine/cache/ModelCache';
import type { ProjectFiles } from '../engine/cache/ProjectFiles';
import type { Engine } from '../engine/Engine';
import type { Stores } from '../platform/Stores';
import type { Storage } from '../storage/Storage';
import type { LocalSites } from '../views/web/LocalSites';

/** What the local cloud uses of the host. */
export interface CloudHost extends Pick<Bridge, 'onWork' | 'send'> {
  /**
   * LocalCloud reads the time for expiry from it and schedules its waits on it, so both move
   * together.
   */
  readonly clock: Clock;
  readonly bridge: Bridge;
  readonly storage: Storage;
  readonly stores: Stores;
  readonly sites: LocalSites;
  readonly engine: Engine;
  readonly models: ModelCache;
  readonly projectFiles: ProjectFiles;
  readonly appVersion: string;
  /**
   * `level` admits one value, so nothing but warnings can be logged through this.
   */
  writeLog(line: { level: 'warning'; namespace: string; message: string }): void;
}
