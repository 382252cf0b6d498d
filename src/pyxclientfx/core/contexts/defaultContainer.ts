import type { ContainerView } from '../../views/ContainerView';
import { shared } from '../shared';

/** The view that fills the window; popups lie over it. Null outside the UI context's life. */
export function defaultContainer(): ContainerView | null {
  return shared.s_context?.GetDefaultViewContext()?.GetContainerView() ?? null;
}
