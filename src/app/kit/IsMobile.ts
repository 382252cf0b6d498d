import { uiContext } from '../../yarrowui/core/uiContext';

/** Whether the host is iOS or Android, whatever the size of the device. */
export function IsMobile(): boolean {
  const context = uiContext();
  return context.IsIosPlatform() || context.IsAndroidPlatform();
}
