/*
 * Calls a method of the iOS host's `AppDelegate` by name, and does nothing if the interface, the
 * class or the method is absent.
 */
import { PlatformInterface } from '../../../pyxclientfx/core/platform/PlatformInterface';

type AppDelegate = Record<'selectPhoto' | 'capturePhoto' | 'capturePyxViewport', () => void>;

/** Asks the iOS host for a picture. */
export function callAppDelegate(method: keyof AppDelegate): void {
  const delegate: object | undefined = PlatformInterface.GetIosInterface()?.GetClass('AppDelegate');
  (delegate as Partial<AppDelegate> | undefined)?.[method]?.();
}
