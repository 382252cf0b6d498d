import { callScripts } from '../bridge/scripts';
import { ScrollingView } from '../views/containers/scroll';
import type { NativeView } from '../views/NativeView';
import { PortableUiViewGroup } from '../views/PortableUiViewGroup';
import { ReadingOrder } from './readingOrder';
import { findCovered, liesOutsideWindow } from './sight';
import { isReachedByArrows } from './tabs';

interface Step {
  x: number;
  y: number;
}

const ARROWS: Record<string, Step> = {
  Left: { x: -1, y: 0 },
  Right: { x: 1, y: 0 },
  Up: { x: 0, y: -1 },
  Down: { x: 0, y: 1 },
};

/** How much more a sideways distance counts than the same distance straight ahead. */
const SIDEWAYS_WEIGHT = 3;

/**
 * Returns the view to which an unhandled key moves the focus, as on the platform: Tab cycles through all views in
 * order, and an arrow key moves to the nearest view in its direction.
 */
export function findNextFocus(
  root: NativeView,
  focused: NativeView | null,
  key: string,
  isBackwards = false,
): NativeView | null {
  const arrow = Object.hasOwn(ARROWS, key) ? ARROWS[key] : null;
  if (!arrow && key !== 'Tab') return null;
  const views = findFocusable(root);
  const index = focused ? views.indexOf(focused) : -1;
  if (!focused || index < 0) {
    const own = focused ? views.filter((view) => view.isWithin(focused)) : [];
    const fromEnd = arrow ? arrow.x + arrow.y < 0 : isBackwards;
    return (own.length > 0 ? own : views).at(fromEnd ? -1 : 0) ?? null;
  }
  if (arrow) return findNearest(focused, views, arrow);
  const stops = views.filter((view) => view === focused || !isReachedByArrows(view, focused));
  return stops[(stops.indexOf(focused) + (isBackwards ? -1 : 1) + stops.length) % stops.length];
}

/** Scrolls the view's ancestors until the view is visible. */
export function scrollIntoView(view: NativeView): void {
  for (let holder = view.parent; holder; holder = holder.parent) {
    const { x, y } = view.windowPosition;
    const { width, height } = view.frame;
    const sight = holder.windowPosition;
    const across = missing(x, width, sight.x, holder.frame.width);
    const down = missing(y, height, sight.y, holder.frame.height);
    if (across || down) holder.scrollBy(across, down);
  }
}

/** Returns how far the visible range must move to include a span, or at least its start. */
function missing(start: number, length: number, sightStart: number, sightLength: number): number {
  const ahead = start - sightStart;
  return ahead < 0 ? ahead : Math.min(ahead, Math.max(0, ahead + length - sightLength));
}

/**
 * Returns all views that the keyboard can focus, in order. A view with focusable descendants is skipped in their
 * favour, unless it can be pressed itself, like a row with a star. Covered views are unreachable, and so are those that
 * pointers may not use.
 */
export function findFocusable(root: NativeView): NativeView[] {
  const found: NativeView[] = [];
  const order = new ReadingOrder();
  const covered = findCovered(root);
  const visit = (view: NativeView) => {
    if (!view.isVisible || !view.takesTouches || liesOutsideWindow(view, root)) return;
    order.sort(view.children.filter((child) => !covered.has(child))).forEach(visit);
    if (!view.isFocusable || !showsSomething(view)) return;
    if (!found.at(-1)?.isWithin(view)) {
      found.push(view);
    } else if (isPressable(view)) {
      const firstInner = found.findIndex((other) => other.isWithin(view));
      found.splice(firstInner, 0, view);
    }
  };
  visit(root);
  return found;
}

/** An empty group, such as a toolbar without buttons or a list without rows, is no place for the focus. */
function showsSomething(view: NativeView): boolean {
  const { width, height } = view.frame;
  if (!view.isVisible || width <= 0 || height <= 0) return false;
  if (view instanceof ScrollingView) return view.children.some(showsSomething);
  return !(view instanceof PortableUiViewGroup) || view.background !== null || view.children.some(showsSomething);
}

/**
 * Whether the user cannot mean the focused view with a key: it is hidden, or it is a button under a dialog. Other views
 * may keep the keys while their own popup covers them.
 */
export function isOutOfReach(focused: NativeView, root: NativeView): boolean {
  if (!focused.isWithin(root)) return false;
  for (let view: NativeView | null = focused; view; view = view.parent) if (!view.isVisible) return true;
  const isButton = isPressable(focused) && !focused.takesFocusByPointer;
  return isButton && !findFocusable(root).includes(focused);
}

function isPressable(view: NativeView): boolean {
  const role = callScripts('__describePyxClientFxJsView', view.id)?.role;
  return role === 'button' || role === 'checkbox' || role === 'option';
}

function findNearest(from: NativeView, views: NativeView[], step: Step): NativeView | null {
  const start = middleOf(from);
  let best: NativeView | null = null;
  let shortest = Number.POSITIVE_INFINITY;
  for (const view of views) {
    const { x, y } = middleOf(view);
    const ahead = (x - start.x) * step.x + (y - start.y) * step.y;
    const aside = Math.abs((x - start.x) * step.y) + Math.abs((y - start.y) * step.x);
    const distance = ahead + SIDEWAYS_WEIGHT * aside;
    if (view === from || ahead <= 0 || distance >= shortest) continue;
    best = view;
    shortest = distance;
  }
  return best;
}

export function middleOf(view: NativeView): { x: number; y: number } {
  const { x, y } = view.windowPosition;
  return { x: x + view.frame.width / 2, y: y + view.frame.height / 2 };
}
