import type { View } from '../../pyxclientfx/views/View';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { GetDeviceScreenWidth } from '../../yarrowui/helpers/device';

/**
 * Calls `refit` for as long as the view exists: when the device is turned, and when the window's width changes or it gets
 * higher than at the last call. Other changes of the height come from the on-screen keyboard, and must not rebuild the field
 * that is being edited. After a turn with an open keyboard, the whole height is known only once that closes.
 */
export function followScreenSize(view: View, refit: () => void): void {
  let [width, height] = [GetDeviceScreenWidth(), screenContainer().GetHeight()];
  view.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', () => {
    const [newWidth, newHeight] = [GetDeviceScreenWidth(), screenContainer().GetHeight()];
    if (newWidth === width && newHeight <= height) return;
    [width, height] = [newWidth, newHeight];
    refit();
  });
}
