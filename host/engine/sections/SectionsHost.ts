/*
 * Declares what the section classes need from their surroundings, so that they depend on this
 * interface alone. Its members are read-only references, but the objects behind them change, such
 * as the open model.
 */
import type { Bridge } from '../../bridge/Bridge';
import type { ModelNews } from '../cache/ModelNews';
import type { Engine } from '../Engine';
import type { UserRecords } from '../model/UserRecords';
import type { SettingsStore } from '../settings/appSettings';
import type { UiState } from '../tools/WalkTool';
import type { Viewing } from '../Viewing';

/** The parts of the host that the sections work with. */
export interface SectionsHost {
  readonly bridge: Bridge;
  readonly engine: Engine;
  readonly viewing: Viewing;
  readonly models: { readonly records: UserRecords };
  readonly news: ModelNews;
  readonly stores: UiState & SettingsStore;
}
