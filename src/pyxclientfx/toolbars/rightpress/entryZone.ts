import { LayoutScheme } from '../../theming/LayoutScheme';

export interface Point {
  x: number;
  y: number;
}

/** Whether a pointer is still close to where its press began. A release there is a tap; leaving begins a drag. */
export function isInEntryZone(point: Point, centre: Point): boolean {
  return Math.hypot(point.x - centre.x, point.y - centre.y) < LayoutScheme.Current.ContextualToolbarEntryZoneRadius;
}
