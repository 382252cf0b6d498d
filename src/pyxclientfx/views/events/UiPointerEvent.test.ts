/*
 * Drives the host's pointer entry point with raw codes and checks the event objects, the active
 * lists and the results that come back. Each test gets a fresh view, whose hook collects an event
 * once, when it begins; later steps show up only through that object. The active lists belong to
 * the modules and outlast a test, so the tests end the events they begin.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import { startViews } from '../../../../test/startViews';
import { UiContext } from '../../core/contexts/UiContext';
import { View } from '../View';
import { MouseEvent } from './MouseEvent';
import { TouchEvent } from './TouchEvent';
import { UiEvent } from './UiEvent';
import { UiPoint } from './UiPoint';
import { UiPointerEvent } from './UiPointerEvent';

startViews();
const context = UiContext.GetContext()!;
const { Down, Move, Up, Cancel } = UiPointerEvent.State;
/**
 * These are host codes, not states. For touch the two coincide, but a mouse down is code 12 and
 * becomes state 0.
 */
const Touch = { Down: 0, Move: 1, Up: 2 };
const Mouse = { Enter: 4, Leave: 5, Down: 12, Up: 14 };

let view: View;
let received: UiPointerEvent[];

beforeEach(() => {
  received = [];
  view = new View();
  view.OnPointerEventReceived = (event) => void received.push(event as UiPointerEvent);
});

/**
 * The window position is the local one shifted by 100, so x = 5 arrives as 105 and mixing up the
 * two shows. Y stays 0.
 */
function send(code: number, { x = 0, pointerId = 0, viewId = view.GetId(), systemId = 1 } = {}): number | undefined {
  return (
    globalThis as unknown as Record<string, (...args: number[]) => number | undefined>
  ).__onPyxClientFxJsPlatformContextPointerEvent(code, x, 0, pointerId, viewId, systemId, x + 100, 0);
}

it('gives a view one event object per touch, and updates it until the touch ends', () => {
  expect(send(Touch.Down, { x: 5 })).toBe(1);
  expect(received).toHaveLength(1);
  const [event] = received;
  expect([event.State, event.PreviousState, event.View]).toEqual([Down, -1, view]);
  expect(event.InitialCoordinates.IsEqual(new UiPoint(105, 0))).toBe(true);
  expect(event.IsType(UiEvent.Type.Pointer | UiEvent.Type.Touch)).toBe(true);
  expect(event.IsType(UiEvent.Type.Mouse)).toBe(false);

  const steps: [state: number, localX: number][] = [];
  event.ChangeCallbacks!.push(() => void steps.push([event.State, event.CoordinatesLocal.X]));
  send(Touch.Move, { x: 8 });
  // An identical step changes neither state nor position, so no callback runs. The Up below has
  // the same position but a new state, and is reported.
  send(Touch.Move, { x: 8 });
  expect(send(Touch.Up, { x: 8 })).toBe(1);
  expect(steps).toEqual([
    [Move, 8],
    [Up, 8],
  ]);
  expect(event.ReferenceCount).toBe(-1);
  expect(TouchEvent.GetActiveEvents()).toEqual([]);
  // The touch is over and a move can't begin an event, so there is none to report: -1.
  expect(send(Touch.Move)).toBe(-1);
});

it('cancels a touch that another one supersedes', () => {
  send(Touch.Down, { pointerId: 1, systemId: 1 });
  const states: number[] = [];
  received[0].ChangeCallbacks!.push((event) => void states.push(event.PreviousState, event.State));
  send(Touch.Down, { pointerId: 2, systemId: 2 });
  expect(states).toEqual([Down, Cancel]);
  expect(TouchEvent.GetActiveEvents()).toEqual([received[1]]);
  // System id 3 is new, so the event is found by its pointer id.
  send(Touch.Up, { pointerId: 2, systemId: 3 });
  expect(TouchEvent.GetActiveEvents()).toEqual([]);
});

it('keeps a mouse hover separate from a press during it', () => {
  send(Mouse.Enter, { systemId: 1 });
  send(Mouse.Down, { systemId: 2 });
  const [visit, press] = received;
  // Pointer id -1 matches whichever event is not a hover, so the older visit is passed over and
  // the press ends.
  send(Mouse.Up, { pointerId: -1, systemId: 3 });
  expect(press.ReferenceCount).toBe(-1);
  expect(MouseEvent.GetActiveEvents()).toEqual([visit]);
  send(Mouse.Leave, { systemId: 4 });
  expect(MouseEvent.GetActiveEvents()).toEqual([]);
});

it('drops the hover event of a view that was destroyed under the mouse', () => {
  send(Mouse.Enter, { systemId: 1 });
  view._OnDestroy();
  view = new View();
  // The stale hover is dropped only now, when the next event begins.
  send(Mouse.Enter, { systemId: 2 });
  expect(MouseEvent.GetActiveEvents().map((event) => event.View)).toEqual([view]);
  send(Mouse.Leave, { systemId: 3 });
});

it.each([
  [true, 1],
  [false, 0],
  [null, -1],
])('returns SystemEventHandled to the host: %s gives %i, also when the event ends', (isHandled, result) => {
  // The hook runs only at the beginning. The Up reuses the same object, so the value must survive
  // the event's release to give the second result.
  view.OnEventReceived = (event) => {
    event.SystemEventHandled = isHandled;
  };
  expect([send(Touch.Down), send(Touch.Up)]).toEqual([result, result]);
});

it('broadcasts pointer events on the UI context before or after the view, and ignores destroyed views', () => {
  const order: string[] = [];
  vi.spyOn(view, 'OnPointerDown').mockImplementation(() => void order.push('view down') as never);
  vi.spyOn(view, 'OnPointerUp').mockImplementation(() => void order.push('view up') as never);
  context.RegisterPointerDownMessageListener(() => void order.push('down'));
  context.RegisterMessageListener('EPU', () => void order.push('up'));
  send(Touch.Down);
  send(Touch.Up);
  expect(order).toEqual(['down', 'view down', 'view up', 'up']);

  const gone = view.GetId();
  view._OnDestroy();
  // Id -1 goes to the context instead of a view, and code 0 triggers nothing there.
  for (const viewId of [gone, 99999, context.GetDefaultViewContext().m_id, -1]) {
    expect(send(Touch.Down, { viewId })).toBeUndefined();
  }
  expect(order).toHaveLength(4);
});

it('creates events from a custom class', () => {
  class Tap extends TouchEvent {}
  TouchEvent.SetConstructor(Tap);
  send(Touch.Down);
  send(Touch.Up);
  // The replacement is stored on the class itself and would otherwise carry over into later tests.
  TouchEvent.SetConstructor(TouchEvent);
  expect(received[0]).toBeInstanceOf(Tap);
  expect(MouseEvent.GetConstructor()).toBe(MouseEvent);
});
