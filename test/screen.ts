import { shared } from '../src/pyxclientfx/core/shared';
import type { ContainerView } from '../src/pyxclientfx/views/ContainerView';
import type { View } from '../src/pyxclientfx/views/View';

/** The view that fills the window, into which screens put their views. */
export function rootView(): ContainerView {
  return shared.s_context!.GetDefaultViewContext().GetContainerView()!;
}

/** A view's position and size: left, top, width, height. */
export function frameOf(view: View): number[] {
  return [view.GetLeftPosition(), view.GetTopPosition(), view.GetWidth(), view.GetHeight()];
}
