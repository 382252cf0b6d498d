import { vi } from 'vitest';
import type { Host, HostOptions } from '../host/createHost';
import { installLarkspur } from '../src/larkspur/install';
import { installFramework } from '../src/pyxclientfx/install';
import { uiContext } from '../src/yarrowui/core/uiContext';
import { installYarrowUi } from '../src/yarrowui/install';
import { startLayers } from './startLayers';

/** Installs the field-apps library and the layers below it. */
export function startLibrary(options?: HostOptions): Host {
  return startLayers([installFramework, installLarkspur, installYarrowUi], options);
}

/** Makes the scripts take another host's branches until the mocks are restored. */
export function pretendPlatform(platform: 'Ios' | 'Wpf' | 'UniversalWindows'): void {
  vi.spyOn(uiContext(), 'IsAndroidPlatform').mockReturnValue(false);
  vi.spyOn(uiContext(), `Is${platform}Platform`).mockReturnValue(true);
}
