import { createHost, type Host, type HostOptions } from '../host/createHost';
import { load } from '../src/load';
import { shared } from '../src/pyxclientfx/core/shared';
import type { ContainerView } from '../src/pyxclientfx/views/ContainerView';
import type { View } from '../src/pyxclientfx/views/View';

/** Starts the framework in the browser host without a page, up to the moment when views can be added. One app a test file. */
export function startApp(options?: HostOptions): Host {
  const host = createHost(options);
  load();
  host.run();
  return host;
}

/** The view that fills the window, into which screens put their views. */
export function rootView(): ContainerView {
  return shared.s_context!.GetDefaultViewContext().GetContainerView()!;
}

/** Where a view stands in its parent, and its size: left, top, width, height. */
export function frameOf(view: View): number[] {
  return [view.GetLeftPosition(), view.GetTopPosition(), view.GetWidth(), view.GetHeight()];
}
