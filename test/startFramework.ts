import type { Host, HostOptions } from '../host/createHost';
import { installFramework } from '../src/pyxclientfx/install';
import { startLayers } from './startLayers';

/** Installs the whole framework, without the app. */
export function startFramework(options?: HostOptions): Host {
  return startLayers([installFramework], options);
}
