import type { Point } from './messages';

export interface Size {
  width: number;
  height: number;
}

// Places are measured from the top-left corner of the virtual mouse.

export const MOUSE_SIZE: Size = { width: 505, height: 368 };
export const MARKER_CENTRE: Point = { x: 105, y: 224 };
export const HANDLE_CENTRE: Point = { x: 105, y: 329 };
export const HANDLE_SIZE = 78;
export const ACCEPT_BUTTON_PLACE: Point = { x: 0, y: 271 };
export const PLUMBSET_BUTTON_PLACE: Point = { x: 128, y: 271 };
const PANEL_PLACE: Point = { x: 213, y: 0 };
export const PANEL_SIZE: Size = { width: 292, height: 268 };

const GAP = 4;
/** Leaves some of the model visible around the marker. */
const GAP_AROUND_MARKER = 24;
/** As much of the handle as a finger needs. */
const HANDLE_END = 28;

/**
 * Returns what the panel leaves free: all of the first list, or else all of the next one. The Plumbset button is kept the
 * longest, because only it closes the panel. If the panel has to cover even that, the user can drag the virtual mouse away
 * by the lower end of its handle. Where the panel doesn't fit beside the virtual mouse, it may cover the rim of the handle
 * and the empty lower part of a button.
 */
export function getMouseParts(container: Size): (Point & Size)[][] {
  const isNarrow = container.width < MOUSE_SIZE.width;
  const handle = squareAround(HANDLE_CENTRE, HANDLE_SIZE / 2);
  // The handle lies over the inner end of both buttons.
  const button = { y: PLUMBSET_BUTTON_PLACE.y, width: handle.x, height: isNarrow ? 54 : 86 };
  const parts = [
    { ...button, x: handle.x + handle.width },
    squareAround(MARKER_CENTRE, GAP_AROUND_MARKER),
    isNarrow ? squareAround(HANDLE_CENTRE, 28) : handle,
    { ...button, x: ACCEPT_BUTTON_PLACE.x },
  ];
  const handleEnd = { ...handle, y: MOUSE_SIZE.height - HANDLE_END, height: HANDLE_END };
  return [parts, parts.slice(0, 3), parts.slice(0, 2), parts.slice(0, 1), [handleEnd]];
}

/**
 * Returns where the compass panel may go so that it lies within the container, best first: at its usual place on the right,
 * or else on the left, below or above.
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
  ].map(({ x, y }) => ({ x: Math.max(min.x, Math.min(max.x, x)), y: Math.max(min.y, Math.min(max.y, y)) }));
}

function squareAround({ x, y }: Point, radius: number): Point & Size {
  return { x: x - radius, y: y - radius, width: 2 * radius, height: 2 * radius };
}
