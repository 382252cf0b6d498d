import { callScripts } from '../bridge/scripts';
import { PortableUiSwitchView } from '../views/controls/PortableUiSwitchView';
import type { NativeView } from '../views/NativeView';
import type { Point } from './hitTesting';
import type { Input } from './Input';

/** A smaller control takes the presses of fingers in an area of this size around its centre. */
const FINGER_SIZE = 44;
const PROBE_STEPS = [-12, -6, 0, 6, 12];
const PROBES = PROBE_STEPS.flatMap((x) => PROBE_STEPS.map((y) => ({ x, y })));
/** What a finger presses rather than holds or drags, by role. */
const TARGETS = ['button', 'checkbox', 'radio', 'tab', 'combobox'];
/** How far inside the control's edge the press lands, so that a trembling finger stays on it. */
const INSET = 6;

/**
 * Returns where a finger means to press: on the nearest small control, if it just missed one and landed on what lies
 * behind that control, such as its row or a 3D view. Otherwise it returns the point itself.
 */
export function aimFinger(input: Input, point: Point): Point {
  const hit = input.findViewAt(point.x, point.y);
  const around = new Set(PROBES.flatMap(({ x, y }) => input.findViewAt(point.x + x, point.y + y) ?? []));
  const [nearest] = [...around]
    .filter((view) => view !== hit && isWithinReach(view, point) && isTarget(view))
    .map((view) => ({ view, aim: nearestPointIn(view, point) }))
    .filter(({ view, aim }) => input.findViewAt(aim.x, aim.y) === view)
    .filter(({ aim }) => !hit || hit.keepsPointers || covers(hit, aim))
    .map(({ aim }) => aim)
    .sort((a, b) => Math.hypot(a.x - point.x, a.y - point.y) - Math.hypot(b.x - point.x, b.y - point.y));
  return nearest ?? point;
}

function isTarget(view: NativeView): boolean {
  return view instanceof PortableUiSwitchView || TARGETS.includes(roleOf(view) ?? '');
}

function roleOf(view: NativeView): string | undefined {
  return callScripts('__describePyxClientFxJsView', view.id)?.role;
}

function covers({ windowPosition, frame }: NativeView, { x, y }: Point): boolean {
  const [left, top] = [windowPosition.x, windowPosition.y];
  return x >= left && x <= left + frame.width && y >= top && y <= top + frame.height;
}

function isWithinReach({ windowPosition, frame }: NativeView, point: Point): boolean {
  const reaches = (at: number, start: number, length: number) =>
    Math.abs(at - start - length / 2) <= Math.max(length, FINGER_SIZE) / 2;
  return reaches(point.x, windowPosition.x, frame.width) && reaches(point.y, windowPosition.y, frame.height);
}

function nearestPointIn({ windowPosition, frame }: NativeView, point: Point): Point {
  const within = (at: number, start: number, length: number) => {
    const inset = Math.min(INSET, length / 2);
    return Math.max(start + inset, Math.min(at, start + length - inset));
  };
  return { x: within(point.x, windowPosition.x, frame.width), y: within(point.y, windowPosition.y, frame.height) };
}
