/*
 * Gives the UI context its services by forwarding a fixed list of names to the host's
 * `CompatContext`. Delayed callbacks go to the shared `DelayedCallbackQueue` instead, and a hit
 * test turns the delegate it finds back into a view.
 */
import type { View } from '../../views/View';
import { hostClasses, invoke } from '../objectModel';
import { GetDelegateView } from './accessors';
import { DelayedCallbackQueue } from './DelayedCallbackQueue';

// biome-ignore format: related names share a row
const FORWARDED = [
  'EvaluateScript', 'GetDirectoryEntries', 'IsPathDirectory', 'IsPathFile',
  'OpenUrl', 'GetAppVersion', 'FormatLocalizedDate', 'CopyText',
  'ForceCloseSoftKeyboard', 'ClearFocus', 'Hide', 'Show',
  'GetDeviceIdiom', 'GetDeviceScreenWidth', 'GetDeviceScreenHeight', 'GetApplicationStatusBarHeightIos',
  'IsAndroidPlatform', 'IsIosPlatform', 'IsWpfPlatform', 'IsUniversalWindowsPlatform', 'IsGyroAvailable',
  'GetAndroidActivity', 'GetWpfRootWindow', 'GetIosRootViewController',
] as const;

type Forwards = Record<(typeof FORWARDED)[number], (...args: unknown[]) => unknown>;

/**
 * The host class is looked up inside each call, so building this table doesn't need the host to be
 * loaded yet.
 */
const forwards = Object.fromEntries(
  FORWARDED.map((name) => [name, (...args: unknown[]) => invoke(hostClasses().CompatContext, name, ...args)]),
) as Forwards;

/** The services of the UI context. Most are those of the host's `CompatContext`, under the same names. */
export const contextAdapter = {
  ...forwards,

  RequestDelayedCallback(callback: () => void, delay?: number | null): number {
    // A missing, null or NaN delay becomes 0. The returned id is the one that
    // `CancelDelayedCallback` takes.
    return DelayedCallbackQueue.Queue.Post({ callback, delay: delay || 0 });
  },

  CancelDelayedCallback(id: number): void {
    DelayedCallbackQueue.Queue.Cancel(id);
  },

  GetViewAtPoint(x: number, y: number): View | null {
    const delegate = hostClasses().CompatContext.GetViewAtPoint(x, y);
    return delegate ? GetDelegateView(delegate) : null;
  },
};
