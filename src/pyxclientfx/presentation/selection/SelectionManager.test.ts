/*
 * Exercises the shared selection manager against a simulated host, from both directions: changes
 * made by calls, whose messages collect in `host.sent`, and messages that the host sends in, which
 * are handled once `host.run()` is called. One framework, one manager and one mock listener serve
 * the whole suite. The hooks therefore empty both selection levels and the sent messages before
 * each test, and unregister and reset the listener after it.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { startFramework } from '../../../../test/startFramework';
import { PyxClientFx } from '../../core/facade/PyxClientFx';
import { ConnectionEventType } from '../ConnectionManager';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { SelectionChangeType } from './SelectionChangeEvent';
import type { SelectionListener, SelectionManager } from './SelectionManager';

const SENT = 'Message.PyxClientFx.UISelectionSyncHandler.SelectionChanged';
const ANNOUNCED = 'Message.PyxClientFx.Presentation.SelectionChanged';
const CONNECTION = 'Message.PyxClientFx.Presentation.ConnectionEvent';

const host = startFramework();
const selection = PyxClientFx.Selection;
const pump: NavNodeKey = { Type: 'QxInstanceNode', QxClassId: '1', QxInstanceId: '1', Label: 'Pump' };
const valve: NavNodeKey = { Type: 'QxInstanceNode', QxClassId: '1', QxInstanceId: '2' };

const listener = { _OnSelectionChanged: vi.fn<SelectionListener['_OnSelectionChanged']>() };

beforeEach(() => {
  // Clearing the sets directly bypasses the manager, so this sends no message and notifies no
  // listener.
  selection.Selection.Clear();
  selection.SubSelection.Clear();
  selection.AddListener(listener);
  host.sent.length = 0;
});

afterEach(() => {
  selection.RemoveListener(listener);
  // Also drops the mock's implementation. Otherwise the assertions or the exception that one test
  // installs would run in the next.
  listener._OnSelectionChanged.mockReset();
});

// Each row gives the change type, the call, the expected event fields and the keys left on the
// sub-selection, which starts as [pump]. Adding [valve, pump] gives [pump, valve], because a key
// that is already present keeps its place.
it.each<[string, (manager: SelectionManager) => unknown, object, NavNodeKey[]]>([
  ['Add', (m) => m.AddToSelection('me', true, [valve, pump]), { Keys: [valve, pump] }, [pump, valve]],
  ['Remove', (m) => m.RemoveFromSelection('me', true, [pump], null), { Keys: [pump], ExtendedData: null }, []],
  [
    'Replace',
    (m) => m.ReplaceSelection('me', true, [valve], { a: 1 }),
    { Keys: [valve], ExtendedData: { a: 1 } },
    [valve],
  ],
  ['Replace', (m) => m.ReplaceSelection('me', true, []), { Keys: [] }, []],
  ['Clear', (m) => m.ClearSelection('me', true), { Keys: [] }, []],
])('%s is sent, applied and announced before the call returns', (type, change, data, selected) => {
  selection.SubSelection.Add(pump);
  // These checks run inside the notification, so they prove that the message was sent and the set
  // updated before the listener heard of the change.
  listener._OnSelectionChanged.mockImplementation(() => {
    expect(host.sent).toHaveLength(1);
    expect(selection.SubSelection.AsArray()).toEqual(selected);
  });
  change(selection);
  const ChangeType = SelectionChangeType[type as keyof typeof SelectionChangeType];
  const event = { ConnectionId: '', Source: 'me', IsSubSelection: true, ChangeType, ...data };
  expect(host.sent).toMatchObject([{ channel: 'work', type: SENT }]);
  // `toEqual` ignores undefined properties, so rows without extra data need not list
  // `ExtendedData`.
  expect(host.sent[0].data).toEqual(event);
  expect(listener._OnSelectionChanged.mock.calls).toEqual([[event, selection]]);
  expect(selection.Selection.IsEmpty).toBe(true);
});

it('resolves when the host has accepted a change, and keeps a change that the host rejects', async () => {
  const taken = selection.AddToSelection('me', false, [pump]);
  await host.settle();
  await taken;
  host.onWork(SENT, () => {
    throw 'busy';
  });
  // The change is applied without waiting for the reply, so valve stays selected after the
  // rejection.
  const refusal = selection.AddToSelection('me', false, [valve]).Catch((reason) => reason);
  await host.settle();
  expect(await refusal).toBe('busy');
  expect(selection.Selection.AsArray()).toEqual([pump, valve]);
});

it('applies what the host announces, and sends nothing back', () => {
  const event = { ConnectionId: 'c', Source: 'PyxView', IsSubSelection: false, ChangeType: 0, Keys: [pump] };
  host.send(ANNOUNCED, event as never);
  // Type 9 matches no case when the change is applied, so valve is not added, but the listeners
  // are still notified. Hence two calls and only pump selected.
  host.send(ANNOUNCED, { ...event, ChangeType: 9, Keys: [valve] } as never);
  host.run();
  expect(selection.Selection.AsArray()).toEqual([pump]);
  expect(listener._OnSelectionChanged).toHaveBeenCalledTimes(2);
  expect(host.sent).toEqual([]);
});

it('clears the main selection when the connection closes, before other listeners are notified', () => {
  const heard: unknown[] = [];
  const connectionListener = {
    _OnConnectionEvent: ({ EventType }: { EventType: number }) => heard.push([EventType, selection.Selection.Size]),
  };
  PyxClientFx.Connections.AddListener(connectionListener);
  // Two registrations minus one removal leave one, so each event is recorded once.
  PyxClientFx.Connections.AddListener(connectionListener);
  PyxClientFx.Connections.RemoveListener(connectionListener);
  selection.Selection.Add(pump);
  selection.SubSelection.Add(valve);
  host.send(CONNECTION, { EventType: ConnectionEventType.Open });
  host.send(CONNECTION, { EventType: ConnectionEventType.Close });
  host.run();
  PyxClientFx.Connections.RemoveListener(connectionListener);
  // Opening (0) leaves pump selected; on closing (1) the manager, registered earlier, has already
  // emptied the set.
  expect(heard).toEqual([
    [0, 1],
    [1, 0],
  ]);
  expect(selection.SubSelection.Size).toBe(1);
  expect(listener._OnSelectionChanged).toHaveBeenCalledOnce();
  expect(host.sent).toEqual([]);
});

it('notifies every listener, even after one throws, except those removed meanwhile', () => {
  const late = { _OnSelectionChanged: vi.fn() };
  const gone = { _OnSelectionChanged: vi.fn() };
  selection.AddListener(gone);
  selection.AddListener(late);
  listener._OnSelectionChanged.mockImplementation(() => {
    selection.RemoveListener(gone);
    throw new Error('broken view');
  });
  expect(() => selection.ClearSelection('me', false)).toThrow('broken view');
  // Unregistered before the assertions, so that a failing one can't leave this listener behind for
  // later tests.
  selection.RemoveListener(late);
  expect(late._OnSelectionChanged).toHaveBeenCalledOnce();
  expect(gone._OnSelectionChanged).not.toHaveBeenCalled();
});
