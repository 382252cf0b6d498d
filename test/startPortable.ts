import { createHost, type Host } from '../host/createHost';
import { PortableHost } from '../host/portable/PortableHost';
import type { PortablePlatform } from '../host/portable/platforms';
import { serveApp } from '../host/serveApp';
import { load } from '../src/load';
import { publishPortableUi } from '../src/pyxclientfx/portableui/PortableUi';
import type { AppHost, AppOptions } from './startApp';

declare const VantrelApi: { PyxClientFx: { PortableUi: { Initialize(): void } } };

/**
 * Runs the app's real start-up as an iOS or Windows host does, and waits for the screen that it leads to. A test file
 * stays on one platform: the framework's classes are connected to it for good.
 */
export async function runAppOn(
  platform: PortablePlatform,
  options?: AppOptions,
): Promise<AppHost & { portable: PortableHost }> {
  const host = createHost(options);
  followClock(host);
  const ui = serveApp(host, options?.configuration);
  const portable = new PortableHost(host, platform, ui);
  portable.defineGlobals();
  publishPortableUi();
  VantrelApi.PyxClientFx.PortableUi.Initialize();
  load();
  await host.settle();
  return Object.assign(host, { ui, portable });
}

/** The scripts measure their delays with the system's time, because the object model's timer has no ids. */
function followClock({ clock }: Host): void {
  const start = Date.now();
  Date.now = () => start + Math.floor(clock.now);
}
