import { DeviceIdiom } from '../enums';
import { shared } from '../shared';

/** Whether the app is used with a mouse, and can do with smaller controls than fingers need. */
export function isDesktopDevice(): boolean {
  return shared.s_context?.GetDeviceIdiom() === DeviceIdiom.Desktop;
}
