/*
 * Stands between the host's entry points and the scripts, and turns numbered events into named
 * callbacks. Each event carries a view id, which is looked up in the shared map of regions.
 * Pointer events then go to a slot of the region's delegate, while method calls, layouts and list
 * questions go to the region itself. Method calls and messages that no region takes are passed on
 * unchanged to the ordinary entry points.
 */
import type { InputPointer, Point } from '../../src/pyxclientfx/portableui/objectModel';
import { callByName, callEntryPoint, type Detours } from '../bridge/scripts';
import { CollectionRegion } from './regions/lists/CollectionRegion';
import { type NativeRegion, raiseOn } from './regions/NativeRegion';
import type { ScriptHost } from './ScriptHost';

/** The kinds of pointer, as the scripts compare them. */
export const Source = { Touch: 'touch', Mouse: 'mouse' } as const;
export const MouseButton = { Left: 0, Right: 2 } as const;

/**
 * Codes from here on come from a mouse, whatever the pointer id is.
 */
const FIRST_MOUSE_CODE = 12;
const SCROLLED = 15;
/** The slots for the pointer events that the host's input reports, by the code of the event. */
const POINTER_SLOTS: Record<number, string> = {
  0: 'OnRegionPointerTargeted',
  1: 'OnRegionPointerMove',
  2: 'OnRegionPointerUp',
  3: 'OnRegionPointerCancel',
  12: 'OnRegionPointerTargeted',
  13: 'OnRegionPointerMove',
  14: 'OnRegionPointerUp',
};
const CROSSING_SLOTS: Record<number, string> = { 4: 'OnRegionMouseEnter', 5: 'OnRegionMouseLeave' };
const GESTURE_SLOTS: Record<number, string> = { 6: 'OnRegionLongPressGesture', 7: 'OnRegionPressGesture' };

/**
 * Leads what native views and the input report to the callbacks of regions and their delegates. Scrolling, keys, the
 * focus, the app's lifecycle and the size of the screen have none: they reach the scripts through the same entry points
 * as on any other host.
 */
export class Reports implements Detours {
  constructor(
    private readonly regions: ReadonlyMap<number, NativeRegion>,
    private readonly scriptHost: ScriptHost,
  ) {}

  __onPyxClientFxMessageReceived = (type: string, text: string): void => {
    // Without a handler, before the scripts set one or after `Dispose`, the message is dropped.
    this.scriptHost.HandleMessageToUiThread?.(type, text);
  };

  callObject = (...call: Parameters<typeof callByName>): unknown => {
    // The skipped third element still matters: the whole call is forwarded as it came when the id
    // has no region.
    const [viewId, method, , args] = call;
    const region = this.regions.get(viewId);
    return region ? region.report(method, args) : callByName(...call);
  };

  __onMessageForPyxClientFxJsUiContext = (
    ...message: [type: number, messageId: number, content: number, group: number, viewId: number]
  ): unknown => {
    const [type, position, spareId, , viewId] = message;
    // For a list's question, the second and third elements are read as the position and the spare
    // id. Other message types skip the lookup and go on to the scripts, as does a question whose
    // view is not a `CollectionRegion`.
    const region = CollectionRegion.isQuestion(type) ? this.regions.get(viewId) : null;
    if (region instanceof CollectionRegion) return region.answer(type, position, spareId);
    return callEntryPoint('__onMessageForPyxClientFxJsUiContext', ...message);
  };

  __setPyxClientFxJsViewLayout = (viewId: number, left: number, top: number, width: number, height: number): void => {
    // Turns a size into edges: left 10 and width 30 give right 40. A view without a region is
    // ignored.
    this.regions.get(viewId)?.boundsChanged({ left, top, right: left + width, bottom: top + height });
  };

  __onPyxClientFxJsPlatformContextPointerEvent = (
    ...event: [code: number, x: number, y: number, id: number, viewId: number, eventId: number, x: number, y: number]
  ): undefined => {
    // Of the two coordinate pairs in the event, the last one is used.
    const [code, , , pointerId, viewId, , x, y] = event;
    // Must come before the mouse test and the slot tables: 15 is also at least 12, but has no
    // slot, so scrolling would be lost.
    if (code === SCROLLED) {
      callEntryPoint('__onPyxClientFxJsPlatformContextPointerEvent', ...event);
      return;
    }
    // A negative pointer id also means a mouse, so code 0 with id -1 is reported as a mouse with
    // id 0. The gesture codes 6 and 7 lie below 12, so for them the id alone decides.
    const isMouse = code >= FIRST_MOUSE_CODE || pointerId < 0;
    const source = isMouse ? Source.Mouse : Source.Touch;
    const pointer: InputPointer = {
      GetCurrentCoordinates: () => ({ x, y }),
      GetId: () => (isMouse ? 0 : pointerId),
      GetSource: () => source,
    };
    // The tables differ in what the slot receives: a pointer object, a bare point, or just the
    // kind of pointer. A code in none of them raises nothing.
    if (code in POINTER_SLOTS) this.#raise(viewId, POINTER_SLOTS[code], pointer);
    else if (code in CROSSING_SLOTS) this.#raise(viewId, CROSSING_SLOTS[code], { x, y });
    else if (code in GESTURE_SLOTS) this.#raise(viewId, GESTURE_SLOTS[code], source);
  };

  __onPyxClientFxJsSecondaryButton = (viewId: number, isDown: boolean, x: number, y: number): void => {
    const bounds = this.regions.get(viewId)?.GetBounds();
    if (!bounds) return;
    // The position comes relative to the view, so the region's bounds are added: left 100 and x 5
    // give 105.
    const point: Point = { x: bounds.left + x, y: bounds.top + y };
    const slot = isDown ? 'OnRegionMouseButtonPress' : 'OnRegionMouseButtonRelease';
    this.#raise(viewId, slot, MouseButton.Right, point);
  };

  /**
   * An event for an unknown view, or for a region without a delegate, is dropped silently.
   */
  #raise(viewId: number, slot: string, ...args: unknown[]): void {
    const delegate = this.regions.get(viewId)?.GetDelegate();
    if (delegate) raiseOn(delegate, slot, ...args);
  }
}
