import { shared } from '../../core/shared';
import type { View } from '../../views/View';
import { type Bounds, type InputPointer, type Point, type RegionDelegate, vaPortableUi } from '../objectModel';
import { GetDelegateView } from './accessors';
import { Swipes } from './Swipes';

const swipes = new Swipes();

/** The pointer id of the mouse while no button is down. */
const HOVERING_POINTER = 0;

const handlers = {
  OnRegionBoundsChangedDeferred(this: RegionDelegate, { left, top, right, bottom }: Bounds): void {
    GetDelegateView(this)._OnLayoutChanged(left, top, right - left, bottom - top);
  },

  OnRegionPointerTargeted: pointerHandler('_OnPointerDown', (id, point) => swipes.Begin(id, point)),
  OnRegionPointerMove: pointerHandler('_OnPointerMove'),
  OnRegionPointerUp: pointerHandler('_OnPointerUp', (id, point, view) => swipes.End(id, point, view)),
  OnRegionPointerCancel: pointerHandler('_OnPointerCancel', (id) => swipes.Cancel(id)),
  OnRegionMouseEnter: crossingHandler('_OnPointerEnter'),
  OnRegionMouseLeave: crossingHandler('_OnPointerLeave'),
  OnRegionMouseButtonPress: buttonHandler('OnSecondaryMouseButtonDownWpf'),
  OnRegionMouseButtonRelease: buttonHandler('OnSecondaryMouseButtonUpWpf'),

  /** Reaches the view and, unless the view asked for presses, the nearest ancestor that did. */
  OnRegionPressGesture(this: RegionDelegate, source: unknown): void {
    const view = GetDelegateView(this);
    view._OnTapGesture(isTouch(source));
    if (view.PortableUiState.pressCallbackRequested) return;
    let ancestor = view.m_parent;
    while (ancestor && !ancestor.PortableUiState.pressCallbackRequested) ancestor = ancestor.m_parent;
    ancestor?._OnTapGesture(isTouch(source));
  },

  /** Reaches the view and every ancestor that asked for long presses, nearest first. */
  OnRegionLongPressGesture(this: RegionDelegate, source: unknown): void {
    const view = GetDelegateView(this);
    view._OnLongPressGesture(isTouch(source));
    for (let ancestor = view.m_parent; ancestor; ancestor = ancestor.m_parent) {
      if (ancestor.PortableUiState.longPressCallbackRequested) ancestor._OnLongPressGesture(isTouch(source));
    }
  },
};

/**
 * The handlers for a delegate's callback slots. The view itself passes unhandled pointer events on to its parent. The
 * host may still report an event of a view that is gone, such as the press whose release has closed a dialog.
 */
export const viewEvents = Object.fromEntries(
  Object.entries<(this: RegionDelegate, ...args: never[]) => void>(handlers).map(([slot, handle]) => [
    slot,
    function (this: RegionDelegate, ...args: never[]): void {
      if (this._legacyView) handle.apply(this, args);
    },
  ]),
);

function pointerHandler(
  entry: `_OnPointer${'Down' | 'Move' | 'Up' | 'Cancel'}`,
  followSwipe?: (pointerId: number, point: Point, view: View) => void,
) {
  return function (this: RegionDelegate, pointer: InputPointer): void {
    const [view, point, id] = [GetDelegateView(this), pointer.GetCurrentCoordinates(), Number(pointer.GetId())];
    const [[x, y], touch] = [toLocal(this, point), isTouch(pointer.GetSource())];
    // Open panels of toolbars wait for a press anywhere else.
    if (entry === '_OnPointerDown') shared.s_context?.BroadcastMessage('EPD', [view, x, y, id, touch]);
    view[entry](x, y, id, false, touch);
    followSwipe?.(id, point, view);
  };
}

function crossingHandler(entry: `_OnPointer${'Enter' | 'Leave'}`) {
  return function (this: RegionDelegate, coordinates: Point): void {
    GetDelegateView(this)[entry](...toLocal(this, coordinates), HOVERING_POINTER, false, false);
  };
}

/** The left button arrives as a pointer instead. */
function buttonHandler(hook: `OnSecondaryMouseButton${'Down' | 'Up'}Wpf`) {
  return function (this: RegionDelegate, button: number, coordinates: Point): void {
    if (button === vaPortableUi().InputPointer.MouseButton.Left) return;
    GetDelegateView(this)[hook](...toLocal(this, coordinates), button);
  };
}

function toLocal(delegate: RegionDelegate, { x, y }: Point): [x: number, y: number] {
  const { left, top } = delegate.GetRegion().GetBounds();
  return [x - left, y - top];
}

function isTouch(source: unknown): boolean {
  return source === vaPortableUi().InputPointer.Source.Touch;
}
