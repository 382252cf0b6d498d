/*
 * Connects the drawers to the framework once `installDrawers` runs. Views get setters that merely
 * store a value on the view itself, where the code that builds the tab's buttons later finds the
 * icon and the tooltip. The drawer classes are published under global names, and the control is
 * registered with the manager. On iOS a host can afterwards put the native drawer behind the same
 * global name.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { publish } from '../../pyxclientfx/core/publishing/namespaces';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { extend } from '../extensions/extend';
import { YarrowUi } from '../YarrowUi';
import * as activeDrawers from './activeDrawers';
import { NativeIosDrawer } from './NativeIosDrawer';
import { PyxClientFxUiDrawer } from './PyxClientFxUiDrawer';
import { PyxClientFxUiDrawerControl } from './PyxClientFxUiDrawerControl';
import { PyxClientFxUiPages } from './PyxClientFxUiPages';
import { drawerStrings } from './strings';

declare module '../../pyxclientfx/views/View' {
  interface View {
    /** Set these before the view is added to a drawer. */
    SetDrawerIcon(iconName: string): void;
    SetDrawerTooltip(tooltip: string): void;
    SetDrawerPriority(priority: number): void;
  }
}

export function installDrawers(): void {
  extend(View, {
    SetDrawerIcon(iconName) {
      this.m_drawerIcon = iconName;
    },
    SetDrawerTooltip(tooltip) {
      this.m_drawerTooltip = tooltip;
    },
    SetDrawerPriority(priority) {
      this.m_drawerPriority = priority;
    },
  });
  drawerStrings.Load();
  publish(globalThis, { PyxClientFxUiPages, PyxClientFxUiDrawer, PyxClientFxUiDrawerControl });
  publish(YarrowUi, activeDrawers);
  if (uiContext().IsIosPlatform()) publish(YarrowUi, { UseNativeIosDrawer });
  getManager().RegisterControl('DrawerControl', PyxClientFxUiDrawerControl);
}

/** An iOS host calls this to give scripts its native drawer. Drawer controls keep building the portable one. */
function UseNativeIosDrawer(): void {
  publish(globalThis, { PyxClientFxUiDrawer: NativeIosDrawer });
  // From here on an icon or a priority given to a view is dropped, while scripts that set them
  // still run. `SetDrawerTooltip` keeps storing its value.
  extend(View, { SetDrawerIcon() {}, SetDrawerPriority() {} });
}
