import { callScripts } from '../bridge/scripts';
import { ScrollingView } from '../views/containers/scroll';
import { isShown } from '../views/isShown';
import type { NativeView, PointerMoment } from '../views/NativeView';
import { PortableUiEditTextView } from '../views/text/PortableUiEditTextView';
import type { ViewHost } from '../views/ViewHost';
import { Flings } from './Flings';
import { findWithin, type Point, pointWithin } from './hitTesting';
import { ContentDrag, type ScrollDrag, ThumbDrag } from './scrollDrags';

/** The event codes that the scripts receive for pointers. */
const TOUCH = { down: 0, move: 1, up: 2, cancel: 3 };
/** A cancelled mouse press is reported as a release, because the scripts have no cancel event for the mouse. */
const MOUSE = { down: 12, move: 13, up: 14, cancel: 14 };
const ENTER = 4;
const LEAVE = 5;
const LONG_PRESS = 6;
const TAP = 7;
const SWIPE = { right: 16, left: 17, down: 18, up: 19 };
const UP_ON_NO_VIEW = 20;

const NO_VIEW = -1;
const MOUSE_POINTER_ID = -1;

/** How far a pointer may move and still count as a tap. */
const SLOP = 8;
const SWIPE_LENGTH = 50;
const LONGEST_SWIPE_TIME = 500;
const LONG_PRESS_TIME = 500;
/** A page whose timer is later than this was busy. It needs as long to handle what has happened meanwhile. */
const CATCH_UP_TIME = 50;
/** A wheel scroll ends after a pause of this many milliseconds. */
const WHEEL_PAUSE = 120;

/** A point of the window, or a view, meaning its centre: a native view, a script view, or the id of either. */
export type Target = Point | NativeView | number | { GetId(): number };

/** A finger's number, or the mouse. */
export type Pointer = number | 'mouse';

/** The mouse button of a press, and the keys that are held with it. */
export interface Held {
  button: 'primary' | 'middle' | 'secondary';
  isShiftHeld: boolean;
  isControlHeld: boolean;
}

/** A pointer from down to up. All its events go to the view on which it went down. */
interface Press {
  pointer: Pointer;
  view: NativeView | null;
  code: typeof TOUCH;
  pointerId: number;
  eventId: number;
  start: Point;
  last: Point;
  startTime: number;
  hasStrayed: boolean;
  /** A long press or a scrolling view has taken the pointer: no tap or swipe follows. */
  isTaken: boolean;
  /** The views that a drag may scroll, topmost first, as they lay under the pointer when it went down. */
  scrollers: NativeView[];
  drag: ScrollDrag | null;
  /** Gets the focus when the finger is lifted, unless that has moved: it may only scroll the form. */
  field: PortableUiEditTextView | null;
}

/** Delivers pointer events and gestures to the views under the pointer. */
export class Input {
  /** Set by the page before each press. */
  held: Held = { button: 'primary', isShiftHeld: false, isControlHeld: false };
  /** On Windows, holding the secondary button is a long press. Elsewhere its click is one: views are made for fingers. */
  isMadeForMouse = false;
  /** On the Windows desktop, a view that is hidden while it is pressed loses the pointer to what lies beneath. */
  leavesHiddenViews = false;
  #presses = new Map<Pointer, Press>();
  #flings = new Flings();
  /** While the secondary mouse button is down, the view on which it went down. */
  #secondaryPress: { view: NativeView } | null = null;
  #hovered: NativeView | null = null;
  #lastEventId = 0;
  #lastWheelTurn = 0;

  constructor(readonly host: ViewHost) {}

