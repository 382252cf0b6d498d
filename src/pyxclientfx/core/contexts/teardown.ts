import { host } from '../hostFunctions';
import { publish, ui } from '../publishing/namespaces';
import { shared } from '../shared';

/**
 * Shuts down when the host says so: destroys the UI context and drops the view registry. The views and their native
 * views are not destroyed individually, because the host releases everything at once.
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

/** Does nothing: the host releases its class and method handles itself. */
export function destroyPlatformInterfaceObjects(): void {}
