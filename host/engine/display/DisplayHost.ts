import type { Bridge } from '../../bridge/Bridge';
import type { Engine } from '../Engine';
import type { SettingsStore } from '../settings/appSettings';
import type { Viewing } from '../Viewing';

/** The parts of the host that the display of elements works with. */
export interface DisplayHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly stores: SettingsStore & { setState(key: string, value: unknown): unknown };
}
