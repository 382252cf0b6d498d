/*
 * Asks a different source on each platform: a static function of a native class on WPF and
 * Android, the context itself on iOS and Universal Windows. A missing native interface, class or
 * result ends in the empty text through `?.` and `??`.
 */
import { NO_ARGUMENT, PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';
import { uiContext } from '../../yarrowui/core/uiContext';

/** Returns the app's version, or the empty text on an unknown platform. */
export function getAppVersion(): string {
  const context = uiContext();
  if (context.IsWpfPlatform()) {
    const mainWindow = PlatformInterface.GetWpfInterface()?.GetClass('Tessivane.Tessivane.MainWindow');
    return mainWindow?.GetStaticFunction('GetVersionNumber', '', 'string').Call() ?? '';
  }
  if (context.IsIosPlatform() || context.IsUniversalWindowsPlatform()) return context.GetAppVersion();
  if (!context.IsAndroidPlatform()) return '';
  const utilities = PlatformInterface.GetAndroidInterface()?.GetClass('com.vantrel.android.tessivane.NativeUtils');
  return utilities?.GetStaticFunction('getAppVersion', '', 'java.lang.String').Call(NO_ARGUMENT) ?? '';
}
