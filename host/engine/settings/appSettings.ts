import type { AppSettings, ElementFactor } from '../../../src/app/settings/messages';
import type { Bridge } from '../../bridge/Bridge';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';
import type { ViewPreferences } from '../scene/ViewPreferences';
import type { LocalState } from '../tools/DrawingAids';

export interface SettingsStore {
  getLocal(namespace: string, key: string): unknown;
}

const NAMESPACE = 'Vantrel.Tessivane';
const PREFIX = 'AppSettings.Message.';
const DEFAULT_BACKGROUND = { red: 255, green: 255, blue: 255 };
const DEFAULT_CACHE_POSITION = 5;
const SMALLEST_CACHE_BYTES = 128 * 2 ** 20;
/** The factors from -100 to 100 stand for 500 to 800,000 elements. */
const ELEMENT_LIMIT = { middle: 20_000, spread: 40 };

const METRE: LengthUnit = { symbol: 'm', metres: 1 };
const FOOT: LengthUnit = { symbol: 'ft', metres: 0.3048 };

/** By unit code. */
const LENGTH_UNITS = new Map<number, LengthUnit>([
  [1100, FOOT],
  [1125, { symbol: 'in', metres: 0.0254, forAreas: FOOT }],
  [2075, METRE],
  [2100, { symbol: 'cm', metres: 0.01, forAreas: METRE }],
  [2125, { symbol: 'mm', metres: 0.001, forAreas: METRE }],
]);
export const SETTABLE_LENGTH_UNITS: readonly LengthUnit[] = [...LENGTH_UNITS.values()];

export function serveAppSettings(bridge: Bridge, stores: SettingsStore): void {
  bridge.onWork('AppSettings.Message.LoadAppSettings', () => readAppSettings(stores));
}

export function readAppSettings(stores: SettingsStore) {
  const read = (name: string) => stores.getLocal(NAMESPACE, PREFIX + name);
  return {
    OverrideUnitSystem: read('OverrideUnitSystem') === true,
    MasterUnits: Number(read('MasterUnits') ?? 0),
    SubUnits: Number(read('SubUnits') ?? 0),
    OverrideBackgroundColor: read('OverrideBackgroundColor') === true,
    red: Number(read('BackgroundColor.Red') ?? DEFAULT_BACKGROUND.red),
    green: Number(read('BackgroundColor.Green') ?? DEFAULT_BACKGROUND.green),
    blue: Number(read('BackgroundColor.Blue') ?? DEFAULT_BACKGROUND.blue),
    HideEmptyProperties: read('HideEmptyPropertyValues') === true,
    CacheSize: Number(read('CacheSize') ?? DEFAULT_CACHE_POSITION),
    DirectFileOpen: read('DirectFileOpen') === true,
  } satisfies AppSettings;
}

export function readElementFactor(stores: SettingsStore): Required<ElementFactor> {
  return {
    OverrideMaxElementFactor: stores.getLocal(NAMESPACE, `${PREFIX}OverrideMaxElementFactor`) === true,
    MaxElementFactor: Number(stores.getLocal(NAMESPACE, `${PREFIX}MaxElementFactor`) ?? 0),
  };
}

/**
 * Each value is stored under its key in the message, also an unchanged one: another tab may have replaced it. Throws if one
 * cannot be stored.
 */
export function writeSettings(stores: LocalState, values: Record<string, unknown>): void {
  for (const [key, value] of Object.entries(values)) {
    if (value !== undefined) stores.setLocal(NAMESPACE, key, value);
  }
}

/**
 * Whether a value that another tab changes waits until this page starts again. Its panels and fields show what was chosen
 * here: a length would otherwise be read in another unit than the one beside it. The size of the cache applies at once,
 * or this tab would go on deleting downloads.
 */
export function belongsToPage(namespace: string, key: string): boolean {
  if (namespace !== NAMESPACE) return namespace === 'Vantrel.BwView';
  return key === 'Language.Code' || (key.startsWith(PREFIX) && key !== `${PREFIX}CacheSize`);
}

export function cacheLimitInBytes(stores: SettingsStore): number {
  return SMALLEST_CACHE_BYTES * 2 ** readAppSettings(stores).CacheSize;
}

export function readViewPreferences(stores: SettingsStore): ViewPreferences {
  const { OverrideUnitSystem, MasterUnits, OverrideBackgroundColor, red, green, blue } = readAppSettings(stores);
  const { OverrideMaxElementFactor, MaxElementFactor } = readElementFactor(stores);
  const elementLimit = Math.round(ELEMENT_LIMIT.middle * ELEMENT_LIMIT.spread ** (MaxElementFactor / 100));
  return {
    lengthUnit: (OverrideUnitSystem && LENGTH_UNITS.get(MasterUnits)) || null,
    background: OverrideBackgroundColor ? `rgb(${red}, ${green}, ${blue})` : null,
    elementLimit: OverrideMaxElementFactor ? elementLimit : Infinity,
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
