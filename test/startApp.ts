import { createHost, type Host, type HostOptions } from '../host/createHost';
import { load } from '../src/load';

/** Starts the framework in the browser host without a page, up to the moment when views can be added. One app a test file. */
export function startApp(options?: HostOptions): Host {
  const host = createHost(options);
  load();
  host.run();
  return host;
}
