/*
 * Gives scripts the UI context object through which they install their root fragment. The context
 * is created once per call of `uiContextMethods`, and its methods then hand out that same object
 * each time. Installing a fragment changes the host at once, while the scripts hear of it later
 * through the host's clock.
 */
import { callScripts } from '../bridge/scripts';
import type { PortableUiFragment } from '../views/PortableUiFragment';
import type { ViewHost } from '../views/ViewHost';
import type { PlatformMethods } from './ClassCalls';
import { keyCode } from './keyCodes';

/** The host's side of the UI context; there is one per run. */
export class JavaScriptUiContext {
  constructor(readonly host: ViewHost) {}

  /** The default screen fills the window. */
  setDefaultViewContext(fragment: PortableUiFragment): void {
    const { clock, screen } = this.host;
    this.host.defaultScreen = fragment;
    fragment.fillWindow();
    // Scheduled rather than called directly, so `setDefaultViewContext` returns before scripts are
    // called back. The dimensions go first, so they are sent before the container is announced.
    clock.schedule(0, () => {
      callScripts('__setPyxClientFxJsPlatformContextDimensions', screen.width, screen.height);
      fragment.announceContainer();
    });
  }
}

export function uiContextMethods(host: ViewHost): PlatformMethods {
  const context = new JavaScriptUiContext(host);
  // Created outside the method, so that repeated requests return the identical object.
  const activity = {};
  return {
    getActiveContext: () => context,
    getActiveActivity: () => activity,
    getCodeForKey: keyCode,
    isGyroAvailable: () => host.hasTiltSensor,
  };
}
