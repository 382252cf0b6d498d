import type { HostObject } from '../../core/hostFunctions';
import { nativeMethod } from '../../core/platform/nativeMethod';
import { getClass } from '../../core/platform/PlatformInterface';
import { uiContext } from '../../core/shared';

const TEXT = 'java.lang.CharSequence';
const ALERT_DIALOG = 'android.app.AlertDialog';
const CREATION_TYPES = `com.vantrel.android.pyx.JavaScriptUiContext, int, ${TEXT}`;

const services = getClass('com.vantrel.android.pyx.JavaScriptUi');
const plainDialog = services.GetStaticFunction('createDialog', CREATION_TYPES, ALERT_DIALOG);
const specialDialog = services.GetStaticFunction('createSpecialDialog', CREATION_TYPES, ALERT_DIALOG);

/** Creates a native message box of the given type. The user's answer goes to the object registered under the id. */
export function createDialog(id: number, type: string): HostObject {
  return plainDialog.Call(uiContext().GetPlatformTarget(), id, type);
}

/** Creates a native message box with custom buttons, described as JSON. */
export function createSpecialDialog(id: number, jsonOptions: string): HostObject {
  return specialDialog.Call(uiContext().GetPlatformTarget(), id, jsonOptions);
}

export const setMessage = nativeMethod<[message: string]>(ALERT_DIALOG, 'setMessage', TEXT);
export const setTitle = nativeMethod<[title: string]>(ALERT_DIALOG, 'setTitle', TEXT);
export const show = nativeMethod<[]>(ALERT_DIALOG, 'show', '');
