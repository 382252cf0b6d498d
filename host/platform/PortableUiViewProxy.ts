import type { ViewHost } from '../views/ViewHost';
import { VirtualView } from '../views/VirtualView';
import type { PlatformMethods } from './ClassCalls';
import type { JavaScriptUiContext } from './JavaScriptUiContext';

export function viewProxyMethods(host: ViewHost): PlatformMethods {
  return {
    ...staging(host),
    /** A proxy that other views can be tied to, without a native view behind it. */
    createPortableUiViewProxy: () => host.enter(new VirtualView(host, host.takeStagedId())),
    getViewAtPoint: (x: number, y: number) => host.input.findViewAt(x, y)?.id ?? -1,
  };
}

export function staging(host: ViewHost): PlatformMethods {
  return { setTmpValues: (_context: JavaScriptUiContext, id: number) => host.stageId(id) };
}
