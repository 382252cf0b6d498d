import type { Stage } from '../items/Stage';
import type { ConfigurableUiMergedZone } from './ConfigurableUiMergedZone';
import type { ConfigurableUiZone } from './ConfigurableUiZone';
import type { ConfigurableUiZonesContainer } from './ConfigurableUiZonesContainer';
import type { IConfigurableUiZone } from './IConfigurableUiZone';

/** What zones use of their stage. It asks the host for every merge, and `onRefused` runs when the host refuses. */
export interface ZoneStage extends Stage {
  GetZone(location: string): IConfigurableUiZone | undefined;
  GetZones(): ConfigurableUiZonesContainer | null;
  MergeZones(zoneA: ConfigurableUiZone, zoneB: ConfigurableUiZone, onRefused?: (() => void) | null): void;
  AddZoneToMerge(zone: ConfigurableUiZone, mergedZone: ConfigurableUiMergedZone, onRefused?: (() => void) | null): void;
  RemoveZoneFromMerge(zone: ConfigurableUiZone, mergedZone: ConfigurableUiMergedZone): void;
  Unmerge(mergedZone: ConfigurableUiMergedZone, onRefused?: (() => void) | null): void;
}
