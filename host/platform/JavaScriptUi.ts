/*
 * Builds tables of methods, in the form that ClassCalls.define takes, through which scripts reach
 * the host's device and files. The methods read the host at each call, so they return its current
 * values.
 */
import { callRegistered } from '../bridge/scripts';
import type { ViewHost } from '../views/ViewHost';
import type { PlatformMethods } from './ClassCalls';
import { formatDate } from './formatDate';

/** Services of the device and the app that belong to no view. */
export function deviceServices(host: ViewHost): PlatformMethods {
  return {
    requestDelayedCallback: (identifier: number, delay: number) =>
      host.clock.schedule(delay, () => callRegistered(identifier)),
    getDeviceIdiom: () => host.screen.idiom,
    getDeviceScreenWidth: () => host.screen.width,
    getDeviceScreenHeight: () => host.screen.fullHeight,
    getAppVersion: () => host.appVersion,
    formatDate,
    openUrl: (url: string) => host.openUrl(url),
    copyText: (text: string) => host.copyText(text),
    // Does nothing, but with an entry here ClassCalls doesn't record the call as a missing method.
    forceCloseSoftKeyboard: () => {},
    loseCurrentViewFocus: () => host.keyboard.moveFocus(null),
    getTmpObject: () => host.handedOver,
  };
}

export function fileServices(host: ViewHost): PlatformMethods {
  return {
    // With files "a/b" and "a/c/d", the path "a" gives the text ["b","c"]; an unknown path gives
    // [].
    getDirectoryFileNames: (path: string) => JSON.stringify(host.files.list(path)),
    // A directory exists only through the files below it.
    isPathDirectory: (path: string) => host.files.isDirectory(path),
    isPathFile: (path: string) => host.files.has(path),
  };
}
