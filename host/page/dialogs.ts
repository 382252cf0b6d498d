import type { Host } from '../createHost';
import type { AlertDialog } from '../platform/dialogs';

/** What must not reach the views behind an open dialog. */
const INPUT = ['pointerdown', 'pointermove', 'pointerup', 'pointercancel', 'wheel', 'keydown', 'keyup'];

/** Shows the system's message boxes as dialogs of the page. */
export function showDialogs(host: Host): void {
  const elements = new Map<AlertDialog, HTMLDialogElement>();
  host.dialogs.onChange = () => {
    for (const [dialog, element] of elements) {
      if (host.dialogs.shown.includes(dialog)) continue;
      elements.delete(dialog);
      element.remove();
    }
    for (const dialog of host.dialogs.shown) {
      if (elements.has(dialog)) continue;
      const element = build(dialog);
      elements.set(dialog, element);
      document.body.append(element);
      element.showModal();
    }
  };
}

function build(dialog: AlertDialog): HTMLDialogElement {
  const element = document.createElement('dialog');
  const title = add(element, 'h2', dialog.title);
  title.hidden = dialog.title === '';
  add(element, 'p', dialog.message);
  const row = add(element, 'footer', '');
  for (const { text } of dialog.buttons) {
    add(row, 'button', text).addEventListener('click', () => dialog.press(text));
  }
  (row.lastElementChild as HTMLElement | null)?.setAttribute('autofocus', '');
  element.addEventListener('cancel', (event) => {
    event.preventDefault();
    dialog.cancel();
  });
  for (const type of INPUT) element.addEventListener(type, (event) => event.stopPropagation());
  return element;
}

function add<Tag extends keyof HTMLElementTagNameMap>(parent: Element, tag: Tag, text: string) {
  const element = document.createElement(tag);
  element.textContent = text;
  parent.append(element);
  return element;
}
