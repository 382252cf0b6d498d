import { createHost, type Host, type HostOptions } from '../host/createHost';
import { serveApp } from '../host/serveApp';
import type { ConfiguredUi } from '../host/ui/ConfiguredUi';
import type { UiConfiguration } from '../host/ui/configuration';
import { install, load } from '../src/load';

export { frameOf, rootView } from './screen';

export interface AppOptions extends HostOptions {
  /** By default, the app's real screens. */
  configuration?: UiConfiguration;
}

export type AppHost = Host & { ui: ConfiguredUi };

/** Installs the framework and the app, but opens no screen. */
export function startApp(options?: AppOptions): AppHost {
  const host = createAppHost(options);
  install();
  host.run();
  return host;
}

/** Runs the app's real start-up, and waits for the screen that it leads to. */
export async function runApp(options?: AppOptions): Promise<AppHost> {
  const host = createAppHost(options);
  load();
  await host.settle();
  return host;
}

function createAppHost(options?: AppOptions): AppHost {
  const host = createHost(options);
  return Object.assign(host, { ui: serveApp(host, options?.configuration) });
}
