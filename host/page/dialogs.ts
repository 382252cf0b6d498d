import type { Host } from '../createHost';
import type { AlertDialog } from '../platform/dialogs';
import { element, showModalDialog } from './modalDialog';

/** Shows the system's message boxes as dialogs of the page. */
export function showDialogs(host: Host): void {
  const elements = new Map<AlertDialog, HTMLDialogElement>();
  host.dialogs.onChange = () => {
    for (const [dialog, shown] of elements) {
      if (host.dialogs.shown.includes(dialog)) continue;
      elements.delete(dialog);
      shown.remove();
    }
    for (const dialog of host.dialogs.shown) {
      if (!elements.has(dialog)) elements.set(dialog, show(dialog));
    }
  };
}

function show(dialog: AlertDialog): HTMLDialogElement {
  return showModalDialog({
    title: dialog.title,
    body: [element('p', { textContent: dialog.message })],
    buttons: dialog.buttons.map(({ text }) => ({ text, onPress: () => dialog.press(text) })),
    onEscape: () => dialog.cancel(),
  });
}
