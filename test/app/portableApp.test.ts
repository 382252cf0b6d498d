/*
 * Starts the whole app on a fake portable host and taps through its first screen. The browser host
 * still does the services: its functions are handed to the portable script host, which the app
 * then calls. The order matters: the API has to be global and the portable UI published and
 * initialized before `load` starts the app.
 */
import { expect, it, vi } from 'vitest';
import { createHost } from '../../host/createHost';
import { serveApp } from '../../host/serveApp';
import { load } from '../../src/load';
import { host as globals } from '../../src/pyxclientfx/core/hostFunctions';
import { publishPortableUi } from '../../src/pyxclientfx/portableui/PortableUi';
import { type FakeObject, FakePortableHost, labelsIn } from '../widgets/FakePortableHost';

/**
 * A full tap needs both calls, with the same pointer for the press and the release.
 */
function tap(delegate: FakeObject): void {
  const pointer = { GetCurrentCoordinates: () => ({ x: 1, y: 1 }), GetId: () => 0, GetSource: () => 'touch' };
  delegate.OnRegionPointerTargeted(pointer);
  delegate.OnRegionPointerUp(pointer);
}

it("starts the app on a portable host's regions, with the browser host's services behind the script host", async () => {
  // With these timers faked, `waitFor` moves the clock on at each of its attempts, so waiting for
  // a label also lets the app's timeouts run.
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
  const services = createHost();
  serveApp(services);
  // A portable host need not have classes of its own.
  Reflect.deleteProperty(globals, 'createUiContextJavaClassWrapper');
  Reflect.deleteProperty(globals, 'createUiContextJavaClassFunctionWrapper');
  const portable = new FakePortableHost();
  Object.assign(portable.scriptHost, {
    ExecutePyxClientFxPluginAction: globals.executePyxClientFxPluginAction,
    SendMessageToWorkThread: globals.__sendMessageToWorkThread,
    SendMessageToUiThread: globals.__sendMessageToUiThread,
  });
  portable.services.IsAndroidPlatform = () => true;
  Object.assign(globalThis, { VantrelApi: portable.VantrelApi });
  publishPortableUi();
  portable.VantrelApi.PyxClientFx.PortableUi.Initialize();

  const findLabel = (text: string) =>
    vi.waitFor(async () => {
      await services.settle();
      const labels = labelsIn(portable.mainWindow);
      const texts = labels.map((label) => label.GetText());
      expect(texts.join('|')).toContain(text);
      return labels[texts.indexOf(text)];
    });

  load();
  tap(await findLabel('Demo'));
  await findLabel('Done');

  // Disposing comes before the check, so errors raised while the app shuts down count too.
  portable.context.OnDispose();
  expect(portable.errors).toEqual([]);
});
