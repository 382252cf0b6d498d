/*
 * Drives the host's stores mostly through the scripts' own calls, so that a check covers the
 * request, the host's work and the answer. The tests share one started framework. Both kinds of
 * state are emptied before each test, but a replaced `persist` stays in place until another test
 * sets its own.
 */
import { beforeEach, expect, test } from 'vitest';
import { PyxClientFx } from '../../src/pyxclientfx/core/facade/PyxClientFx';
import { takeMissing } from '../../test/missing';
import { startFramework } from '../../test/startFramework';

const { AbstractUiState, LocalState } = PyxClientFx;
const host = startFramework();

interface ScriptPromise {
  Then(onValue: (value: unknown) => void, onError: (error: unknown) => void): unknown;
}

/** Returns the outcome of a script promise: its value, or the word "refused" and the error. */
async function outcome(promise: ScriptPromise): Promise<unknown> {
  // Both callbacks resolve the promise, so a refusal becomes a value that a test can compare
  // instead of an exception. They are attached before the host settles, and the result is awaited
  // only after that.
  const result = new Promise((resolve) => promise.Then(resolve, (error) => resolve(['refused', error])));
  await host.settle();
  return result;
}

beforeEach(() => {
  host.stores.localState = {};
  host.stores.abstractState = {};
});

test('local state is stored by namespace and key, and persisted between runs', async () => {
  const kept: unknown[] = [];
  host.stores.persist = (...entry) => kept.push(entry);
  await outcome(LocalState.SaveValue('A', 'seen', { version: 7 }));
  // Plain objects inherit a `toString`, yet as a key it must be stored like any other.
  await outcome(LocalState.SaveValue('A', 'toString', 'text'));
  expect(await outcome(LocalState.GetValue('A', 'seen'))).toEqual({ version: 7 });
  expect(kept).toEqual([
    ['A', 'seen', { version: 7 }],
    ['A', 'toString', 'text'],
  ]);

  // Nothing was saved under "B", and "constructor" exists under "A" only by inheritance. Both
  // reads give undefined inside the host, which it turns into an error.
  expect(await outcome(LocalState.GetValue('B', 'seen'))).toEqual(['refused', expect.anything()]);
  expect(await outcome(LocalState.GetValue('A', 'constructor'))).toEqual(['refused', expect.anything()]);
});

test('a value that cannot be written is refused and not remembered', async () => {
  host.stores.persist = () => {
    throw new Error('Full');
  };
  // `setLocal` calls `persist` before it touches the values in memory, so the throw leaves the
  // local state empty.
  expect(await outcome(LocalState.SaveValue('A', 'seen', 1))).toEqual(['refused', { message: 'Full' }]);
  expect(host.stores.localState).toEqual({});
  // `noteLocal` catches the same error and keeps the value in memory only.
  host.stores.noteLocal('A', 'unimportant', 1);
  expect(host.stores.localState).toEqual({ A: { unimportant: 1 } });
});

test('abstract state returns defaults, toggles, and keeps all digits of long numbers', async () => {
  expect(await outcome(AbstractUiState.GetValue('on', false))).toBe(false);
  // The default of the read above was not stored, so the toggle starts from undefined and writes
  // true.
  await outcome(AbstractUiState.ToggleValue('on'));
  expect(await outcome(AbstractUiState.GetValue('on', false))).toBe(true);

  // This is the largest signed 64-bit number. As a script number it would round to
  // 9223372036854775808, so it travels as text in both directions.
  await outcome(AbstractUiState.SetValueInt64('element', '9223372036854775807'));
  expect(await outcome(AbstractUiState.GetValueInt64('element', 0))).toBe('9223372036854775807');
});

test('texts are found by table and name; names that the table lacks are left out', async () => {
  // "valueOf" is inherited by the table object but is not one of its own texts, so it is reported
  // and left out of the answer.
  const request = { nameSpace: 'pyxClientControls_msg', names: ['TOOLTIP_Close', 'valueOf'] };
  expect(await outcome(PyxClientFx.GetLocalizedStrings(request))).toEqual({ responseType: 1, TOOLTIP_Close: 'Close' });
  expect(takeMissing()).toEqual(['There is no string "pyxClientControls_msg/valueOf"']);
});
