import { LayoutScheme } from '../../theming/LayoutScheme';

// The hub is a ring of eight octants, counted clockwise from the top left. Angles are degrees clockwise from straight up.

export const OCTANT_COUNT = 8;
/** Stands for the index of an octant where there is none. */
export const NO_OCTANT = -1;
const OCTANT_ANGLE = 360 / OCTANT_COUNT;

/** The cells of the zone grid by the direction in which they lie. */
const CELLS = new Map<number, readonly [column: number, row: number]>([
  [315, [0, 0]],
  [0, [1, 0]],
  [45, [2, 0]],
  [90, [2, 1]],
  [135, [2, 2]],
  [180, [1, 2]],
  [225, [0, 2]],
  [270, [0, 1]],
]);

/** The direction of an octant's middle. */
export function getCentreAngle(index: number): number {
  return (LayoutScheme.Current.HubOctantZeroLeftEdgeAngle + OCTANT_ANGLE * (index + 0.5)) % 360;
}

/** The grid cell in a direction; none unless the direction is the middle of an octant. */
export function getCell(centreAngle: number): readonly [column: number, row: number] | undefined {
  return CELLS.get(centreAngle);
}

/** Returns the octant in the direction of a point, given relative to the hub's centre. */
export function getOctantToward(x: number, y: number): number {
  if (x === 0 && y === 0) return 0;
  const bearing = (Math.atan2(x, -y) * 180) / Math.PI;
  const angle = (bearing - LayoutScheme.Current.HubOctantZeroLeftEdgeAngle + 720) % 360;
  return Math.floor(angle / OCTANT_ANGLE);
}

/** Where the square around an octant's button begins within the hub. */
export function getOctantPosition(centreAngle: number): { left: number; top: number } {
  const { HubContainerWidth, HubContainerHeight, HubButtonHoveredSize, HubRadius, HubRingThickness } =
    LayoutScheme.Current;
  const radius = HubRadius - HubRingThickness / 2 + 1;
  const radians = (centreAngle * Math.PI) / 180;
  const left = (HubContainerWidth - HubButtonHoveredSize) / 2 + radius * Math.sin(radians);
  const top = (HubContainerHeight - HubButtonHoveredSize) / 2 - radius * Math.cos(radians);
  return { left: Math.round(left) + 0.5, top: Math.round(top) + 0.15 };
}
