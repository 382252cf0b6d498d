import type { UiContext } from '../../pyxclientfx/core/contexts/UiContext';
import { shared } from '../../pyxclientfx/core/shared';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';

/** The UI context. The library is installed after the framework has started, so it exists. */
export function uiContext(): UiContext {
  return shared.s_context!;
}

/** The container that fills the window; overlays are presented in it. */
export function screenContainer(): ContainerView {
  return uiContext().GetDefaultViewContext().GetContainerView()!;
}
