import { DeviceIdiom } from '../enums';
import { shared } from '../shared';

/** Whether the app is used with a mouse, so that controls can be smaller than for touch. */
export function isDesktopDevice(): boolean {
  return shared.s_context?.GetDeviceIdiom() === DeviceIdiom.Desktop;
}
