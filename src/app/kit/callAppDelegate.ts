import { PlatformInterface } from '../../pyxclientfx/core/platform/PlatformInterface';

/**
 * Asks the iOS host for a picture, and returns whether it can deliver one. That host exposes the methods of its classes
 * directly.
 */
export function callAppDelegate(method: 'capturePhoto' | 'selectPhoto' | 'capturePyxViewport'): boolean {
  const delegate = PlatformInterface.GetIosInterface()?.GetClass('AppDelegate');
  if (!delegate || !(method in delegate)) return false;
  Reflect.get(delegate, method).call(delegate);
  return true;
}
