import type { IView } from './viewTypes';

/** Binds one kind of widget to a host that offers portable UI objects directly. */
export interface PortableUiAdapter {
  Initialize(view: IView, region?: unknown, delegate?: unknown): void;
  Terminate(view: IView): void;
}

/** The adapters by widget class name. A host whose native views follow the view proxies needs none. */
export const portableUiAdapters = new Map<string, PortableUiAdapter>();

/** The binding's own functions for `PlatformViewProxy`, by name. They take the place of the declared ones. */
export const portableUiViewMethods = new Map<string, unknown>();

/** The gestures that a view has asked the binding for. The flags are never cleared. */
export class PortableUiState {
  pressCallbackRequested = false;
  longPressCallbackRequested = false;
  swipeCallbackRequested = false;
}
