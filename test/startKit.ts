import { afterEach, vi } from 'vitest';
import type { Host, HostOptions } from '../host/createHost';
import { installKit } from '../src/app/kit/install';
import { installFramework } from '../src/pyxclientfx/install';
import { ContainerView } from '../src/pyxclientfx/views/ContainerView';
import type { View } from '../src/pyxclientfx/views/View';
import { installYarrowUi } from '../src/yarrowui/install';
import { rootView } from './screen';
import { startLayers } from './startLayers';

/** Installs the framework, the library and the app's widget kit. Each test starts with an empty screen. */
export function startKit(options?: HostOptions): Host {
  afterEach(() => {
    rootView().RemoveAllViews();
    vi.restoreAllMocks();
  });
  return startLayers([installFramework, installYarrowUi, installKit], options);
}

/** An empty container of a fixed size. */
export function box(width: number, height: number): ContainerView {
  const view = new ContainerView();
  view.SetDimensions(width, height);
  return view;
}

/** Shows a view in the top left corner of the screen, inside a container of the given size. */
export function show<T extends View>(view: T, width = 400, height = 300): T {
  rootView().AddView(box(width, height))!.AddView(view);
  return view;
}
