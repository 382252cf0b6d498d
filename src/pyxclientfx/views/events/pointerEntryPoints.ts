import { reportHostMistake } from '../../core/bridge/hostMistakes';
import type { ViewPointerArguments } from '../../core/input/listenerCodes';
import { findView, isKnownId, shared } from '../../core/shared';
import type { View } from '../View';
import type { PointerEntry } from '../view/ViewPointer';
import { MouseEvent } from './MouseEvent';
import { TouchEvent } from './TouchEvent';
import { UiPointerEvent } from './UiPointerEvent';

/** How one of the host's pointer codes reaches a view and its event object. */
interface PointerRoute {
  handler: PointerEntry;
  state: number;
  isTouch: boolean;
  /** The codes that the UI context broadcasts before and after the view handles the event. */
  before?: 'EPD';
  after?: 'EPU' | 'EPC';
}

const { State } = UiPointerEvent;

const pointerRoutes = new Map<number, PointerRoute>([
  [0, { handler: '_OnPointerDown', state: State.Down, isTouch: true, before: 'EPD' }],
  [1, { handler: '_OnPointerMove', state: State.Move, isTouch: true }],
  [2, { handler: '_OnPointerUp', state: State.Up, isTouch: true, after: 'EPU' }],
  [3, { handler: '_OnPointerCancel', state: State.Cancel, isTouch: true, after: 'EPC' }],
  [4, { handler: '_OnPointerEnter', state: State.Enter, isTouch: false }],
  [5, { handler: '_OnPointerLeave', state: State.Leave, isTouch: false }],
  [12, { handler: '_OnPointerDown', state: State.Down, isTouch: false, before: 'EPD' }],
  [13, { handler: '_OnPointerMove', state: State.Move, isTouch: false }],
  [14, { handler: '_OnPointerUp', state: State.Up, isTouch: false, after: 'EPU' }],
]);

const gestures = new Map<number, (view: View, x: number, y: number) => void>([
  [6, (view) => void view._OnLongPressGesture()],
  [7, (view) => view._OnTapGesture()],
  [15, (view, xOffset, yOffset) => view._OnScroll(xOffset, yOffset)],
  [16, (view) => view._OnLeftToRightSwipeGesture()],
  [17, (view) => view._OnRightToLeftSwipeGesture()],
  [18, (view) => view._OnTopToBottomSwipeGesture()],
  [19, (view) => view._OnBottomToTopSwipeGesture()],
]);

const SoftKeyboard = { Shown: 10, Hidden: 11 } as const;
const POINTER_UP_ANYWHERE = 20;
const LAST_CODE = POINTER_UP_ANYWHERE;

/** Events that the host reports without a view. */
function dispatchToContext(eventType: number, x: number, y: number, pointerId: number): void {
  const context = shared.s_context;
  if (eventType === SoftKeyboard.Shown) context?._OnShowKeyboardIos(x, y);
  if (eventType === SoftKeyboard.Hidden) context?._OnHideKeyboardIos(x, y);
  if (eventType === POINTER_UP_ANYWHERE) context?.BroadcastMessage('PUP', [x, y, pointerId]);
}

/**
 * A host that passes the arguments in another order names no view, or has no code. The log gets only numbers, because the
 * host may have passed anything.
 */
function checkArguments(eventType: number, viewId: number): void {
  // A view that has just been destroyed may still get events.
  if (!isKnownId(viewId)) {
    reportHostMistake('A pointer event names a view that there has never been', `: ${Number(viewId)}`);
  }
  const isCode = Number.isInteger(eventType) && eventType >= 0 && eventType <= LAST_CODE;
  if (!isCode) reportHostMistake('A pointer event has an unknown code', `: ${Number(eventType)}`);
}

/** Returns the result for the host: -1 for none, 1 if the event was handled, otherwise 0. */
function resultOf(event: UiPointerEvent | null): number {
  if (!event || event.SystemEventHandled === null) return -1;
  return event.SystemEventHandled ? 1 : 0;
}

export const pointerEntryPoints = {
  /**
   * Delivers a pointer, gesture or scroll event to a view, or to the UI context if the id is -1. Only pointer events on
   * a view return a result.
   */
  __onPyxClientFxJsPlatformContextPointerEvent(
    eventType: number,
    x: number,
    y: number,
    pointerId: number,
    viewId: number,
    systemEventId: number,
    windowX: number,
    windowY: number,
  ): number | undefined {
    if (viewId === -1) {
      dispatchToContext(eventType, x, y, pointerId);
      return undefined;
    }
    checkArguments(eventType, viewId);
    const view = findView(viewId);
    if (!view || view.__destroyed) return undefined;
    const route = pointerRoutes.get(eventType);
    if (!route) {
      gestures.get(eventType)?.(view, x, y);
      return undefined;
    }

    const announcement: ViewPointerArguments = [view, x, y, pointerId, route.isTouch];
    if (route.before) shared.s_context?.BroadcastMessage(route.before, announcement);
    view[route.handler](x, y, pointerId, false, route.isTouch);
    const event = UiPointerEvent._ProcessSystemViewEvent(
      route.isTouch ? TouchEvent : MouseEvent,
      route.state,
      systemEventId,
      pointerId,
      viewId,
      windowX,
      windowY,
      x,
      y,
    );
    if (route.after) shared.s_context?.BroadcastMessage(route.after, announcement);
    return resultOf(event);
  },
};
