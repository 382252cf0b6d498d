import { host } from '../hostFunctions';
import { publish, ui } from '../publishing/namespaces';
import { shared } from '../shared';

/**
 * Ends the run at the host's word: the UI context goes, and with it the table of views. The views themselves and
 * their native ones are left to the host, which takes everything down at once.
 */
export function destroyContext(): void {
  const context = shared.s_context;
  try {
    context?.OnDestroy();
  } finally {
    context?._OnDestroy();
    publish(host.__global__, { __s_activePyxClientFxJsUiContext: null });
    shared.s_context = null;
    shared.s_views = null;
  }
}

export function destroyPlatformInterface(): void {
  ui.PlatformInterface = null;
  shared.s_platformInterface = null;
}

/** Class and method handles are the host's to release. */
export function destroyPlatformInterfaceObjects(): void {}
