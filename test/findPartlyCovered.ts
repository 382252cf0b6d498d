import { callScripts } from '../host/bridge/scripts';
import type { Host } from '../host/createHost';
import { YarrowUiElevationIndicatorView } from '../host/views/controls/gauges';
import { NativeControl } from '../host/views/controls/NativeControl';
import type { NativeView } from '../host/views/NativeView';
import { intersect, type Rectangle } from '../host/views/Rectangle';
import { PortableUiEditTextView } from '../host/views/text/PortableUiEditTextView';
import { PortableUiTextView } from '../host/views/text/PortableUiTextView';
import { shared } from '../src/pyxclientfx/core/shared';
import { VirtualMouseControl } from '../src/pyxclientfx/viewport/virtualmouse/VirtualMouseControl';
import { VirtualMouseHandle } from '../src/pyxclientfx/viewport/virtualmouse/VirtualMouseHandle';

interface DrawnView {
  view: NativeView;
  area: Rectangle;
}

const PRESSED_ROLES = 'button checkbox columnheader combobox option radio row tab treeitem'.split(' ');
/** Neighbours may share a border. */
const BORDER = 2;
/** The distance between the points at which a view is checked. Nothing that users press is smaller. */
const STEP = 8;
/** The scale of a gauge with its labels, at the bottom right of the view. */
const SCALE = { width: 80, height: 282 };
const SPARE_ROOM_BEFORE = { left: 0, top: 0, center: 0.5, right: 1, bottom: 1 };

/**
 * Names what users press or read and other views cover in part, with its covered share. What is free can be used, and
 * what is covered whole is back when its cover has gone.
 */
export function findPartlyCovered(host: Host): string[] {
  const drawn = findDrawnViews(host);
  return drawn.flatMap(({ view, area }, index) => {
    if (isInVirtualMouse(view) || (!isControl(view) && (!isRead(view) || isInControl(view)))) return [];
    const above = drawn.slice(index + 1).filter((other) => doOverlap(area, other.area) && doesCover(other.view, view));
    const points = above.length > 0 ? pointsIn(area) : [];
    const covers = points.flatMap((point) => above.find((other) => doOverlap(other.area, point)) ?? []);
    if (covers.length === 0 || covers.length === points.length) return [];
    const names = new Set(covers.map((cover) => nameOf(cover.view)));
    return `${nameOf(view)}: ${Math.ceil((100 * covers.length) / points.length)} % under ${[...names].join(' and ')}`;
  });
}

/** Returns the views in the order in which they are drawn, without the parts that their parents cut off. */
function findDrawnViews({ defaultScreen, screen }: Host): DrawnView[] {
  const drawn: DrawnView[] = [];
  const collect = (view: NativeView, room: Rectangle) => {
    if (!view.isVisible || view.opacity === 0 || view.rotation !== 0) return;
    const area = intersect(room, findFrame(view));
    drawn.push({ view, area: intersect(area, findContent(view)) });
    for (const child of view.children) collect(child, view.clipsChildren ? area : room);
  };
  collect(defaultScreen!.container, { left: 0, top: 0, right: screen.width, bottom: screen.height });
  return drawn.filter(({ area }) => area.right - area.left > BORDER && area.bottom - area.top > BORDER);
}

function findFrame({ windowPosition: { x, y }, frame: { width, height } }: NativeView): Rectangle {
  return { left: x, top: y, right: x + width, bottom: y + height };
}

/** Returns the part of the view's frame in which something shows. */
function findContent(view: NativeView): Rectangle {
  const frame = findFrame(view);
  if (view instanceof YarrowUiElevationIndicatorView) {
    return { ...frame, left: frame.right - SCALE.width, top: frame.bottom - SCALE.height };
  }
  if (!(view instanceof PortableUiTextView) || view.background !== null || view.takesPointers) return frame;
  const { width, height } = view.measureContent(view.frame.width);
  const left = frame.left + Math.max(0, view.frame.width - width) * SPARE_ROOM_BEFORE[view.horizontalAlignment];
  const top = frame.top + Math.max(0, view.frame.height - height) * SPARE_ROOM_BEFORE[view.verticalAlignment];
  return { left, top, right: left + width, bottom: top + height };
}

function isControl(view: NativeView): boolean {
  const { role } = callScripts('__describePyxClientFxJsView', view.id) ?? {};
  return view instanceof NativeControl || view instanceof PortableUiEditTextView || PRESSED_ROLES.includes(role ?? '');
}

function isInControl({ parent }: NativeView): boolean {
  return !!parent && (isControl(parent) || isInControl(parent));
}

/** It lies in the model, where the user drags it. */
function isInVirtualMouse({ id, parent }: NativeView): boolean {
  return shared.s_views!.get(id) instanceof VirtualMouseControl || (!!parent && isInVirtualMouse(parent));
}

function isRead(view: NativeView): boolean {
  return view instanceof YarrowUiElevationIndicatorView || (view instanceof PortableUiTextView && view.text !== '');
}

function doesCover(above: NativeView, view: NativeView): boolean {
  if (above.isWithin(view)) return false;
  // A text has its shadow over it, and a field its unit or a button. The virtual mouse's handle overlaps its buttons.
  const isPart = view instanceof PortableUiTextView && above.parent === view.parent;
  if (isPart || shared.s_views!.get(above.id) instanceof VirtualMouseHandle) return false;
  const { background, takesPointers } = above;
  const isFilled = typeof background === 'number' ? (background & 0xff) > 0 : background !== null;
  return isFilled || takesPointers || isRead(above);
}

/** Returns small areas all over an area, clear of its border. */
function pointsIn({ left, top, right, bottom }: Rectangle): Rectangle[] {
  const points: Rectangle[] = [];
  for (const x of steps(left, right)) {
    for (const y of steps(top, bottom)) points.push({ left: x, top: y, right: x, bottom: y });
  }
  return points;
}

function steps(start: number, end: number): number[] {
  const count = Math.ceil((end - start - 2 * BORDER) / STEP);
  return Array.from({ length: count + 1 }, (_, i) => start + BORDER + (i * (end - start - 2 * BORDER)) / count);
}

function doOverlap(a: Rectangle, b: Rectangle): boolean {
  return a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom;
}

/** A view without a name or a class of its own has that of its parent. */
function nameOf(view: NativeView): string {
  const { tooltip, name } = callScripts('__describePyxClientFxJsView', view.id) ?? {};
  const ownName = tooltip || name || (view instanceof PortableUiTextView && view.text);
  if (ownName) return `"${ownName}"`;
  const { name: className } = (shared.s_views!.get(view.id) ?? view).constructor;
  return /^(Container|Icon)?View$/.test(className) && view.parent ? nameOf(view.parent) : className;
}
