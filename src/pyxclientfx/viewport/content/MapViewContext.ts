/*
 * Gives client code a map screen whose every operation runs in the host. Outgoing calls on the
 * class go through the shared context proxy, with the context itself as first argument, and the
 * arguments are reordered, defaulted or serialized on the way. Events come back as JSON text into
 * the underscore methods, which parse it and hand the value to a hook that a subclass or an
 * instance can replace. The proxy functions come from a signature table, which has to be declared
 * before the class is used.
 */
import { PlatformViewContextProxy } from '../../core/contexts/PlatformViewContextProxy';
import { ViewContext } from '../../core/contexts/ViewContext';
import { MapAnnotationColors, type MapOverlayTypes, type MapType } from '../../core/enums';
import { LOGI, VaAssert } from '../../core/log';
import { withParsedJson } from './withParsedJson';

declare module '../../core/contexts/PlatformViewContextProxy' {
  // Declaration merging adds the map functions to the proxy's type only. At run time they come
  // from declareMapFunctions.
  interface ViewContextMethods extends MapMethods {}
}

/** The methods of the host's map fragment, without their "ViewContext_" prefix. */
export interface MapMethods {
  GoToLocation(latitude: number, longitude: number, zoom: number): void;
  ZoomToBounds(latitude: number, longitude: number, latitudeSpan: number, longitudeSpan: number): void;
  PostAnnotation(
    latitude: number,
    longitude: number,
    id: string,
    title: string,
    isFirstPriority: boolean,
    hue: number,
  ): void;
  GetOverlayTransparency(): number;
  SetOverlayTransparency(transparency: number): void;
  AddRegionOverlay(pointsJson: string, id: string, type: MapOverlayTypes): void;
  ChangeMapType(type: MapType): void;
  RemoveAllAnnotations(): void;
  RemoveAnnotation(id: string): void;
  RemoveAllOverlays(): void;
  RemoveOverlay(id: string): void;
  SetSelectLocationEnabled(isEnabled: boolean): void;
  SetUserLocationEnabled(isEnabled: boolean): void;
}

const TEXT = 'java.lang.String';
/**
 * The argument types are positional and must follow the parameter order in MapMethods. The Record
 * type makes a missing or misspelled name a compile error, but it can't check the type strings
 * themselves. Enum parameters travel as int, and the hue is a float where the coordinates are
 * doubles.
 */
const SIGNATURES: Record<keyof MapMethods, [argumentTypes: string, returnType?: string]> = {
  GoToLocation: ['double, double, double'],
  ZoomToBounds: ['double, double, double, double'],
  PostAnnotation: [`double, double, ${TEXT}, ${TEXT}, boolean, float`],
  GetOverlayTransparency: ['', 'double'],
  SetOverlayTransparency: ['double'],
  AddRegionOverlay: [`${TEXT}, ${TEXT}, int`],
  ChangeMapType: ['int'],
  RemoveAllAnnotations: [''],
  RemoveAnnotation: [TEXT],
  RemoveAllOverlays: [''],
  RemoveOverlay: [TEXT],
  SetSelectLocationEnabled: ['boolean'],
  SetUserLocationEnabled: ['boolean'],
};

const DEFAULT_ZOOM = 14;
const RED_HUE = 0;
/**
 * Only colours that differ from the red fallback need an entry.
 */
const HUES = new Map<MapAnnotationColors, number>([
  [MapAnnotationColors.MAP_ANNOTATION_GREEN, 120],
  [MapAnnotationColors.MAP_ANNOTATION_PURPLE, 300],
]);

/** A screen that shows the host's map, with markers and overlays. */
export class MapViewContext extends ViewContext {
  public static readonly PlatformViewContextProxyClass =
    'com.vantrel.android.pyx.PortableUiMapFragment$PortableUiMapFragmentProxy';

  static override get PlatformViewContextClass(): string {
    return 'com.vantrel.android.pyx.PortableUiMapFragment';
  }

  /**
   * The default applies only when the argument is left out; an explicit null reaches the base
   * constructor as null.
   */
  constructor(viewContextClass: string | null = MapViewContext.PlatformViewContextClass) {
    super(viewContextClass);
    LOGI('Call context');
  }

  CenterMapAtLocation(latitude: number, longitude: number, zoom?: number | null): void {
    // A zoom of 0 is a real value and must survive, hence ?? and not ||: null or undefined gives
    // 14, while 0 stays 0.
    PlatformViewContextProxy.GoToLocation(this, latitude, longitude, zoom ?? DEFAULT_ZOOM);
  }

