import type { Host, HostOptions } from '../host/createHost';
import { installCore } from '../src/pyxclientfx/core/install';
import { installTheming } from '../src/pyxclientfx/theming/install';
import { installViews } from '../src/pyxclientfx/views/install';
import { startLayers } from './startLayers';

/** Installs the core, the themes and the basic views. */
export function startViews(options?: HostOptions): Host {
  return startLayers([installCore, installTheming, installViews], options);
}
