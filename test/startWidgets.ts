/*
 * Prepares a host without a page on which tests can create controls, lists and popups, by handing
 * eight installers to `startLayers`, which calls them in array order and then runs the host once
 * before returning it.
 */
import type { Host, HostOptions } from '../host/createHost';
import { installControls } from '../src/pyxclientfx/controls/install';
import { installCore } from '../src/pyxclientfx/core/install';
import { installImages } from '../src/pyxclientfx/images/install';
import { installLists } from '../src/pyxclientfx/lists/install';
import { installPopups } from '../src/pyxclientfx/popups/install';
import { installText } from '../src/pyxclientfx/text/install';
import { installTheming } from '../src/pyxclientfx/theming/install';
import { installViews } from '../src/pyxclientfx/views/install';
import { startLayers } from './startLayers';

/** Installs the framework up to and including its widgets. */
export function startWidgets(options?: HostOptions): Host {
  // The first three are the installers of `startViews`, in the same order.
  return startLayers(
    [
      installCore,
      installTheming,
      installViews,
      installImages,
      installText,
      installLists,
      installControls,
      installPopups,
    ],
    options,
  );
}
