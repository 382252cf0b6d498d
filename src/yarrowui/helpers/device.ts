import { DeviceIdiom } from '../../pyxclientfx/core/enums';
import { libraryState } from '../core/libraryState';
import { uiContext } from '../core/uiContext';

/** Asks the host once. */
export function DeviceIsPhone(): boolean {
  libraryState._DeviceIsPhoneValue ??= uiContext().GetDeviceIdiom() === DeviceIdiom.Phone;
  return libraryState._DeviceIsPhoneValue;
}

/** Asks the host once. */
export function DeviceIsTablet(): boolean {
  libraryState._DeviceIsTabletValue ??= uiContext().GetDeviceIdiom() === DeviceIdiom.Tablet;
  return libraryState._DeviceIsTabletValue;
}

/** True on the Windows desktop and on Universal Windows. */
export function isWindowsHost(): boolean {
  return uiContext().IsWpfPlatform() || uiContext().IsUniversalWindowsPlatform();
}

export function GetDeviceScreenWidth(): number {
  return uiContext().GetDeviceScreenWidth();
}

export function GetDeviceScreenHeight(): number {
  return uiContext().GetDeviceScreenHeight();
}

/** The height of the screen below the status bar of iOS, which lies over the app. */
export function GetFreeScreenHeight(): number {
  return GetDeviceScreenHeight() - uiContext().GetApplicationStatusBarHeightIos();
}

/**
 * Whether a dialog of this width should take the whole screen. A tablet that shares its screen with another app can be as
 * narrow as a phone.
 */
export function fillsScreen(dialogWidth: number): boolean {
  return DeviceIsPhone() || GetDeviceScreenWidth() < dialogWidth;
}

export function DismissKeyboard(): void {
  uiContext().ForceCloseSoftKeyboard();
}
