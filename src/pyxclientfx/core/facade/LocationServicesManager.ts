import type { GeoPosition } from '../bridge/messages';
import { exec, type PluginErrorCallback } from '../bridge/pluginBridge';

/** The device's location: start the tracking, then ask for the last point. */
export class LocationServicesManager {
  beginTracking(options: object = {}): void {
    exec(null, null, 'PyxClientFxPlugin', 'executeAction', ['beginTracking', options]);
  }

  endTracking(): void {
    exec(null, null, 'PyxClientFxPlugin', 'executeAction', ['endTracking', {}]);
  }

  /** Calls back with the last known position, an object with `latitude` and `longitude`. */
  getLastPoint(onSuccess?: ((position: GeoPosition) => void) | null, onError?: PluginErrorCallback | null): void {
    exec(onSuccess, onError, 'PyxClientFxPlugin', 'executeAction', ['getLastPoint', {}]);
  }

  /** Never calls back, because the request goes to a plug-in that this host doesn't implement. */
  getServicesEnabled(onSuccess?: ((result: unknown) => void) | null): void {
    exec(onSuccess, null, 'MobilePyxPlugin', 'executeAction', ['getServicesEnabled', {}]);
  }
}

const scope = globalThis as {
  pyxclientfx?: { locationServices?: LocationServicesManager };
  Vantrel?: { PyxClientFx?: { Js?: { LocationServicesManager?: typeof LocationServicesManager } } };
};

/** Returns the published singleton, which hosts and outside scripts can replace. */
export function locationServices(): LocationServicesManager | undefined {
  return scope.pyxclientfx?.locationServices;
}

/** Creates the singleton `pyxclientfx.locationServices` and publishes its class under the global `Vantrel`. */
export function installLocationServices(): void {
  scope.pyxclientfx ??= {};
  scope.pyxclientfx.locationServices = new LocationServicesManager();
  scope.Vantrel ??= {};
  scope.Vantrel.PyxClientFx ??= {};
  scope.Vantrel.PyxClientFx.Js ??= {};
  scope.Vantrel.PyxClientFx.Js.LocationServicesManager = LocationServicesManager;
}
