import type { Host } from '../createHost';
import type { AlertDialog, DialogButton } from '../platform/dialogs';
import { element, removeDialog, showModalDialog } from './modalDialog';

/** Shows the system's message boxes as dialogs of the page. */
export function showDialogs(host: Host): void {
  const elements = new Map<AlertDialog, HTMLDialogElement>();
  host.dialogs.onChange = () => {
    for (const [dialog, shown] of elements) {
      if (host.dialogs.shown.includes(dialog)) continue;
      elements.delete(dialog);
      removeDialog(shown);
    }
    for (const dialog of host.dialogs.shown) {
      if (!elements.has(dialog)) elements.set(dialog, show(dialog));
    }
  };
}

function show(dialog: AlertDialog): HTMLDialogElement {
  const rows = dialog.buttons.filter(({ detail }) => detail !== undefined);
  const buttons = dialog.buttons.filter((button) => !rows.includes(button));
  const message = element('p', { textContent: dialog.message });
  const list = rows.map((row) => createRow(dialog, row));
  // With the focus on the last button, a long list would open scrolled to its end.
  if (list[0]) list[0].autofocus = true;
  return showModalDialog({
    title: dialog.title,
    body: list.length > 0 ? [createList(message, list)] : [message],
    buttons: buttons.map((button) => ({ text: button.text, onPress: () => dialog.answer(button) })),
    onEscape: () => dialog.cancel(),
  });
}

/** The choices scroll with the message above them, while the title and the other buttons stay in sight. */
function createList(message: HTMLElement, rows: HTMLElement[]): HTMLElement {
  const list = element('div', { className: 'choices' });
  list.append(message, ...rows);
  return list;
}

/** Of several elements that ask for the focus, the first gets it. */
function createRow(dialog: AlertDialog, button: DialogButton): HTMLButtonElement {
  const row = element('button', { className: 'choice', autofocus: true, onclick: () => dialog.answer(button) });
  row.append(button.text, element('small', { textContent: button.detail }));
  return row;
}
