/*
 * Tests the clash core against a simulated host: start-up, waiting for async work, ids, cached
 * settings, the busy count and button colours. The modules are started once, before the first
 * test, and all tests share that host. A test registers its replies with `onWork`, makes a call,
 * and lets `settle` run the pending work before it checks the outcome.
 */
import { expect, test, vi } from 'vitest';
import { startClashes } from '../../../test/startClashes';
import { ButtonState } from '../../pyxclientfx/core/enums';
import { AsyncManager } from './AsyncManager';
import { idBinding, isSameId } from './ids';
import { l10n } from './l10n';
import { ClashDetectionUi } from './namespaces';
import { names } from './stringNames';
import { UiTheme } from './UiTheme';
import { Utilities } from './Utilities';

const starting = startClashes();
/**
 * Read before the start is awaited, since this is the only moment at which the manager can be seen
 * to be missing.
 */
const managerBeforeStrings = ClashDetectionUi._uiManager;
const host = await starting;

test('the modules start only when the strings have arrived, and every key has a text', () => {
  expect(managerBeforeStrings).toBeUndefined();
  // Null proves that the manager exists with no form open; a missing manager would give undefined
  // and fail.
  expect(ClashDetectionUi._uiManager?.clashIssuesForm).toBeNull();
  expect(names.filter((name) => !l10n[name])).toEqual([]);
});

test('a waiter resumes when the last chain has ended, even if that chain failed', async () => {
  const manager = new AsyncManager('test');
  expect(() => manager.EndAsync()).toThrow('Mismatched async operation');
  manager.BeginAsync();
  const [resumed, failed] = [vi.fn(), vi.fn()];
  manager.WaitForAsyncs().Then(resumed);
  // This second chain begins before the first one ends, so `EndAsync` below leaves one in progress
  // and the waiter still waits.
  manager.Run(() => Promise.reject('refused')).Catch(failed);
  manager.EndAsync();
  expect(manager.AsyncOperationsInProgress()).toBe(true);
  await host.settle();
  expect([resumed.mock.calls.length, failed.mock.calls, manager.AsyncOperationsInProgress()]).toEqual([
    1,
    [['refused']],
    false,
  ]);
});

test('each waiter times out 30 seconds after its own start', async () => {
  const manager = new AsyncManager('test');
  manager.BeginAsync();
  const timedOut: string[] = [];
  // The waiters start at 0 and 20 seconds, and the loop ends at 40. The first has expired at 30 by
  // then; the second expires at 50, within the last 10 seconds.
  for (const name of ['first', 'second']) {
    manager.WaitForAsyncs().Catch(() => timedOut.push(name));
    await host.settle(20_000);
  }
  expect(timedOut).toEqual(['first']);
  await host.settle(10_000);
  expect(timedOut).toEqual(['first', 'second']);
});

test('ids keep every digit, and anything else is refused', () => {
  expect(idBinding('id', '42')).toEqual({ name: 'id', value: 42, isInt64: true });
  // This is 2 ** 53 + 1, which a script number cannot hold, so the binding carries it as decimal
  // text.
  expect(idBinding('id', '0x20000000000001').value).toBe('9007199254740993');
  // 2 ** 60 is a whole number but lies beyond the safe integer range, so it is refused as a
  // number.
  for (const value of [Number.NaN, null, 2 ** 60, '', '1 OR 1']) expect(() => idBinding('id', value)).toThrow();
  // As script numbers the last two ids would round to the same value.
  expect([isSameId(42, '0x2a'), isSameId('9007199254740993', '9007199254740992')]).toEqual([true, false]);
});

test.each([
  [{ filename: 'plant.v2.kelvra' }, 'plant'],
  [{ filename: 'plant' }, 'plant'],
  [{}, ''],
])('the model name of %j is "%s"', async (reply, expected) => {
  host.onWork('Tessivane.Query.GetCurrentModelFileName', () => reply);
  const received = vi.fn();
  Utilities.GetCurrentModelName().Then(received);
  await host.settle();
  expect(received).toHaveBeenCalledWith(expected);
});

test('the settings are loaded once, unless a refresh is asked for or the load failed', async () => {
  const load = vi.fn(() => ({ MasterUnits: 3 }));
  load.mockImplementationOnce(() => {
    throw new Error('refused');
  });
  host.onWork('AppSettings.Message.LoadAppSettings', load);
  const loadCounts = [];
  // The first load fails and caches nothing, the second call loads again, the third uses the
  // cache, and the fourth is a forced refresh.
  for (const refresh of [false, false, false, true]) {
    Utilities.GetAppSettings(refresh).Catch(() => {});
    await host.settle();
    loadCounts.push(load.mock.calls.length);
  }
  expect(loadCounts).toEqual([1, 2, 2, 3]);
});

test('overlapping busy requests end one busy period', async () => {
  const ended = vi.fn();
  host.bridge.onUi('Tessivane.Message.ActivityEnd', ended);
  const endCounts = [];
  // The busy count runs 1, 2, 1, 0 and stays at 0, so the surplus last call sends nothing.
  for (const step of ['Show', 'Show', 'Hide', 'Hide', 'Hide'] as const) {
    Utilities[`${step}BusyCursor`]();
    await host.settle();
    endCounts.push(ended.mock.calls.length);
  }
  expect(endCounts).toEqual([0, 0, 0, 1, 1]);
});

test('a pressed button previews the look that the press leads to', () => {
  const button = Utilities.CreateIconButton('sync.png');
  Utilities.ApplyButtonIconStyle(button, ButtonState.Pressed);
  expect(button.GetIconView()?.GetColor()).toBe(UiTheme.buttonNormalColor);
  button.SetActive(false);
  Utilities.ApplyButtonIconStyle(button, ButtonState.Pressed);
  expect(button.GetIconView()?.GetColor()).toBe(UiTheme.buttonPressedColor);
});
