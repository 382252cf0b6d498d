import type { View } from '../../pyxclientfx/views/View';
import { PyxClientFxUiDrawer } from './PyxClientFxUiDrawer';

/** Whether the view is the pane of a closed drawer. Such a pane must not take the focus, which nobody would see there. */
export function isInClosedDrawer(pane: View): boolean {
  const drawer = pane.GetParent();
  return drawer instanceof PyxClientFxUiDrawer && !drawer.IsDrawerOpen();
}
