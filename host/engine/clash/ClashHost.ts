/*
 * Gathers the services that clash code takes from the host into one type, so that a class such as
 * `Clashes` receives a single object.
 */
import type { Bridge } from '../../bridge/Bridge';
import type { Clock } from '../../bridge/Clock';
import type { Files } from '../../platform/Files';
import type { Stores } from '../../platform/Stores';
import type { Attachments } from '../../services/pictures/Attachments';
import type { Storage } from '../../storage/Storage';
import type { ModelCache } from '../cache/ModelCache';
import type { ModelNews } from '../cache/ModelNews';
import type { Engine } from '../Engine';
import type { Evaluator } from '../evaluation/Evaluator';
import type { Status } from '../status/Status';
import type { Viewing } from '../Viewing';

/** What the clash engine needs of the host. */
export interface ClashHost {
  readonly attachments: Attachments;
  readonly bridge: Bridge;
  readonly clock: Clock;
  readonly engine: Engine;
  readonly evaluator: Evaluator;
  readonly viewing: Viewing;
  readonly status: Status;
  readonly stores: Stores;
  readonly files: Files;
  /**
   * `readonly` fixes the reference, not the object behind it: `Clashes` sets `beforeDeletion` on
   * it.
   */
  readonly models: ModelCache;
  /**
   * `Clashes` announces changed jobs or results here, once for each version of the model.
   */
  readonly news: ModelNews;
  readonly storage: Storage;
  writeLog(line: { level: 'trace' | 'info' | 'warning' | 'error'; namespace: string; message: string }): void;
}
