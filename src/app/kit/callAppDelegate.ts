import { PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';

/** Asks the iOS host for a picture. That host exposes the methods of its classes directly. */
export function callAppDelegate(method: 'capturePhoto' | 'selectPhoto' | 'capturePyxViewport'): void {
  const delegate = PlatformInterface.GetIosInterface()?.GetClass('AppDelegate');
  if (delegate && method in delegate) Reflect.get(delegate, method).call(delegate);
}
