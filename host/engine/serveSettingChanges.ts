/*
 * Handles the messages with which the scripts change settings. Values are written to the stores
 * first, and the view preferences are then read back from there and given to the open scene. The
 * same reading takes place whenever a model opens, so it starts with what was chosen earlier. A
 * new length unit also renews the lengths that were already handed out as texts. The cache has its
 * own path: its size is stored and the downloads are trimmed to it, without touching the scene.
 */
import { sprintf } from 'sprintf-js';
import type { Dialogs } from '../platform/dialogs';
import type { CacheHost } from './cache/CacheHost';
import { DownloadCache } from './cache/DownloadCache';
import type { DisplayHost } from './display/DisplayHost';
import { setFrontClip } from './display/frontClip';
import { serveSmartTransparency } from './display/smartTransparency';
import type { Presentation } from './presentation/Presentation';
import type { ElementProperties } from './properties/ElementProperties';
import { cacheLimitInBytes, readElementFactor, readViewPreferences, writeSettings } from './settings/appSettings';
import { settingTexts } from './settings/strings';
import { unitText } from './units/lengthUnits';

/** The parts of the host that the settings affect. */
type SettingsHost = CacheHost &
  DisplayHost & {
    readonly dialogs: Dialogs;
    readonly presentation: Presentation;
    readonly properties: ElementProperties;
    readonly isStructuralEdition: boolean;
  };

/** Stores the settings that the user changes, and applies them to the open model. */
export function serveSettingChanges(host: SettingsHost): void {
  const { bridge, engine, stores } = host;
  const change = (values: Record<string, unknown>) => {
    // Throws if a value cannot be stored, and then the open model keeps its former preferences.
    // Applying first would show a setting that is gone after a restart.
    writeSettings(stores, values);
    applyPreferences(host);
  };
  engine.onOpen(() => applyPreferences(host));

  bridge.onWork('AppSettings.Message.OverrideUnitSystem', (request) => {
    // Has to be read before the change replaces it. Comparing the objects is enough, since the
    // units come from one fixed table and null stands for the model's own. With no model open both
    // sides are undefined, and nothing is renewed.
    const formerUnit = host.viewing.scene?.preferences.lengthUnit;
    change(request);
    if (host.viewing.scene?.preferences.lengthUnit !== formerUnit) showLengthsAgain(host);
  });
  bridge.onWork('AppSettings.Message.OverrideBackgroundColor', change);
  bridge.onWork('AppSettings.Message.DirectFileOpen', change);
  bridge.onWork('AppSettings.Message.MaxElementFactor', ({ OverrideMaxElementFactor, MaxElementFactor }) => {
    // The fields of this message lack the prefix under which settings are stored, so the keys are
    // written out. A field that is undefined is skipped and keeps its stored value.
    change({
      'AppSettings.Message.OverrideMaxElementFactor': OverrideMaxElementFactor,
      'AppSettings.Message.MaxElementFactor': MaxElementFactor,
    });
    // Read from the stores, so the answer is complete even if the request held only one of the
    // two.
    return readElementFactor(stores);
  });
  serveCache(host);
  serveSmartTransparency(host);
}

function serveCache(host: SettingsHost): void {
  const { bridge, dialogs, engine, stores } = host;
  // The limit is a function, so that the cache follows a size that changes later.
  const cache = new DownloadCache(host, () => cacheLimitInBytes(stores));
  bridge.onWork('AppSettings.Message.SetCacheSize', ({ CacheSize }) => {
    // Must come before the trim, which would otherwise go by the former size.
    writeSettings(stores, { 'AppSettings.Message.CacheSize': CacheSize });
    return cache.trim();
  });
  // Nothing on the settings page changes with the cache, so a message tells the user that it is empty.
  bridge.onWork('AppSettings.Message.ClearKelvraCache', async () => {
    const count = await cache.clear();
    dialogs.notify(settingTexts.cacheCleared, sprintf(settingTexts.removedDownloads, count));
  });
  bridge.onWork('Tessivane.Messages.RequestProjectInfo', () => ({ name: engine.requireModel().facts.name }));
}

function applyPreferences({ viewing: { scene }, stores }: SettingsHost): void {
  // Settings can change while no model is open. They are stored all the same, and onOpen applies
  // them later.
  if (!scene) return;
  scene.setPreferences(readViewPreferences(stores));
  // The scene's unit depends on the preferences, so this has to follow setPreferences.
  stores.setState('ClipFront.Unit', unitText(scene.lengthUnit.symbol));
}

/** Renews the lengths that the scripts hold as texts. */
function showLengthsAgain(host: SettingsHost): void {
  const { viewing, properties, presentation } = host;
  const view = viewing.viewports.activeView;
  // The distance stays the same. Setting it again writes its text in the new unit, so 1.5 metres
  // turns from "1.5" into "150" for centimetres.
  if (view) setFrontClip(host, view, view.state.frontClip);
  // Its fields keep the unit with which they opened.
  viewing.virtualMouse.turnOff();
  properties.announce();
  presentation.refresh(() => true);
  presentation.sendUpdate({ Content: { FullUpdateRecords: ['*'] } });
}
