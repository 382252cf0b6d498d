/*
 * Starts the same page as the browser host, but slips a step in before the app's scripts that sets
 * up the portable host and its globals. On iOS a status bar is added first.
 */
import { publishPortableUi } from '../../src/pyxclientfx/portableui/PortableUi';
import type { Host } from '../createHost';
import { PortableHost } from '../portable/PortableHost';
import { IOS_STATUS_BAR_HEIGHT, type PortablePlatform } from '../portable/platforms';
import { loadApp, startPage } from './startPage';
import { showStatusBar } from './statusBar';

declare const VantrelApi: { PyxClientFx: { PortableUi: { Initialize(): void } } };

/** Runs the app in this page as a host for iOS or Windows does. */
export function startPortablePage(platform: PortablePlatform): Host {
  if (platform === 'ios') showStatusBar(IOS_STATUS_BAR_HEIGHT);
  return startPage((host) =>
    loadApp(host, (ui) => {
      // These three run in this order: the globals are defined, the portable UI is published, and
      // only then is it initialized through the global object, all before loadApp loads the
      // scripts.
      new PortableHost(host, platform, ui).defineGlobals();
      publishPortableUi();
      VantrelApi.PyxClientFx.PortableUi.Initialize();
    }),
  );
}
