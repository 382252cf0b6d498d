import { shared } from '../shared';
import type { IContainerView } from '../viewTypes';

/** Returns the view that fills the window, over which popups are shown. Null if there is no UI context. */
export function defaultContainer(): IContainerView | null {
  return shared.s_context?.GetDefaultViewContext()?.GetContainerView() ?? null;
}
