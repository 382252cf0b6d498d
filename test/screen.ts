import { uiContext } from '../src/pyxclientfx/core/shared';
import type { ContainerView } from '../src/pyxclientfx/views/ContainerView';
import type { View } from '../src/pyxclientfx/views/View';

/** The view that fills the window, into which screens put their views. */
export function rootView(): ContainerView {
  return uiContext().GetDefaultViewContext().GetContainerView()!;
}

/** A view's position and size: left, top, width, height. */
export function frameOf(view: View): number[] {
  return [view.GetLeftPosition(), view.GetTopPosition(), view.GetWidth(), view.GetHeight()];
}

/** Returns the visible views of a class, in the order of the view tree. */
export function findViews<T extends View>(
  viewClass: abstract new (...args: never[]) => T,
  within: View = rootView(),
): T[] {
  if (!within.IsVisible()) return [];
  const found = within.m_views.flatMap((child) => findViews(viewClass, child));
  return within instanceof viewClass ? [within, ...found] : found;
}
