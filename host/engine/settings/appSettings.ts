import type { AppSettings } from '../../../src/app/settings/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';

export interface SettingsStore {
  getLocal(namespace: string, key: string): unknown;
}

/** By unit code. */
const LENGTH_UNITS = new Map<number, LengthUnit>([
  [1100, { symbol: 'ft', metres: 0.3048 }],
  [1125, { symbol: 'in', metres: 0.0254 }],
  [2075, { symbol: 'm', metres: 1 }],
  [2100, { symbol: 'cm', metres: 0.01 }],
  [2125, { symbol: 'mm', metres: 0.001 }],
]);

export function serveAppSettings(bridge: Bridge, stores: SettingsStore): void {
  bridge.onWork('AppSettings.Message.LoadAppSettings', () => readAppSettings(stores));
}

export function readAppSettings(stores: SettingsStore): Required<AppSettings> {
  const read = (name: keyof AppSettings) => stores.getLocal('Vantrel.Tessivane', `AppSettings.Message.${name}`);
  return {
    OverrideUnitSystem: read('OverrideUnitSystem') === true,
    MasterUnits: Number(read('MasterUnits') ?? 0),
    SubUnits: Number(read('SubUnits') ?? 0),
  };
}

/** The unit in which the user reads and types lengths: that of the settings, or else the model's own. */
export function chosenLengthUnit({ OverrideUnitSystem, MasterUnits = 0 }: AppSettings, model: OpenModel): LengthUnit {
  return (OverrideUnitSystem && LENGTH_UNITS.get(MasterUnits)) || model.facts.lengthUnit;
}

/** The unit to which property values are converted, or null if each is shown in its own. */
export function propertyLengthUnit(stores: SettingsStore, model: OpenModel): LengthUnit | null {
  const settings = readAppSettings(stores);
  return settings.OverrideUnitSystem ? chosenLengthUnit(settings, model) : null;
}
