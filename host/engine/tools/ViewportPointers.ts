import type { Bridge } from '../../bridge/Bridge';
import { Signal } from '../Signal';
import type { ViewPoint } from '../view/camera';
import type { Viewport } from '../view/Viewport';
import type { Viewports } from '../view/Viewports';
import { orbit, pan, pinch, span } from './navigation';
import type { Drag, ToolPointer } from './Tool';
import type { Tools } from './Tools';

/** A finger or the mouse at a point of a viewport. */
export interface ViewportPointer extends ViewPoint {
  id: number | 'mouse';
  /** Physical pixels per layout unit. */
  density: number;
  button: 'primary' | 'middle' | 'secondary';
  isShiftHeld: boolean;
  isControlHeld: boolean;
}

/** Everything from the first pointer's down to the last pointer's up. */
interface Gesture {
  viewport: Viewport;
  start: ViewportPointer;
  /** The pointers that are down, at their latest places. */
  pointers: Map<ViewportPointer['id'], ViewportPointer>;
  drag: Drag | null;
  pinch: ReturnType<typeof pinch> | null;
  canTap: boolean;
  /** False once the scripts, or a second finger, have taken the gesture from the tool. */
  canDrag: boolean;
  /** Whether the scripts know of it. */
  isReported: boolean;
}

/** How far a pointer may stray and still tap. */
const SLOP = { mouse: 4, touch: 8 };
const HOLD_TIME = 500;
const MOUSE_POINTER_ID = 0;

/**
 * Turns the pointers in viewports into taps, drags and pinches for the active tool and the camera. It also reports the
 * first pointer to the scripts, which may take the gesture over for a toolbar.
 */
export class ViewportPointers {
  /** Whether a long press opens a menu of the scripts, which then use the rest of the gesture. */
  areHoldsForScripts = () => false;
  /** Emitted when the scripts end a press early. */
  readonly givenUp = new Signal();
  readonly #bridge: Bridge;
  readonly #viewports: Viewports;
  readonly #tools: Tools;
  #gesture: Gesture | null = null;

  constructor(bridge: Bridge, viewports: Viewports, tools: Tools) {
    this.#bridge = bridge;
    this.#viewports = viewports;
    this.#tools = tools;
    bridge.onWork('PyxClientFx.Messages.BlockViewportPointerUp', () => {
      if (this.#gesture) this.#gesture.canTap = false;
    });
    bridge.onWork('PyxClientFx.Message.ViewportPointerUp', () => {
      this.#takeFromTool();
      this.givenUp.emit();
    });
    tools.ended.subscribe(({ isOneShot }) => {
      if (!isOneShot) this.#takeFromTool();
    });
  }

  down(viewport: Viewport, pointer: ViewportPointer): void {
    // A viewport that is destroyed under a pointer never reports the release.
    if (this.#gesture && !this.#viewports.all.includes(this.#gesture.viewport)) this.#gesture = null;
    if (this.#gesture && viewport.redline) return;
    if (!this.#gesture) this.#begin(viewport, pointer);
    else if (this.#gesture.viewport === viewport) this.#addFinger(this.#gesture, pointer);
  }

  move(pointer: ViewportPointer): void {
    const gesture = this.#gesture;
    if (!gesture?.pointers.has(pointer.id)) return;
    gesture.pointers.set(pointer.id, pointer);
    this.#reportGesture('move', gesture, pointer);
    if (gesture.pinch) {
      const [first, second] = gesture.pointers.values();
      gesture.pinch(first, second);
    } else {
      this.#drag(gesture, pointer);
    }
  }

  up(pointer: ViewportPointer, isCancelled: boolean): void {
    const gesture = this.#gesture;
    if (!gesture?.pointers.delete(pointer.id)) return;
    this.#reportGesture('up', gesture, pointer);
    gesture.pinch = null;
    if (gesture.pointers.size > 0) return;
    this.#gesture = null;
    gesture.drag?.end?.(isCancelled);
    if (gesture.canTap && !isCancelled) this.#tap(gesture);
  }

  hover(viewport: Viewport, pointer: ViewportPointer): void {
    this.#report('move', viewport, pointer);
    const at = toolPointer(viewport, pointer);
    if (at) this.#tools.activeTool?.onHover?.(at);
  }

  #begin(viewport: Viewport, start: ViewportPointer): void {
    const pointers = new Map([[start.id, start]]);
    const gesture: Gesture = {
      viewport,
      start,
      pointers,
      drag: null,
      pinch: null,
      canTap: true,
      canDrag: true,
      isReported: false,
    };
    this.#gesture = gesture;
    this.#viewports.select(viewport);
    if (viewport.redline) {
      gesture.canTap = false;
      gesture.drag = viewport.redline.draw(start, viewport.measure());
      return;
    }
    if (start.button === 'primary') this.#beginReport(gesture);
    const canHold = start.button === 'secondary' ? this.areHoldsForScripts() : start.id !== 'mouse';
    if (!canHold) return;
    this.#bridge.clock.schedule(HOLD_TIME, () => {
      if (this.#gesture !== gesture || !gesture.canTap) return;
      this.#hold(gesture);
      if (this.areHoldsForScripts()) this.#takeFromTool();
    });
  }

  /** Reports a long press. Only now do the scripts learn of a press of the right button. */
  #hold(gesture: Gesture): void {
    gesture.canTap = false;
    if (!gesture.isReported) this.#beginReport(gesture);
    this.#bridge.send('PyxClientFx.Messages.Hub.OnTouchHold', { viewHandle: gesture.viewport.handle });
  }

  #addFinger(gesture: Gesture, pointer: ViewportPointer): void {
    if (gesture.pointers.size > 1) return;
    const [first] = gesture.pointers.values();
    this.#takeFromTool();
    gesture.pointers.set(pointer.id, pointer);
    if (gesture.viewport.view) gesture.pinch = pinch(gesture.viewport.view, first, pointer);
  }

  #drag(gesture: Gesture, pointer: ViewportPointer): void {
    const { start, viewport } = gesture;
    if (!gesture.canDrag) return;
    if (!gesture.drag && span(start, pointer) <= (start.id === 'mouse' ? SLOP.mouse : SLOP.touch)) return;
    gesture.canTap = false;
    gesture.drag ??= this.#chooseDrag(viewport, start);
    gesture.drag?.move(pointer);
  }