  down(at: Target, pointer: Pointer = 0): void {
    if (this.#presses.has(pointer)) this.cancel(pointer);
    this.host.keyboard.showFocus(false);
    const point = this.#resolve(at);
    const view = this.findViewAt(point.x, point.y);
    const press: Press = {
      pointer,
      view,
      code: pointer === 'mouse' ? MOUSE : TOUCH,
      pointerId: pointer === 'mouse' ? MOUSE_POINTER_ID : this.#freeFinger(),
      eventId: ++this.#lastEventId,
      start: point,
      last: point,
      startTime: this.host.clock.now,
      hasStrayed: false,
      isTaken: false,
      scrollers: this.#findScrollers(point),
      drag: null,
      field: null,
    };
    this.#presses.set(pointer, press);
    if (this.#catchScroller(press) || !view) return;
    this.#send(press, 'down', point);
    this.host.keyboard.notePress(view);
    const target = findFocusTarget(view);
    if (press.code === TOUCH && target instanceof PortableUiEditTextView) press.field = target;
    else if (target) this.host.keyboard.moveFocus(target);
    if (view.hasGestures) view.later(() => this.#longPress(pointer, press), LONG_PRESS_TIME);
  }

  /** `time` is when the pointer moved, which can be long before a busy page learns of it. */
  move(to: Target, pointer: Pointer = 0, time = this.host.clock.now): void {
    const point = this.#resolve(to);
    const press = this.#presses.get(pointer);
    if (!press) {
      if (pointer === 'mouse') this.#hover(point);
      return;
    }
    const step = { x: point.x - press.last.x, y: point.y - press.last.y };
    press.last = point;
    if (this.leavesHiddenViews && press.view && !isShown(press.view)) press.view = this.findViewAt(point.x, point.y);
    press.hasStrayed ||= distance(press.start, point) > SLOP;
    if (press.drag) press.drag.move(point, time);
    else if (!this.#startScrolling(press, step, time)) this.#send(press, 'move', point);
  }

  /** Releases the pointer, by default at its last point. */
  up(at?: Target, pointer: Pointer = 0, time = this.host.clock.now): void {
    const press = this.#presses.get(pointer);
    if (!press) return;
    const point = at === undefined ? press.last : this.#resolve(at);
    if (distance(press.last, point) > 0) this.move(point, pointer, time);
    this.#presses.delete(pointer);
    if (!press.view) this.#notifyScripts(UP_ON_NO_VIEW, null, point, press.pointerId, press.eventId);
    if (press.drag) {
      press.drag.end(time);
      return;
    }
    // Browsers open the on-screen keyboard only within the event of the finger.
    if (press.field && !press.hasStrayed) this.host.keyboard.moveFocus(press.field);
    this.#send(press, 'up', point);
    this.#finishGesture(press, point);
    if (pointer === 'mouse') this.#hover(point);
  }

  /** The pressed views give their pointers up. What now lies there gets the rest, as the drag of a finger. */
  handOver(): void {
    for (const press of this.#presses.values()) {
      if (press.view) pointAt(press.view, 'cancel', press.last, press.pointer);
      const view = this.findViewAt(press.last.x, press.last.y);
      Object.assign(press, { view, code: TOUCH, pointerId: 0, isTaken: true });
    }
  }

  /** Cancels the press, as the system does when it takes over a pointer. */
  cancel(pointer: Pointer = 0): void {
    const press = this.#presses.get(pointer);
    this.#presses.delete(pointer);
    if (press?.drag) press.drag.end();
    else if (press) this.#send(press, 'cancel', press.last);
  }

  /** Presses the secondary mouse button, on a view that doesn't handle pointers by itself. */
  secondaryDown(at: Target): void {
    const point = this.#resolve(at);
    const view = this.findViewAt(point.x, point.y);
    if (!view) return;
    const press = { view };
    this.#secondaryPress = press;
    callScripts('__onPyxClientFxJsSecondaryButton', view.id, true, ...pointWithin(view, point));
    if (!this.isMadeForMouse) return;
    view.later(() => {
      if (this.#secondaryPress === press) this.#secondaryLongPress(view, point);
    }, LONG_PRESS_TIME);
  }

  secondaryUp(at: Target): void {
    const view = this.#secondaryPress?.view;
    this.#secondaryPress = null;
    if (!view) return;
    const point = this.#resolve(at);
    const isClick = view === this.findViewAt(point.x, point.y);
    callScripts('__onPyxClientFxJsSecondaryButton', view.id, false, ...pointWithin(view, point));
    if (isClick && !this.isMadeForMouse) this.#secondaryLongPress(view, point);
  }

  #secondaryLongPress(view: NativeView, point: Point): void {
    if (view.hasGestures) this.#notifyScripts(LONG_PRESS, view, point, MOUSE_POINTER_ID, ++this.#lastEventId);
  }

  /** The mouse leaves the window. */
  leave(): void {
    this.#changeHovered(null, { x: 0, y: 0 });
  }

  /** Turns the wheel over a point, and returns whether a view there scrolled. */
  wheel(at: Target, x: number, y: number): boolean {
    const point = this.#resolve(at);
    const top = this.findViewAt(point.x, point.y);
    if ([top, top?.pointerFollower].some((view) => view?.wheelTurned(...pointWithin(view, point), y))) return true;
    const views = this.#findScrollers(point);
    const scrollingViews = views.filter((view) => view instanceof ScrollingView);
    for (const view of scrollingViews) this.#flings.stop(view);
    // Most mice have no horizontal wheel, so the vertical one moves a view that scrolls only sideways.
    const isAllSideways = scrollingViews.every((view) => view.axis === 'horizontal');
    const scroller =
      views.find((view) => view.scrollBy(x, y)) ?? scrollingViews.find((view) => isAllSideways && view.scrollAlong(y));
    if (!scroller) return false;
    const turn = ++this.#lastWheelTurn;
    scroller.later(() => {
      if (turn === this.#lastWheelTurn) scroller.scrollEnded();
    }, WHEEL_PAUSE);
    return true;
  }

  tap(at: Target): void {
    this.down(at);
    this.up();
  }

  click(at: Target): void {
    this.move(at, 'mouse');
    this.down(at, 'mouse');
    this.up(undefined, 'mouse');
  }

  longPress(at: Target): void {
    this.down(at);
    this.host.clock.advance(LONG_PRESS_TIME);
    this.up();
  }

  /** Drags from a point by a distance, in steps as a finger does. */
  drag(from: Target, x: number, y: number, pointer: Pointer = 0): void {
    const start = this.#resolve(from);
    this.down(start, pointer);
    for (const part of [0.25, 0.5, 0.75, 1]) this.move({ x: start.x + x * part, y: start.y + y * part }, pointer);
    this.up(undefined, pointer);
  }

  /** The topmost view that takes pointers at a point of the window. */
  findViewAt(x: number, y: number): NativeView | null {
    return this.#find({ x, y }, (view) => view.takesPointers);
  }

  forget(view: NativeView): void {
    if (this.#hovered === view) this.#hovered = null;
  }

  #find(point: Point, accepts: (view: NativeView) => boolean): NativeView | null {
    const root = this.host.defaultScreen?.container;
    return root ? findWithin(root, point, accepts) : null;
  }

  /** Returns the scrollable views under a point, topmost first. A view that takes pointers blocks those behind it. */
  #findScrollers(point: Point): NativeView[] {
    const views: NativeView[] = [];
    const top = this.#find(point, (view) => {
      views.push(view);
      return view.takesPointers;
    });
    for (let next = top?.parent; next; next = next.parent) views.push(next);
    return views;
  }

  #resolve(target: Target): Point {
    if (typeof target === 'object' && 'x' in target) return target;
    const id = typeof target === 'number' ? target : 'GetId' in target ? target.GetId() : target.id;
    const view = this.host.views.get(id);
    if (!view) throw new Error(`There is no view ${id}`);
    const { x, y } = view.windowPosition;
    const { width, height } = view.frame;
    return { x: x + width / 2, y: y + height / 2 };
  }

  #freeFinger(): number {
    const taken = [...this.#presses.values()].map((press) => press.pointerId);
    let id = 0;
    while (taken.includes(id)) id++;
    return id;
  }

  #send(press: Press, moment: 'down' | 'move' | 'up' | 'cancel', point: Point): void {
    if (!press.view || press.view.isDestroyed) return;
    this.#notifyScripts(press.code[moment], press.view, point, press.pointerId, press.eventId);
    pointAt(press.view, moment, point, press.pointer);
    const follower = press.view.pointerFollower;
    if (follower?.keepsPointers) pointAt(follower, moment, point, press.pointer);
  }

