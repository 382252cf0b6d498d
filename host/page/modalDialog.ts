/** What must not reach the views behind an open dialog. */
const INPUT = ['pointerdown', 'pointermove', 'pointerup', 'pointercancel', 'wheel', 'keydown', 'keyup'];

interface DialogContent {
  title: string;
  body: Node[];
  /** The last one has the focus. */
  buttons: { text: string; onPress(): void }[];
  onEscape(): void;
}

/** Shows a dialog of the page, which stays until the caller removes it. */
export function showModalDialog({ title, body, buttons, onEscape }: DialogContent): HTMLDialogElement {
  const footer = element('footer');
  buttons.forEach(({ text, onPress }, i) => {
    footer.append(element('button', { textContent: text, onclick: onPress, autofocus: i === buttons.length - 1 }));
  });
  const dialog = element('dialog', { ariaLabel: title || null });
  dialog.append(element('h2', { textContent: title, hidden: title === '' }), ...body, footer);
  dialog.addEventListener('cancel', (event) => {
    event.preventDefault();
    onEscape();
  });
  // A browser lets a page refuse only one Escape in a row. After the next it closes the dialog, with no answer given.
  dialog.addEventListener('close', () => {
    if (dialog.isConnected) dialog.showModal();
  });
  for (const type of INPUT) dialog.addEventListener(type, (event) => event.stopPropagation());
  ignoreOpeningClick(dialog);
  document.body.append(dialog);
  dialog.showModal();
  return dialog;
}

/** The click of the tap that opened the dialog comes late, and would press the button that is now under the finger. */
function ignoreOpeningClick(dialog: HTMLDialogElement): void {
  let isPressed = false;
  dialog.addEventListener('pointerdown', () => {
    isPressed = true;
  });
  const ignore = (event: MouseEvent) => {
    // Keys and screen readers click without a pointer.
    if (event.detail > 0 && !isPressed) event.stopPropagation();
  };
  dialog.addEventListener('click', ignore, { capture: true });
}

/** Removes a dialog. The focus returns to where it was before. */
export function removeDialog(dialog: HTMLDialogElement): void {
  dialog.close();
  dialog.remove();
}

/** Shows a dialog whose one button closes it. */
export function showNotice(title: string, body: Node[], buttonText: string): HTMLDialogElement {
  const close = () => removeDialog(dialog);
  const dialog = showModalDialog({ title, body, buttons: [{ text: buttonText, onPress: close }], onEscape: close });
  return dialog;
}

export function element<Tag extends keyof HTMLElementTagNameMap>(
  tag: Tag,
  properties: Partial<HTMLElementTagNameMap[Tag]> = {},
): HTMLElementTagNameMap[Tag] {
  return Object.assign(document.createElement(tag), properties);
}
