import { uiContext } from '../../pyxclientfx/core/shared';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';

export { uiContext };

/** The container that fills the window; overlays are presented in it. */
export function screenContainer(): ContainerView {
  return uiContext().GetDefaultViewContext().GetContainerView()!;
}
