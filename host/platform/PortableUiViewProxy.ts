import type { Host } from '../createHost';
import { VirtualView } from '../views/VirtualView';
import type { PlatformMethods } from './ClassCalls';
import type { JavaScriptUiContext } from './JavaScriptUiContext';

export function viewProxyMethods(host: Host): PlatformMethods {
  return {
    ...staging(host),
    /** A proxy that other views can be tied to, without a native view behind it. */
    createPortableUiViewProxy: () => host.enter(new VirtualView(host, host.takeStagedId())),
    getViewAtPoint: (x: number, y: number) => host.input.findViewAt(x, y)?.id ?? -1,
  };
}

export function staging(host: Host): PlatformMethods {
  return { setTmpValues: (_context: JavaScriptUiContext, id: number) => host.stageId(id) };
}