  #gesture(press: Press, code: number): void {
    this.#notifyScripts(code, press.view, press.last, press.pointerId, press.eventId);
  }

  #notifyScripts(code: number, view: NativeView | null, point: Point, pointerId: number, eventId: number): void {
    if (view?.keepsPointers) return;
    const [x, y] = view ? pointWithin(view, point) : [point.x, point.y];
    callScripts(
      '__onPyxClientFxJsPlatformContextPointerEvent',
      code,
      x,
      y,
      pointerId,
      view?.id ?? NO_VIEW,
      eventId,
      point.x,
      point.y,
    );
    const follower = view?.pointerFollower;
    if (follower && !follower.isDestroyed) this.#notifyScripts(code, follower, point, pointerId, eventId);
  }

  #longPress(pointer: Pointer, press: Press, hasCaughtUp = false): void {
    if (this.#presses.get(pointer) !== press || press.hasStrayed || press.isTaken) return;
    const delay = this.host.clock.now - press.startTime - LONG_PRESS_TIME;
    if (delay > CATCH_UP_TIME && !hasCaughtUp) {
      // The pointer may have been lifted long ago.
      press.view?.later(() => this.#longPress(pointer, press, true), CATCH_UP_TIME);
      return;
    }
    press.isTaken = true;
    this.#gesture(press, LONG_PRESS);
  }

  /** A press on a thumb, or a finger that stops a moving list, scrolls and presses nothing. */
  #catchScroller(press: Press): boolean {
    for (const view of press.scrollers.filter((candidate) => candidate instanceof ScrollingView)) {
      const isCaught = this.#flings.stop(view) && press.code === TOUCH;
      press.drag ??= ThumbDrag.grab(view, press.start);
      if (isCaught) press.drag ??= new ContentDrag(view, this.#flings, press.start, press.startTime);
    }
    return press.drag !== null;
  }

  /**
   * A finger that moves beyond the slop over a scrollable view scrolls it from then on. A view follows only one finger.
   */
  #startScrolling(press: Press, step: Point, time: number): boolean {
    if (!press.hasStrayed || press.isTaken) return false;
    const way = { x: press.last.x - press.start.x, y: press.last.y - press.start.y };
    if (press.view?.ownsDrag(way.x, way.y)) return false;
    const dragged = [...this.#presses.values()].map((other) => other.drag?.view);
    const free = press.scrollers.filter((view) => !view.isDestroyed && !dragged.includes(view));
    const scroller =
      free
        .filter((view) => press.code === TOUCH || view.scrollsByMouseDrag)
        .find((view) => view.scrollBy(-step.x, -step.y)) ??
      free.find((view) => press.code === TOUCH && view.takesDragAtEnd(way.x, way.y));
    if (!scroller) return false;
    press.drag = new ContentDrag(scroller, this.#flings, press.last, time);
    press.isTaken = true;
    this.#send(press, 'cancel', press.last);
    return true;
  }

  #finishGesture(press: Press, point: Point): void {
    const { view } = press;
    if (!view || view.isDestroyed || press.isTaken) return;
    if (!press.hasStrayed) {
      pointAt(view, 'tap', point, press.pointer);
      if (view.hasGestures && !view.isDestroyed) this.#gesture(press, TAP);
      return;
    }
    const isFast = this.host.clock.now - press.startTime <= LONGEST_SWIPE_TIME;
    const swipe = swipeCode(point.x - press.start.x, point.y - press.start.y);
    if (view.hasGestures && isFast && swipe !== null) this.#gesture(press, swipe);
  }

  /** Each event of a hovering mouse gets its own id, because these events don't belong to one press. */
  #hover(point: Point): void {
    this.#changeHovered(this.findViewAt(point.x, point.y), point);
    this.#hovered?.hovered(...pointWithin(this.#hovered, point));
    if (this.#hovered) this.#notifyScripts(MOUSE.move, this.#hovered, point, MOUSE_POINTER_ID, ++this.#lastEventId);
  }

  #changeHovered(view: NativeView | null, point: Point): void {
    const previous = this.#hovered;
    if (view === previous) return;
    this.#hovered = view;
    if (previous) this.#notifyScripts(LEAVE, previous, point, MOUSE_POINTER_ID, ++this.#lastEventId);
    if (view && !view.isDestroyed) this.#notifyScripts(ENTER, view, point, MOUSE_POINTER_ID, ++this.#lastEventId);
  }
}

/** Returns what a press on the view focuses: the view, or what holds it. */
function findFocusTarget(view: NativeView): NativeView | null {
  let target: NativeView | null = view;
  while (target && !(target.isFocusable && target.takesFocusByPointer)) target = target.parent;
  return target;
}

function pointAt(view: NativeView, moment: PointerMoment, point: Point, pointer: Pointer): void {
  if (!view.isDestroyed) view.pointed(moment, ...pointWithin(view, point), pointer);
}

function swipeCode(x: number, y: number): number | null {
  if (Math.max(Math.abs(x), Math.abs(y)) < SWIPE_LENGTH) return null;
  if (Math.abs(x) > Math.abs(y)) return x > 0 ? SWIPE.right : SWIPE.left;
  return y > 0 ? SWIPE.down : SWIPE.up;
}

function distance(a: Point, b: Point): number {
  return Math.hypot(a.x - b.x, a.y - b.y);
}
