import { shared } from '../shared';
import type { IContainerView } from '../viewTypes';

/** The view that fills the window; popups lie over it. Null outside the UI context's life. */
export function defaultContainer(): IContainerView | null {
  return shared.s_context?.GetDefaultViewContext()?.GetContainerView() ?? null;
}
