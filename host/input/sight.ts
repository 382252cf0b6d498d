import { callScripts } from '../bridge/scripts';
import { ScrollingView } from '../views/containers/scroll';
import type { NativeView } from '../views/NativeView';

/** Whether the view is transparent, has no size or lies beyond its parent, where scrolling cannot reveal it. */
export function isOutOfSight(view: NativeView): boolean {
  const { frame, parent } = view;
  if (view.opacity === 0) return true;
  if (!view.clipsChildren) return false;
  if (frame.width <= 0 || frame.height <= 0) return true;
  if (!parent?.clipsChildren || parent instanceof ScrollingView) return false;
  const x = frame.left + view.xTranslation - parent.scrollOffset.x - parent.frame.left;
  const y = frame.top + view.yTranslation - parent.scrollOffset.y - parent.frame.top;
  return x + frame.width <= 0 || y + frame.height <= 0 || x >= parent.frame.width || y >= parent.frame.height;
}

/** Whether the view lies wholly outside the window, as a closed drawer does, and no scrolling can reveal it. */
export function liesOutsideWindow(view: NativeView, root: NativeView): boolean {
  const { width, height } = view.frame;
  if (width <= 0 || height <= 0) return false;
  for (let holder = view.parent; holder; holder = holder.parent) {
    // The position below does not count rotations, such as that of an upright slider.
    if (holder instanceof ScrollingView || holder.rotation !== 0) return false;
  }
  const { x, y } = view.windowPosition;
  return x + width <= 0 || y + height <= 0 || x >= root.frame.width || y >= root.frame.height;
}

/**
 * Returns the children that can be reached: none lies under a view that blocks all pointers to the window, as the layer
 * under a modal dialog does.
 */
export function uncoveredChildren(view: NativeView, root: NativeView): readonly NativeView[] {
  const cover = view.children.map((child) => coversWindow(child, root)).lastIndexOf(true);
  const uncovered = cover > 0 ? view.children.slice(cover) : view.children;
  return uncovered.filter((child) => !isCoveredDialog(child));
}

/** A dialog that is cascaded over another covers only that one with its layer. */
function isCoveredDialog({ id, frame, children }: NativeView): boolean {
  const layer = children.at(-1);
  if (children.length < 2 || !layer?.isVisible || !layer.takesPointers || layer.children.length > 0) return false;
  if (layer.frame.width < frame.width || layer.frame.height < frame.height) return false;
  return callScripts('__describePyxClientFxJsView', id)?.role === 'dialog';
}

function coversWindow(view: NativeView, root: NativeView): boolean {
  const { width, height } = root.frame;
  const isLarge = view.frame.width >= width && view.frame.height >= height;
  if (!isLarge || !view.isVisible || !view.takesTouches || isOutOfSight(view)) return false;
  // A closed drawer can be larger than a phone that has been turned.
  if (liesOutsideWindow(view, root)) return false;
  return view.takesPointers || view.children.some((child) => coversWindow(child, root));
}
