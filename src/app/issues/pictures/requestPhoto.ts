import { NO_ARGUMENT, PlatformInterface } from '../../../pyxclientfx/core/platform/PlatformInterface';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { callAppDelegate } from '../../kit/callAppDelegate';

/** Asks the host for a photo from the camera or the gallery. The host reports the outcome in a message. */
export function requestPhoto(method: 'capturePhoto' | 'selectPhoto'): void {
  if (uiContext().IsAndroidPlatform()) {
    const utilities = PlatformInterface.GetAndroidInterface()?.GetClass('com.vantrel.android.tessivane.NativeUtils');
    utilities?.GetStaticFunction(method, 'int', 'void').Call(NO_ARGUMENT);
  } else if (uiContext().IsIosPlatform()) {
    callAppDelegate(method);
  }
}
