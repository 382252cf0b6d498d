import type { NativeView } from '../views/NativeView';

export interface Point {
  x: number;
  y: number;
}

/** Returns the topmost view at a point that is accepted. The views under the point are offered from the top down. */
export function findWithin(view: NativeView, point: Point, accepts: (view: NativeView) => boolean): NativeView | null {
  if (!view.isVisible || !view.takesTouches) return null;
  const { x, y } = untransform(view, point);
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
  const { x, y } = untransformFromRoot(view, point);
  return [x - view.frame.left, y - view.frame.top];
}

function untransformFromRoot(view: NativeView, point: Point): Point {
  const { parent } = view;
  if (!parent) return untransform(view, point);
  const { x, y } = untransformFromRoot(parent, point);
  return untransform(view, { x: x + parent.scrollOffset.x, y: y + parent.scrollOffset.y });
}

/** Undoes a view's translation and rotation, so that the point can be compared with its frame. */
function untransform(view: NativeView, point: Point): Point {
  const x = point.x - view.xTranslation;
  const y = point.y - view.yTranslation;
  if (view.rotation === 0) return { x, y };
  const { left, top, width, height } = view.frame;
  const pivot = { x: left + view.anchor.x * width, y: top + view.anchor.y * height };
  const angle = (view.rotation * Math.PI) / 180;
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  return {
    x: pivot.x + (x - pivot.x) * cos + (y - pivot.y) * sin,
    y: pivot.y - (x - pivot.x) * sin + (y - pivot.y) * cos,
  };
}
