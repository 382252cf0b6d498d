// The members of map markers and geocoding results.

export const QM_REQUEST_SearchLocation_Llx = 'llx';
export const QM_REQUEST_SearchLocation_Lly = 'lly';
export const QM_REQUEST_SearchLocation_Urx = 'urx';
export const QM_REQUEST_SearchLocation_Ury = 'ury';
export const QM_REQUEST_Query = 'Query';

export const QM_Geocode_Query = 'query';
export const QM_Geocode_Address = 'address';
export const QM_Geocode_Latitude = 'lat';
export const QM_Geocode_Longitude = 'lon';
export const QM_Geocode_LatitudeDelta = 'latDelta';
export const QM_Geocode_LongitudeDelta = 'lonDelta';

export const QM_MapMarker_MapMarker_GroupId = 'GroupId';
export const QM_MapMarker_MapMarker_GroupMarkers = 'GroupMarkers';
export const QM_MapMarker_MapMarker_Id = 'Id';
export const QM_MapMarker_MapMarker_Label = 'Label';
export const QM_MapMarker_MapMarker_Type = 'MarkerType';
export const QM_MapMarker_MapMarker_Details = 'MarkerDetails';
export const QM_MapMarker_MapMarker_Type_Folder = 'Folder';
export const QM_MapMarker_MapMarker_Type_Shortcut = 'Shortcut';
export const QM_MapMarker_CenterLon = 'CenterLon';
export const QM_MapMarker_CenterLat = 'CenterLat';
export const QM_MapMarker_GeomType = 'GeomType';
export const QM_MapMarker_GeomType_Linestring = 'linestring';
export const QM_MapMarker_GeomType_Polygon = 'polygon';
export const QM_MapMarker_GeomType_Point = 'point';
export const QM_MapMarker_Coordinates = 'Coordinates';
export const QM_MapMarker_Coordinate_lon = 'lon';
export const QM_MapMarker_Coordinate_lat = 'lat';
