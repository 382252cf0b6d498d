import { removeFirst } from '../../core/registrations';
import { UiEvent } from './UiEvent';
import { UiPoint } from './UiPoint';

/** The states of a pointer. Down and Enter begin an event; Up, Cancel and Leave end it. */
const State = { Down: 0, Move: 1, Up: 2, Cancel: 3, Enter: 4, Leave: 5 } as const;

const BEGINNINGS: ReadonlySet<number> = new Set([State.Down, State.Enter]);
const ENDS: ReadonlySet<number> = new Set([State.Up, State.Cancel, State.Leave]);

/** One step of a pointer as the host reports it. */
interface PointerStep {
  state: number;
  systemEventId: number;
  pointerId: number;
  viewId: number;
  position: UiPoint;
  localPosition: UiPoint;
}

interface PointerEventClass {
  GetActiveEvents(): UiPointerEvent[];
  CreateEvent(): UiEvent;
}

/** The interaction of one pointer with one view, from down to up or from enter to leave. */
export class UiPointerEvent extends UiEvent {
  static readonly State = State;

  PointerId: number;
  /** Where the pointer is in the window, and where it was when the event began. */
  Coordinates: UiPoint;
  InitialCoordinates: UiPoint;
  /** The same two positions relative to the view. */
  CoordinatesLocal: UiPoint;
  InitialCoordinatesLocal: UiPoint;

  constructor() {
    super();
    this.Type |= UiEvent.Type.Pointer;
    this.PointerId = 0;
    this.Coordinates = new UiPoint(0, 0);
    this.InitialCoordinates = new UiPoint(0, 0);
    this.CoordinatesLocal = new UiPoint(0, 0);
    this.InitialCoordinatesLocal = new UiPoint(0, 0);
  }

  /** Applies a step to its event, which is created if the step begins one. Returns the event, or null if none. */
  static _ProcessSystemViewEvent(
    eventClass: PointerEventClass,
    state: number,
    systemEventId: number,
    pointerId: number,
    viewId: number,
    x: number,
    y: number,
    localX: number,
    localY: number,
  ): UiPointerEvent | null {
    const position = new UiPoint(x, y);
    const localPosition = new UiPoint(localX, localY);
    const step = { state, systemEventId, pointerId, viewId, position, localPosition };
    const active = eventClass.GetActiveEvents();

    if (state === State.Down) cancelSuperseded(active, systemEventId);
    const known = active.find((event) => event._IsFor(step));
    if (!known && !BEGINNINGS.has(state)) return null;
    const event = known ?? begin(eventClass, step);
    const hasChanged = event._ApplyStep(step);
    if (!known) event.View?._OnEventReceived(event);
    else if (hasChanged) event._NotifyChange();
    if (ENDS.has(state)) release(active, event);
    return event;
  }

  override OnFinalize(): void {
    // The event has ended, so code that still reads its positions should fail.
    Object.assign(this, {
      Coordinates: null,
      InitialCoordinates: null,
      CoordinatesLocal: null,
      InitialCoordinatesLocal: null,
    });
    super.OnFinalize();
  }

  /** Whether a step reported by the host belongs to this event. */
  private _IsFor({ state, systemEventId, pointerId, viewId }: PointerStep): boolean {
    if (this.SystemEventId === systemEventId) return true;
    const isSamePointer = this.PointerId === pointerId;
    if (state === State.Up || state === State.Cancel)
      return pointerId === -1 ? this.State !== State.Enter : isSamePointer;
    if (state === State.Move) return this.State !== State.Enter && isSamePointer;
    return state === State.Leave && this.State === State.Enter && this.ViewId === viewId;
  }

  /** Applies a step and returns whether it changed the state or a position. */
  private _ApplyStep({ state, systemEventId, position, localPosition }: PointerStep): boolean {
    const hasChanged =
      state !== this.State || !position.IsEqual(this.Coordinates) || !localPosition.IsEqual(this.CoordinatesLocal);
    this.PreviousState = this.State;
    this.State = state;
    this.SystemEventId = systemEventId;
    this.Coordinates = position;
    this.CoordinatesLocal = localPosition;
    return hasChanged;
  }
}

function begin(eventClass: PointerEventClass, { pointerId, viewId, position, localPosition }: PointerStep) {
  const active = eventClass.GetActiveEvents();
  endHoversOverDestroyedViews(active);
  const event = eventClass.CreateEvent() as UiPointerEvent;
  event.ReferenceCount++;
  event.ViewId = viewId;
  event.PointerId = pointerId;
  event.InitialCoordinates = position.Clone();
  event.InitialCoordinatesLocal = localPosition.Clone();
  active.push(event);
  return event;
}

/** The host reports no leave event for a view that was destroyed under the mouse. */
function endHoversOverDestroyedViews(active: UiPointerEvent[]): void {
  for (const event of [...active]) {
    if (event.State === State.Enter && !event.View) release(active, event);
  }
}

/** A pointer down cancels the events of the same kind that are still down, newest first. */
function cancelSuperseded(active: UiPointerEvent[], systemEventId: number): void {
  for (const event of [...active].reverse()) {
    const isDown = event.State === State.Down || event.State === State.Move;
    if (!isDown || event.SystemEventId === systemEventId) continue;
    event.PreviousState = event.State;
    event.State = State.Cancel;
    event._NotifyChange();
    release(active, event);
  }
}

/** Removes an event from the active list and releases the list's reference to it. */
function release(active: UiPointerEvent[], event: UiPointerEvent): void {
  if (removeFirst(active, event)) event.ReferenceCount--;
}
