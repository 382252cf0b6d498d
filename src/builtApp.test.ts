/*
 * Builds the app's scripts and runs them in bare contexts, which shows that they need nothing
 * beyond the language and what the host hands in. The build is done once, while each test gets a
 * host of its own. On Android the app script runs alone; the other platforms first run and
 * initialise the portable interface on which it is drawn.
 */
import { createContext, Script } from 'node:vm';
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest';
import { createHost, type Host, scriptFunctions } from '../host/createHost';
import { serveApp } from '../host/serveApp';
import { buildScript } from '../test/app/buildScript';
import { appUser } from '../test/appUser';
import { signIn } from '../test/features/signIn';
import { visibleTexts } from '../test/visibleTexts';
import { FakePortableHost, labelsIn } from '../test/widgets/FakePortableHost';
// The built scripts keep their texts in their own scope, so the test setup finds them here.
import './load';

const scripts = { portableui: '', tessivane: '' };
beforeAll(async () => {
  for (const name of ['portableui', 'tessivane'] as const) scripts[name] = await buildScript(name);
});

let host: Host;
beforeEach(() => {
  host = createHost();
  serveApp(host);
});
// An error in the host's log fails the test, even if the page came up.
afterEach(() => {
  expect(host.log.filter(({ level }) => level === 'error')).toEqual([]);
});

/** Creates a script context that has nothing but the language and what the host defines. */
function createBareScope(hostGlobals: object) {
  const scope = createContext(hostGlobals);
  return { scope, run: (code: string) => new Script(code).runInContext(scope) };
}

/** The browser host looks for the entry points of the scripts in its own scope. */
function enterHere(scope: object): void {
  // Copies names with two leading underscores and a lower-case letter, such as `__start`, to the
  // global scope. It must run after the scripts, which define them.
  for (const [name, value] of Object.entries(scope)) if (/^__[a-z]/.test(name)) Reflect.set(globalThis, name, value);
}

describe('the built app gets as far as the open page, without DOM, Node or timers of its own', () => {
  it('on an Android host', async () => {
    // `__global__` is held back, so the context receives only the remaining entries.
    const { __global__, ...functions } = scriptFunctions(host);
    const { scope, run } = createBareScope(functions);
    run(scripts.tessivane);
    enterHere(scope);
    await host.settle();

    await appUser(host).press('Demo', 'Done');
    expect(visibleTexts(host)).toContain('Process Plant');
  });

  it.each([
    ['an iOS', 'IsIosPlatform', 2],
    ['a Windows', 'IsWpfPlatform', 3],
  ])('on %s host, which has regions in place of native views', async (_host, platform, idiom) => {
    // Only these two are faked, so promises and other timers run as usual.
    vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
    host.onWork('Tessivane.Query.GetJsonFromFile', () => ({ data: [] }));
    host.stores.localState['Vantrel.Tessivane'] = { 'QSG.LastShownVersion': 611 };
    await signIn(host);
    const functions = scriptFunctions(host);
    const portable = new FakePortableHost();
    // The platform's name is the key, so for iOS IsIosPlatform answers true and the idiom is 2.
    Object.assign(portable.services, { [platform]: () => true, GetDeviceIdiom: () => idiom });
    Object.assign(portable.scriptHost, {
      ExecutePyxClientFxPluginAction: functions.executePyxClientFxPluginAction,
      SendMessageToWorkThread: functions.__sendMessageToWorkThread,
      SendMessageToUiThread: functions.__sendMessageToUiThread,
    });

    const { scope, run } = createBareScope({ VantrelApi: portable.VantrelApi });
    run(scripts.portableui);
    // Has to come between the two scripts: the first defines this function, and the app script
    // expects the interface to be ready.
    run('VantrelApi.PyxClientFx.PortableUi.Initialize()');
    run(scripts.tessivane);
    enterHere(scope);
    await vi.waitFor(async () => {
      await host.settle();
      const texts = labelsIn(portable.mainWindow).map((label) => label.GetText());
      expect(texts).toEqual(expect.arrayContaining(['Sample Project', 'Browse', 'Favorites']));
    });
    expect(portable.errors).toEqual([]);
  });
});
