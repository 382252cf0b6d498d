/*
 * Starts the app on a fake portable host, whose script host passes actions and messages on to the
 * browser host's functions, and waits until the sign-in text appears in the region tree. The
 * globals have to be in place before `load` runs the app.
 */
import { expect, it, vi } from 'vitest';
import { createHost } from '../host/createHost';
import { serveApp } from '../host/serveApp';
import { load } from '../src/load';
import { host as globals } from '../src/pyxclientfx/core/hostFunctions';
import { publishPortableUi } from '../src/pyxclientfx/portableui/PortableUi';
import { type FakeObject, FakePortableHost } from './FakePortableHost';

function textsIn(region: FakeObject): string[] {
  // The content of a layout view is fetched separately and searched along with the children, so
  // texts inside it are found too.
  const panes = region.kind === 'CompatConfigurableUiLayoutView' ? [region.GetContent()] : [];
  const own = region.kind === 'TextBlock' ? [region.GetDelegate().GetText()] : [];
  return [...own, ...[...panes, ...region.children].flatMap(textsIn)];
}

it("starts the app on a portable host's regions, with the browser host's services behind the script host", async () => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'Date'] });
  const services = createHost();
  serveApp(services);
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

  load();
  await vi.waitFor(async () => {
    await services.settle();
    expect(textsIn(portable.mainWindow)).toContain('Sign in');
  });

  // The context is disposed of before the errors are compared, so errors raised while closing
  // count as well.
  portable.context.OnDispose();
  console.log([...portable.regions].map((r) => r.GetDelegate()?._legacyView?.constructor.name));
  expect(portable.errors).toEqual([]);
});