  /** With any tool, the other mouse buttons and Shift pan. */
  #chooseDrag(viewport: Viewport, start: ViewportPointer): Drag | null {
    const at = toolPointer(viewport, start);
    if (!at) return null;
    if (start.button !== 'primary' || start.isShiftHeld) return pan(at.view, at);
    return this.#tools.activeTool?.onDrag?.(at) ?? orbit(at.view, at);
  }

  /** A click of the right button opens the same toolbar as a long press. */
  #tap(gesture: Gesture): void {
    const { viewport, start } = gesture;
    const at = toolPointer(viewport, start);
    if (start.button === 'secondary') {
      this.#hold(gesture);
      this.#reportGesture('up', gesture, start);
    } else if (start.button === 'primary' && at) {
      this.#tools.activeTool?.onTap?.(at);
    }
  }

  #takeFromTool(): void {
    const gesture = this.#gesture;
    if (!gesture) return;
    gesture.drag?.end?.(true);
    Object.assign(gesture, { drag: null, canTap: false, canDrag: false });
  }

  #beginReport(gesture: Gesture): void {
    gesture.isReported = true;
    this.#reportGesture('down', gesture, gesture.start);
  }

  /** The scripts follow the first pointer only. They know no right button, and take it for a finger. */
  #reportGesture(moment: 'down' | 'move' | 'up', gesture: Gesture, pointer: ViewportPointer): void {
    const { viewport, start, isReported } = gesture;
    if (!isReported || pointer.id !== start.id) return;
    this.#report(moment, viewport, start.button === 'secondary' ? { ...pointer, id: 0 } : pointer);
  }

  #report(moment: 'down' | 'move' | 'up', { handle: viewHandle }: Viewport, pointer: ViewportPointer): void {
    const { x, y, id, density } = pointer;
    if (id === 'mouse') {
      const type = ({ down: 'OnViewportDown', move: 'OnViewportMove', up: 'OnViewportUp' } as const)[moment];
      const report = { viewHandle, xPosition: x, yPosition: y, pointerId: MOUSE_POINTER_ID };
      this.#bridge.send(`PyxClientFx.Messages.Hub.${type}`, report);
    } else {
      const type = ({ down: 'OnTouchDown', move: 'OnTouchMove', up: 'OnTouchEnd' } as const)[moment];
      this.#bridge.send(`PyxClientFx.Messages.Hub.${type}`, {
        viewHandle,
        xPosition: x * density,
        yPosition: y * density,
      });
    }
  }
}

function toolPointer({ view }: Viewport, { x, y, id, isControlHeld }: ViewportPointer): ToolPointer | null {
  return view && { view, x, y, isTouch: id !== 'mouse', isToggling: isControlHeld };
}
