import { callScripts } from '../bridge/scripts';
import { ScrollingView } from '../views/containers/scroll';
import type { NativeView } from '../views/NativeView';
import { intersect, type Rectangle } from '../views/Rectangle';

/** The width of a line between two views. */
const LINE = 1;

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
 * Returns what the user can neither see nor press because of what lies above it, without its descendants: what is wholly
 * under an opaque view, and all that is under a view that blocks pointers to the window, as the layer under a modal
 * dialog does.
 */
export function findCovered(root: NativeView): ReadonlySet<NativeView> {
  const covered = new Set<NativeView>();
  const covers: Rectangle[] = [];
  let isWindowBlocked = false;
  // From the topmost view down, so that all covers of a view are known before it.
  const visit = (view: NativeView, sight: Rectangle, isParentSolid: boolean) => {
    if (!view.isVisible || view.opacity === 0) return;
    const shown = intersect(placeOf(view), sight);
    const reach = view.clipsChildren ? shown : sight;
    // The place of a rotated view is unknown. What has no area yet, such as a message that may come, is not hidden.
    const isHidden = view.rotation === 0 && hasArea(reach) && covers.some((cover) => hides(cover, reach));
    if (isHidden || isWindowBlocked || isCoveredDialog(view)) {
      covered.add(view);
      return;
    }
    // What takes no touches lets them through.
    if (view.rotation !== 0 || !view.takesTouches) return;
    const isSolid = isParentSolid && view.opacity === 1;
    // What scrolls can come out from under a cover.
    if (!(view instanceof ScrollingView))
      for (const child of [...view.children].reverse()) visit(child, reach, isSolid);
    if (!view.takesPointers) return;
    if (isSolid && hasOpaqueBackground(view) && hasArea(shown)) addCover(covers, shown);
    isWindowBlocked ||= fillsWindow(view, root);
  };
  visit(root, placeOf(root), true);
  return covered;
}

/** A dialog that is cascaded over another covers only that one with its layer. */
function isCoveredDialog({ id, frame, children }: NativeView): boolean {
  const layer = children.at(-1);
  if (children.length < 2 || !layer?.isVisible || !layer.takesPointers || layer.children.length > 0) return false;
  if (layer.frame.width < frame.width || layer.frame.height < frame.height) return false;
  return callScripts('__describePyxClientFxJsView', id)?.role === 'dialog';
}

/** Whether the view is as large as the window, and no smaller one clips it. */
function fillsWindow(view: NativeView, root: NativeView): boolean {
  const { width, height } = root.frame;
  const isLarge = ({ frame }: NativeView) => frame.width >= width && frame.height >= height;
  if (!isLarge(view)) return false;
  for (let holder = view.parent; holder; holder = holder.parent) {
    if (holder.clipsChildren && !isLarge(holder)) return false;
  }
  return !liesOutsideWindow(view, root);
}

function hasOpaqueBackground({ background }: NativeView): boolean {
  const colors = typeof background === 'number' ? [background] : (background?.colors ?? []);
  return colors.length > 0 && colors.every((color) => (color & 0xff) === 0xff);
}

function placeOf(view: NativeView): Rectangle {
  const { x, y } = view.windowPosition;
  return { left: x, top: y, right: x + view.frame.width, bottom: y + view.frame.height };
}

/** Adds a cover. Those that touch along their whole width count as one, such as a page and its title bar. */
function addCover(covers: Rectangle[], added: Rectangle): void {
  const index = covers.findIndex(
    ({ left, top, right, bottom }) =>
      left === added.left && right === added.right && top <= added.bottom + LINE && added.top <= bottom + LINE,
  );
  if (index < 0) {
    covers.push(added);
    return;
  }
  const [other] = covers.splice(index, 1);
  const [top, bottom] = [Math.min(added.top, other.top), Math.max(added.bottom, other.bottom)];
  addCover(covers, { ...added, top, bottom });
}

function hides(cover: Rectangle, { left, top, right, bottom }: Rectangle): boolean {
  return left >= cover.left && top >= cover.top && right <= cover.right && bottom <= cover.bottom;
}

function hasArea({ left, top, right, bottom }: Rectangle): boolean {
  return left < right && top < bottom;
}
