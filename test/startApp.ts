import type { Host, HostOptions } from '../host/createHost';
import { load } from '../src/load';
import { startLayers } from './startLayers';

export { frameOf, rootView } from './screen';

/** Installs the framework and the app. */
export function startApp(options?: HostOptions): Host {
  return startLayers([load], options);
}
