import type { Point } from './messages';

export interface Size {
  width: number;
  height: number;
}

// Places are measured from the top-left corner of the virtual mouse.

export const MOUSE_SIZE: Size = { width: 505, height: 368 };
export const MARKER_CENTRE: Point = { x: 105, y: 224 };
export const HANDLE_CENTRE: Point = { x: 105, y: 329 };
export const ACCEPT_BUTTON_PLACE: Point = { x: 0, y: 271 };
export const PLUMBSET_BUTTON_PLACE: Point = { x: 128, y: 271 };
const PANEL_PLACE: Point = { x: 213, y: 0 };
export const PANEL_SIZE: Size = { width: 292, height: 268 };

const GAP = 4;
/** Leaves some of the model visible around the marker. */
const GAP_AROUND_MARKER = 24;
const BUTTON_SIZE: Size = { width: 82, height: 86 };

interface Obstacle extends Point, Size {
  /** How much worse it is to cover this than the least important one. */
  weight: number;
}

/** What the panel should not cover. The Plumbset button comes first, because only it closes the panel. */
const OBSTACLES: readonly Obstacle[] = [
  { ...PLUMBSET_BUTTON_PLACE, ...BUTTON_SIZE, weight: 100 },
  { ...squareAround(MARKER_CENTRE, GAP_AROUND_MARKER), weight: 10 },
  { ...squareAround(HANDLE_CENTRE, 39), weight: 10 },
  { ...ACCEPT_BUTTON_PLACE, ...BUTTON_SIZE, weight: 1 },
];

/**
 * Returns where the compass panel may go so that it lies within the container, best first: at its usual place on the right,
 * or else on the left, below or above. Places that cover less of the mouse itself come first.
 */
export function getPanelPlaces(mouse: Point, container: Size): Point[] {
  const min = { x: -mouse.x, y: -mouse.y };
  const max = { x: min.x + container.width - PANEL_SIZE.width, y: min.y + container.height - PANEL_SIZE.height };
  const right = max.x - GAP;
  const above = MARKER_CENTRE.y - GAP_AROUND_MARKER - PANEL_SIZE.height;
  // Below comes before above, because toolbars are usually at the top.
  return [
    PANEL_PLACE,
    { x: -PANEL_SIZE.width - GAP, y: PANEL_PLACE.y },
    { x: right, y: MOUSE_SIZE.height + GAP },
    { x: right, y: above },
    { x: min.x, y: above },
  ]
    .map(({ x, y }) => ({ x: Math.max(min.x, Math.min(max.x, x)), y: Math.max(min.y, Math.min(max.y, y)) }))
    .sort((a, b) => costOf(a) - costOf(b));
}

function squareAround({ x, y }: Point, radius: number): Point & Size {
  return { x: x - radius, y: y - radius, width: 2 * radius, height: 2 * radius };
}

function costOf(panel: Point): number {
  const overlap = (start: number, length: number, otherStart: number, otherLength: number) =>
    Math.max(0, Math.min(start + length, otherStart + otherLength) - Math.max(start, otherStart));
  return OBSTACLES.reduce((cost, { x, y, width, height, weight }) => {
    const covered = overlap(panel.x, PANEL_SIZE.width, x, width) * overlap(panel.y, PANEL_SIZE.height, y, height);
    return cost + covered * weight;
  }, 0);
}
