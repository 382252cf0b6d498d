import type { NativeView } from '../views/NativeView';

export interface Point {
  x: number;
  y: number;
}

/** Returns the topmost view at a point that is accepted. The views under the point are offered from the top down. */
export function findWithin(view: NativeView, point: Point, accepts: (view: NativeView) => boolean): NativeView | null {
  if (!view.isVisible || !view.takesTouches) return null;
  const x = point.x - view.xTranslation;
  const y = point.y - view.yTranslation;
  const { left, top, width, height } = view.frame;
  const isInside = x >= left && x < left + width && y >= top && y < top + height;
  if (!isInside && view.clipsChildren) return null;
  const scrolled = { x: x + view.scrollOffset.x, y: y + view.scrollOffset.y };
  for (let i = view.children.length - 1; i >= 0; i--) {
    const found = findWithin(view.children[i], scrolled, accepts);
    if (found) return found;
  }
  return isInside && accepts(view) ? view : null;
}

/** Converts a point of the window to the view's own coordinates. */
export function pointWithin(view: NativeView, point: Point): [x: number, y: number] {
  const { x, y } = view.windowPosition;
  return [point.x - x, point.y - y];
}
