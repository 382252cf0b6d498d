/*
 * Shows messages and questions through the framework's own dialogs, except on the Windows desktop
 * host, where a custom dialog is described as JSON. That dialog reports the key of the picked
 * button, which is turned back into the callback the caller expects.
 */
import { Dialog } from '../../pyxclientfx/popups/native/Dialog';
import { l10n } from '../core/l10n';
import { uiContext } from '../core/uiContext';

/**
 * The key that Confirm compares with, not the visible text, which is localized. A different key
 * gives false.
 */
const OK = 'OK';

/** Shows a message with one button; the callback runs when it is closed. */
export function Alert(message: string, callback?: (() => void) | null, title?: string | null): void {
  if (!uiContext().IsWpfPlatform()) Dialog.Alert(message, callback, title);
  else showCustomDialog(message, title, [], () => callback?.());
}

/** Asks a question; the callback gets true for OK. */
export function Confirm(
  message: string,
  callback?: ((isConfirmed: boolean) => void) | null,
  title?: string | null,
): void {
  const cancel = { key: 'CANCEL', text: l10n.BUTTON_Cancel, isCancel: true };
  if (!uiContext().IsWpfPlatform()) Dialog.Confirm(message, callback, title);
  else showCustomDialog(message, title, [cancel], (key) => callback?.(key === OK));
}

function showCustomDialog(
  message: string,
  title: string | null | undefined,
  otherButtons: object[],
  onPicked: (key: string) => void,
): void {
  const buttons = [{ key: OK, text: l10n.BUTTON_OK }, ...otherButtons];
  // JSON would drop an undefined title, so a missing one is sent as an empty text.
  Dialog.CustomDialog(JSON.stringify({ title: title ?? '', message, buttons }), onPicked);
}
