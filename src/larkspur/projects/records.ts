/** A cloud project. The pages that open models pass it around as their project information. */
export interface ProjectRecord {
  /** The host's local id, under which the project's repositories are listed. */
  Id: string;
  /** The cloud id, a GUID. */
  $RemoteId: string;
  Name: string;
  Number?: string;
  Description?: string;
  Favorite?: boolean;
  AssetType?: string;
  AssetIndustry?: string;
  Url?: string;
}

export interface ProjectLocation {
  Address: string;
  Latitude: number;
  Longitude: number;
  LatitudeDelta: number;
  LongitudeDelta: number;
}

interface MapMarker {
  Id: string;
  Label: string;
  MarkerType: 'Folder' | 'Shortcut';
  MarkerDetails?: unknown;
  CenterLon: number;
  CenterLat: number;
  GeomType: 'linestring' | 'polygon' | 'point';
  Coordinates: { lon: number; lat: number }[];
}

export interface MapMarkerGroup {
  GroupId: string;
  GroupMarkers: MapMarker[];
}

/** The place that an address names, and the extent around it. */
export interface GeocodeResult {
  query: string;
  address: string;
  lat: number;
  lon: number;
  latDelta: number;
  lonDelta: number;
}
