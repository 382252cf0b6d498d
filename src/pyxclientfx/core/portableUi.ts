import type { IView } from './viewTypes';

/** Binds one kind of widget to a host that offers portable UI objects directly. */
export interface PortableUiAdapter {
  Initialize(view: IView, region?: unknown, delegate?: unknown): void;
  Terminate(view: IView): void;
}

/** The adapters by widget class name. A host whose native views follow the view proxies needs none. */
export const portableUiAdapters = new Map<string, PortableUiAdapter>();

/** The state that the binding keeps for each view. */
export interface PortableUiState {
  pressCallbackRequested: boolean;
  longPressCallbackRequested: boolean;
}
