/*
 * Exercises the facade against a simulated host: a test calls a service, then checks the messages
 * in `host.sent` and how the promise or callbacks ended. The plug-in bridge and the location
 * singleton are installed once, while each test gets a host of its own. `PyxClientFx` is a
 * module-level singleton, so its services live on from test to test.
 */
import { beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { createHost, type Host } from '../../../../host/createHost';
import { takeMissing } from '../../../../test/missing';
import { untypedMessageType } from '../bridge/messageTypes';
import { installPluginBridge } from '../bridge/pluginBridge';
import { host as hostFunctions } from '../hostFunctions';
import { installLocationServices, type LocationServicesManager } from './LocationServicesManager';
import { PyxClientFx } from './PyxClientFx';

/**
 * Merges a made-up action into the bridge's type map, so that the tests can name `act`. It has no
 * effect at run time.
 */
declare module '../bridge/messageTypes' {
  interface PluginActions {
    act: { request: unknown; reply: unknown };
  }
}

const scope = globalThis as unknown as {
  pluginBridge: { exec(...args: unknown[]): void };
  pyxclientfx: { locationServices: LocationServicesManager };
};

let host: Host;

beforeAll(() => {
  installPluginBridge();
  installLocationServices();
});

beforeEach(() => {
  host = createHost({ strings: { texts: { Hello: 'Guten Tag' } } });
});

describe('the facade', () => {
  // `Object.assign` assigns as strict code does, so without the empty setters it would throw on
  // `Project`. Getting the same object afterwards shows that the null was dropped and that the
  // getter keeps its instance.
  it('creates each service once and ignores assignments to them', () => {
    const { Project } = PyxClientFx;
    Object.assign(PyxClientFx, { Project: null });
    expect(PyxClientFx.Project).toBe(Project);
  });

  it.each<[string, () => unknown, unknown]>([
    ['GetAppInfo', () => PyxClientFx.GetAppInfo(), { pathFormat: 'uri' }],
    ['StartTool', () => PyxClientFx.StartTool(), {}],
    ['OpenProject', () => PyxClientFx.OpenProject({ path: 'a' }), { path: 'a' }],
    ['ProjectConnection.IsOpen', () => PyxClientFx.Project.IsOpen(), {}],
    ['MarkupConnection.CloseMarkup', () => PyxClientFx.Markup.Close(), null],
    ['MarkupConnection.CreateRedline', () => PyxClientFx.Markup.CreateRedline({ name: 'r' }), { name: 'r' }],
  ])('sends %s', (type, send, data) => {
    host.bridge.hold(untypedMessageType(`PyxClientFx.Message.${type}`));
    send();
    // The expected array has one element, so a call that sent a second message would fail too.
    expect(host.sent).toMatchObject([{ channel: 'work', type: `PyxClientFx.Message.${type}`, data }]);
  });

  it('returns the localized strings that exist in the table', async () => {
    const strings = await PyxClientFx.GetLocalizedStrings({ nameSpace: 'texts', names: ['Hello', 'Missing'] });
    // `Hello` comes from the table given to `createHost`. `Missing` is not in it and is left out
    // of the result, so reading it gives undefined.
    expect([strings.Hello, strings.Missing]).toEqual(['Guten Tag', undefined]);
    expect(takeMissing()).toHaveLength(1);
  });
});

describe('shared and stored state', () => {
  it('reads, writes and toggles abstract UI state, with a default for what is not set', async () => {
    const state = PyxClientFx.AbstractUiState;
    expect(await state.GetValue('SignedIn', '')).toBe('');
    // The writes are not awaited. They take effect in the order of the calls, so the later read
    // finds true toggled to false.
    state.SetValue('IsPhone', true);
    state.ToggleValue('IsPhone');
    expect(await state.GetValue('IsPhone')).toBe(false);
    // This is 2^53 + 1, which a number would round to 9007199254740992. As a string it keeps its
    // last digit.
    state.SetValueInt64('Id', '9007199254740993');
    expect(await state.GetValueInt64('Id')).toBe('9007199254740993');
    expect(host.sent[0].data).toEqual({ requestId: 'GetValue', arg: { key: 'SignedIn', defaultValue: '' } });
  });

  it("rejects with the host's reason when a state request is refused", async () => {
    // The handler's text comes back inside a failed response, and `Request` unwraps it, so the
    // caller sees just 'locked'.
    host.onAction('handleAbstractUiStateRequest', () => {
      throw 'locked';
    });
    expect(await PyxClientFx.AbstractUiState.ToggleValue('a').Catch((reason) => reason)).toBe('locked');
  });

  it('rejects with an error thrown by the host, although it is not a built-in Error', async () => {
    const failure = { message: 'no store' };
    // Here the host function itself throws, not an action's handler. The object has no failed
    // `responseType`, so `Request` must pass on the same object, which `toBe` checks by identity.
    hostFunctions.executePyxClientFxPluginAction = () => {
      throw failure;
    };
    expect(await PyxClientFx.AbstractUiState.ToggleValue('a').Catch((reason) => reason)).toBe(failure);
  });

  it('keeps local state under its namespace and key', async () => {
    const { LocalState } = PyxClientFx;
    LocalState.SaveValue('Vantrel.Tessivane', 'Files', [{ path: '/a' }, { path: '/b' }]);
    const stored = LocalState.GetValue('Vantrel.Tessivane', 'Files');
    const paths = LocalState.GetValueAsFilePathArray('Vantrel.Tessivane', 'Files', 'path');
    // The `Catch` is attached before the host settles, so the expected rejection is already
    // handled when it occurs.
    const missing = LocalState.GetValue('Vantrel.Tessivane', 'Nothing').Catch(() => 'refused');
    await host.settle();
    expect(await stored).toEqual([{ path: '/a' }, { path: '/b' }]);
    expect(await paths).toEqual({ value: ['/a', '/b'] });
    expect(await missing).toBe('refused');
  });
});

describe('a plug-in action', () => {
  const onSuccess = vi.fn();
  const onError = vi.fn();
  const run = (name: string) =>
    scope.pluginBridge.exec(onSuccess, onError, 'PyxClientFxPlugin', 'executeAction', [name]);

  // The mocks are shared by the whole group, and calls left from one test would be counted in the
  // next.
  beforeEach(() => {
    onSuccess.mockClear();
    onError.mockClear();
  });

  // The last two columns list the expected calls of `onSuccess` and `onError`, each call as its
  // arguments: `[]` means no call, `[[]]` one call without arguments.
  it.each<[string, () => unknown, unknown[][], unknown[][]]>([
    ['with a result', () => ({ value: 3 }), [[{ value: 3 }]], []],
    ['without a result', () => undefined, [], []],
    [
      'that is refused',
      () => {
        // Text thrown at once does not reach `onError`, which is called without arguments. The
        // later rejection below does pass its object on.
        throw 'no';
      },
      [],
      [[]],
    ],
    ['that succeeds later', async () => ({ value: 4 }), [[{ value: 4 }]], []],
    [
      'that fails later',
      async () => {
        throw { code: 5 };
      },
      [],
      [[{ code: 5 }]],
    ],
  ])('%s calls back accordingly', async (_, action, successes, errors) => {
    host.onAction('act', action);
    run('act');
    await host.settle();
    expect([onSuccess.mock.calls, onError.mock.calls]).toEqual([successes, errors]);
  });

  it('is completed only once', () => {
    // The action never finishes by itself, so only the two refusals below can complete the
    // request. The second must not call `onError` again.
    host.onAction('act', () => new Promise(() => {}));
    run('act');
    host.bridge.refuse(host.sent[0], { code: 6 });
    host.bridge.refuse(host.sent[0], { code: 6 });
    host.run();
    expect(onError.mock.calls).toEqual([[{ code: 6 }]]);
  });

  it('returns the last position, and is not sent to an unimplemented plug-in', () => {
    const { locationServices } = scope.pyxclientfx;
    locationServices.beginTracking();
    locationServices.getLastPoint(onSuccess, onError);
    // The first request found no position and ended in `onError`; from here on there is one, so
    // the same request succeeds.
    host.stores.location = { latitude: 1.5, longitude: 2.5 };
    locationServices.getLastPoint(onSuccess, onError);
    locationServices.getServicesEnabled(onSuccess);
    // Nothing is awaited before this check, so the callbacks must have run during the calls
    // themselves.
    expect(onError.mock.calls).toEqual([[]]);
    expect(onSuccess.mock.calls).toEqual([[{ latitude: 1.5, longitude: 2.5 }]]);
    expect(host.sent.map(({ type }) => type)).toEqual(['beginTracking', 'getLastPoint', 'getLastPoint']);
  });
});
