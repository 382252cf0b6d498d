import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { PyxClientFxUiDrawer } from './PyxClientFxUiDrawer';
import { PyxClientFxUiDrawerControl } from './PyxClientFxUiDrawerControl';

/** The right drawer of the active frontstage, or null. */
export function RightDrawer(): PyxClientFxUiDrawer | null {
  return findDrawer('rightDrawerControl');
}

/** The top drawer of the active frontstage, or null. */
export function TopDrawer(): PyxClientFxUiDrawer | null {
  return findDrawer('topDrawerControl');
}

/** The bottom drawer of the active frontstage, or null. */
export function BottomDrawer(): PyxClientFxUiDrawer | null {
  return findDrawer('bottomDrawerControl');
}

function findDrawer(controlId: string): PyxClientFxUiDrawer | null {
  const control = getManager().Frontstage()?.GetControl(controlId);
  return control instanceof PyxClientFxUiDrawerControl ? control.drawer : null;
}
