export * from './AdjacentZoneHelper';
export * from './ZoneHelper';
export * from './ZonesContainer';
