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
const GAP_ABOVE_MARKER = 24;

/**
 * Where the compass panel goes so that it lies within the container and covers neither the marker nor the buttons. It
 * keeps its usual place on the right if that fits, else takes the left, and else goes above or below.
 */
export function placePanel(mouse: Point, container: Size): Point {
  const min = { x: -mouse.x, y: -mouse.y };
  const max = { x: min.x + container.width - PANEL_SIZE.width, y: min.y + container.height - PANEL_SIZE.height };
  const keepInside = ({ x, y }: Point): Point => ({
    x: Math.max(min.x, Math.min(max.x, x)),
    y: Math.max(min.y, Math.min(max.y, y)),
  });
  const left = -PANEL_SIZE.width - GAP;
  if (PANEL_PLACE.x <= max.x) return keepInside(PANEL_PLACE);
  if (left >= min.x) return keepInside({ x: left, y: PANEL_PLACE.y });

  const above = MARKER_CENTRE.y - GAP_ABOVE_MARKER - PANEL_SIZE.height;
  const below = MOUSE_SIZE.height + GAP;
  // Below is better where it fits, because toolbars are usually at the top.
  const goesBelow = below <= max.y || max.y - below > above - min.y;
  return keepInside({ x: max.x - GAP, y: goesBelow ? below : above });
}
