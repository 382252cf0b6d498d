import { createHost, type Host } from '../host/createHost';
import { load } from '../src/load';

/** Installs the browser host without a page and starts the framework in it. One app a test file. */
export function startApp(): Host {
  const host = createHost();
  load();
  return host;
}