  public ZoomMapToBounds(latitude: number, longitude: number, latitudeSpan: number, longitudeSpan: number): void {
    PlatformViewContextProxy.ZoomToBounds(this, latitude, longitude, latitudeSpan, longitudeSpan);
  }

  /** An unknown colour posts a red marker. */
  PostMarkerAtLocation(
    markerId: string,
    latitude: number,
    longitude: number,
    title: string,
    _showCustomView: boolean,
    color: MapAnnotationColors,
    isFirstPriority: boolean,
  ): void {
    const hue = HUES.get(color) ?? RED_HUE;
    // The id moves from first place to third, behind the coordinates, because the host's signature
    // wants it there. Purple, for example, arrives as hue 300.
    PlatformViewContextProxy.PostAnnotation(this, latitude, longitude, markerId, title, isFirstPriority, hue);
  }

  /** Returns undefined once the context is destroyed. */
  GetOverlayTransparency(): number | undefined {
    return PlatformViewContextProxy.GetOverlayTransparency(this);
  }

  SetOverlayTransparency(transparency: number): void {
    PlatformViewContextProxy.SetOverlayTransparency(this, transparency);
  }

  public CreateOverlay(points: readonly unknown[], overlayId: string, overlayType: MapOverlayTypes): void {
    // The host function takes the points as one string, so the list is serialized here. Its
    // elements must therefore survive JSON.stringify.
    PlatformViewContextProxy.AddRegionOverlay(this, JSON.stringify(points), overlayId, overlayType);
  }

  ChangeMapType(mapType: MapType): void {
    PlatformViewContextProxy.ChangeMapType(this, mapType);
  }

  public RemoveAllMarkers(): void {
    PlatformViewContextProxy.RemoveAllAnnotations(this);
  }

  public RemoveMarker(markerId: string): void {
    PlatformViewContextProxy.RemoveAnnotation(this, markerId);
  }

  RemoveAllOverlays(): void {
    PlatformViewContextProxy.RemoveAllOverlays(this);
  }

  RemoveOverlay(overlayId: string): void {
    PlatformViewContextProxy.RemoveOverlay(this, overlayId);
  }

  SetSelectLocationEnabled(isEnabled: boolean): void {
    PlatformViewContextProxy.SetSelectLocationEnabled(this, isEnabled);
  }

  SetUserLocationEnabled(isEnabled: boolean): void {
    PlatformViewContextProxy.SetUserLocationEnabled(this, isEnabled);
  }

  public ShowAnnotationDetails(_details: ViewContext): void {
    VaAssert(false, 'ShowAnnotationDetails: Not implemented.');
  }

  public DeselectAnnotation(): void {
    VaAssert(false, 'DeselectAnnotation: Not implemented.');
  }

  // Hooks. The host defines the form of their arguments.

  OnAnnotationSelected(_marker: unknown): void {}
  protected OnUserLocationUpdated(_location: unknown): void {}
  protected OnRegionChanged(_region: unknown): void {}

  /** Return true to tell the host that the picked location was handled. */
  OnLocationSelected(_location: unknown): boolean {
    return false;
  }

  // Called by the host

  _OnAnnotationSelected(json: string): void {
    // The hook is looked up on the instance when the event arrives, so one that is assigned after
    // construction still takes effect. The same holds for the other callbacks below.
    withParsedJson(json, (marker) => this.OnAnnotationSelected(marker));
  }

  _OnUserLocationUpdated(json: string): void {
    withParsedJson(json, (location) => this.OnUserLocationUpdated(location));
  }

  _OnRegionChanged(json: string): void {
    withParsedJson(json, (region) => this.OnRegionChanged(region));
  }

  _OnLocationSelected(json: string): 1 | undefined {
    // The host gets 1 only when the hook returned a truthy value. A hook that returns false and a
    // text that can't be parsed both end as undefined.
    return withParsedJson(json, (location) => this.OnLocationSelected(location)) ? 1 : undefined;
  }
}

export function declareMapFunctions(): void {
  for (const name of Object.keys(SIGNATURES) as (keyof MapMethods)[]) {
    // The tuple is spread, so an entry without a second element passes no return type at all.
    PlatformViewContextProxy.DeclareFunction(name, ...SIGNATURES[name]);
  }
}
