/*
 * Holds what the scripts set on a map (region, markers, overlays and switches) and sends events
 * back to them as JSON. The scripts' calls change this state at once. Taps, region changes and the
 * user's location go through `#report`, which puts the call on the host's clock, so the scripts
 * are not called back in the middle of their own request. The container and its attaching and
 * detaching come from the base class.
 */
import type { MapMethods } from '../../src/pyxclientfx/viewport/content/MapViewContext';
import { callObject } from '../bridge/scripts';
import { PortableUiFragment } from './PortableUiFragment';

type NativeMap = { [Name in keyof MapMethods as `ViewContext_${Name}`]: MapMethods[Name] };

interface Place {
  latitude: number;
  longitude: number;
}

/** At zoom 0 the map spans the whole globe; each further step halves the span. */
const FULL_SPAN = 360;

/** Keeps the state of a map screen and reports to the scripts. This host has no map tiles, so it draws nothing. */
export class PortableUiMapFragment extends PortableUiFragment implements NativeMap {
  /**
   * Starts at 180 by 360 degrees, the ratio that `ViewContext_GoToLocation` keeps.
   * `ViewContext_ZoomToBounds` stores whatever spans it is given.
   */
  region = { latitude: 0, longitude: 0, latitudeSpan: FULL_SPAN / 2, longitudeSpan: FULL_SPAN };
  private readonly markers = new Map<
    string,
    Place & { id: string; title: string; isFirstPriority: boolean; hue: number }
  >();
  private readonly overlays = new Map<string, { points: unknown[]; type: number }>();
  private overlayTransparency = 0;
  private isLocationSelectable = false;

  /** The user taps a marker. */
  tapMarker(id: string): void {
    // An id without a marker, such as one removed before the tap, reports nothing.
    if (this.markers.has(id)) this.#report('_OnAnnotationSelected', this.markers.get(id));
  }

  /** The user taps the map. */
  tapLocation(place: Place): void {
    if (this.isLocationSelectable) this.#report('_OnLocationSelected', place);
  }

  ViewContext_GoToLocation(latitude: number, longitude: number, zoom: number): void {
    // Zoom 3 gives 360 / 8 = 45 degrees of longitude, and half of that, 22.5, of latitude.
    const span = FULL_SPAN / 2 ** zoom;
    this.ViewContext_ZoomToBounds(latitude, longitude, span / 2, span);
  }

  ViewContext_ZoomToBounds(latitude: number, longitude: number, latitudeSpan: number, longitudeSpan: number): void {
    // A new object each time, never a change in place: the report becomes JSON only later, so two
    // moves in a row still report two different regions.
    this.region = { latitude, longitude, latitudeSpan, longitudeSpan };
    this.#report('_OnRegionChanged', this.region);
  }

  ViewContext_PostAnnotation(
    ...[latitude, longitude, id, title, isFirstPriority, hue]: Parameters<MapMethods['PostAnnotation']>
  ): void {
    // An id already in use replaces the earlier marker.
    this.markers.set(id, { latitude, longitude, id, title, isFirstPriority, hue });
  }

  ViewContext_RemoveAnnotation(id: string): void {
    this.markers.delete(id);
  }

  ViewContext_RemoveAllAnnotations(): void {
    this.markers.clear();
  }

  ViewContext_AddRegionOverlay(pointsJson: string, id: string, type: number): void {
    // Text that isn't valid JSON throws before the map is changed, so an overlay already stored
    // under this id stays.
    this.overlays.set(id, { points: JSON.parse(pointsJson), type });
  }

  ViewContext_RemoveOverlay(id: string): void {
    this.overlays.delete(id);
  }

  ViewContext_RemoveAllOverlays(): void {
    this.overlays.clear();
  }

  ViewContext_GetOverlayTransparency(): number {
    return this.overlayTransparency;
  }

  ViewContext_SetOverlayTransparency(transparency: number): void {
    this.overlayTransparency = transparency;
  }

  /** The browser draws no map, so its type changes nothing. */
  ViewContext_ChangeMapType(_type: number): void {}

  ViewContext_SetSelectLocationEnabled(isEnabled: boolean): void {
    this.isLocationSelectable = isEnabled;
  }

  ViewContext_SetUserLocationEnabled(isEnabled: boolean): void {
    const { location } = this.host.stores;
    // Reports once for each enabling, and only if a location is stored. Disabling has no effect
    // here.
    if (isEnabled && location) this.#report('_OnUserLocationUpdated', location);
  }

  #report(method: string, value: unknown): void {
    // The value is turned into JSON when the call runs, not when it is scheduled. A screen
    // destroyed in between is not called.
    this.host.clock.schedule(0, () => {
      if (!this.container.isDestroyed) callObject(this.id, method, 'Integer', [JSON.stringify(value)]);
    });
  }
}
