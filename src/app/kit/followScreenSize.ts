import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../../yarrowui/core/uiContext';
import { GetDeviceScreenWidth } from '../../yarrowui/helpers/device';

/**
 * Calls `refit` when the device is turned or the window's width changes, for as long as the view exists. A change of
 * the height alone comes from the on-screen keyboard, and must not rebuild the field that is being edited.
 */
export function followScreenSize(view: View, refit: () => void): void {
  let width = GetDeviceScreenWidth();
  view.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', () => {
    if (width === GetDeviceScreenWidth()) return;
    width = GetDeviceScreenWidth();
    refit();
  });
}
