import { DateFormat, TimeFormat } from '../enums';
import { type HostObject, host } from '../hostFunctions';
import { createAndroidStyleFilePath } from '../paths';
import { getClass, PlatformInterface } from '../platform/PlatformInterface';
import { findView, type ObjectInterface, shared } from '../shared';
import { UiObject } from '../UiObject';
import type { IView } from '../viewTypes';

const ACTIVITY = 'android.app.Activity';
const TEXT = 'java.lang.String';

const services = getClass('com.vantrel.android.pyx.JavaScriptUi');
const getDeviceIdiom = services.GetStaticFunction('getDeviceIdiom', ACTIVITY, 'int');
const getDeviceScreenWidth = services.GetStaticFunction('getDeviceScreenWidth', ACTIVITY, 'float');
const getDeviceScreenHeight = services.GetStaticFunction('getDeviceScreenHeight', ACTIVITY, 'float');
const getAppVersion = services.GetStaticFunction('getAppVersion', '', TEXT);
const openUrl = services.GetStaticFunction('openUrl', TEXT, 'void');
const copyText = services.GetStaticFunction('copyText', TEXT, 'void');
const forceCloseSoftKeyboard = services.GetStaticFunction('forceCloseSoftKeyboard', ACTIVITY, 'void');
const loseCurrentViewFocus = services.GetStaticFunction('loseCurrentViewFocus', ACTIVITY, 'void');
const formatDate = services.GetStaticFunction('formatDate', `${TEXT}, int, int`, TEXT);
const isPathDirectory = services.GetStaticFunction('isPathDirectory', TEXT, 'boolean');
const isPathFile = services.GetStaticFunction('isPathFile', TEXT, 'boolean');
const getDirectoryFileNames = services.GetStaticFunction('getDirectoryFileNames', TEXT, TEXT);
const requestDelayedCallback = services.GetStaticFunction(
  'requestDelayedCallback',
  'int, long, com.vantrel.android.pyx.JavaScriptUiContext',
  'void',
);
const getViewAtPoint = getClass('com.vantrel.android.pyx.PortableUiViewProxy').GetStaticFunction(
  'getViewAtPoint',
  'int, int',
  'int',
);

/** Whether the device has a gyroscope. */
export const s_isGyroAvailableFunction = getClass('com.vantrel.android.pyx.JavaScriptUiContext').GetStaticFunction(
  'isGyroAvailable',
  '',
  'boolean',
);

interface DirectoryEntry {
  name: string;
  fullPath: string;
  isDirectory: boolean;
  isFile: boolean;
}

/** The host's application-wide services: device, files and scripts, dates, and the system's only timer. */
export class HostServices extends UiObject {
  override __destroyed: boolean;
  /** The host's UI context; null after destruction. */
  m_platformTarget: HostObject | null;
  m_androidActivity: HostObject;

  GetPlatformTarget(): HostObject | null {
    return this.m_platformTarget;
  }

  GetAndroidActivity(): HostObject {
    return this.m_androidActivity;
  }

  /** A `DeviceIdiom` value. */
  GetDeviceIdiom(): number {
    return getDeviceIdiom.Call(this.m_androidActivity);
  }

  GetDeviceScreenWidth(): number {
    return getDeviceScreenWidth.Call(this.m_androidActivity);
  }

  GetDeviceScreenHeight(): number {
    return getDeviceScreenHeight.Call(this.m_androidActivity);
  }

  IsGyroAvailable(): boolean {
    return s_isGyroAvailableFunction.Call();
  }

  GetAppVersion(): string {
    return getAppVersion.Call();
  }

  OpenUrl(url: string): void {
    openUrl.Call(url);
  }

  /** Copies the text to the system's clipboard. */
  CopyText(text: string): void {
    copyText.Call(text);
  }

  ForceCloseSoftKeyboard(): void {
    forceCloseSoftKeyboard.Call(this.m_androidActivity);
  }

  /** Removes the focus from the focused view and closes the soft keyboard. */
  ClearFocus(): void {
    loseCurrentViewFocus.Call(this.m_androidActivity);
    this.ForceCloseSoftKeyboard();
  }

  /** Returns the view at a point, or null. The point uses the same coordinates as view positions. */
  GetViewAtPoint(x: number, y: number): IView | null {
    return findView(getViewAtPoint.Call(Math.floor(x), Math.floor(y)));
  }

  /** A date and time in the user's locale. For the date alone pass `TimeFormat.None`. */
  FormatLocalizedDate(
    dateTime: string,
    dateFormat: number = DateFormat.Medium,
    timeFormat: number = TimeFormat.Short,
  ): string {
    return formatDate.Call(dateTime, dateFormat, timeFormat);
  }

  /** Calls back before it returns. */
  IsPathDirectory(path: string, callback: (isDirectory: boolean) => void): void {
    callback(isPathDirectory.Call(createAndroidStyleFilePath(path)));
  }

  /** Calls back before it returns. */
  IsPathFile(path: string, callback: (isFile: boolean) => void): void {
    callback(isPathFile.Call(createAndroidStyleFilePath(path)));
  }

  /** Calls the callback synchronously with the entries of a directory. */
  GetDirectoryEntries(path: string, callback: (entries: DirectoryEntry[]) => void): void {
    const directory = createAndroidStyleFilePath(path);
    const prefix = directory.endsWith('/') ? directory : `${directory}/`;
    const names = JSON.parse(getDirectoryFileNames.Call(directory)) as string[];
    callback(
      names.map((name) => {
        const fullPath = prefix + name;
        return { name, fullPath, isDirectory: isPathDirectory.Call(fullPath), isFile: isPathFile.Call(fullPath) };
      }),
    );
  }

  /**
   * Runs a script file unless it has already run under the same path, then calls `onLoad` either way. If the script
   * throws, the error propagates and the file can be tried again.
   */
  ExecuteJavaScript(path: string, onLoad?: (() => void) | null): void {
    const loaded = shared.s_loadedScriptFiles;
    if (!loaded.has(path)) {
      loaded.set(path, true); // set first, so that a script that loads itself doesn't run again
      try {
        host.executeJavaScriptFromFile(path);
      } catch (error) {
        loaded.delete(path);
        throw error;
      }
    }
    onLoad?.call(host.__global__);
  }

  /**
   * Calls back once after a delay in milliseconds, never synchronously. A delay of 0 runs the callback after the
   * current event. Returns the identifier for `CancelDelayedCallback`.
   */
  RequestDelayedCallback(callback: () => void, delay?: number | null): number {
    const onDue: ObjectInterface = () => {
      PlatformInterface.UnregisterObjectInterface(identifier);
      if (!onDue.___isCancelled) callback.call(host.__global__);
    };
    onDue.___isCancelled = false;
    const identifier = PlatformInterface.RegisterBooleanObjectInterface(onDue);
    requestDelayedCallback.Call(identifier, Math.ceil(delay || 0), this.m_platformTarget);
    return identifier;
  }

  /** Cancels a pending callback. Does nothing if it has already run. */
  CancelDelayedCallback(identifier: number): void {
    const pending = shared.s_objectInterfaces.get(Number(identifier));
    if (pending?.___isCancelled === false) pending.___isCancelled = true;
  }
}
