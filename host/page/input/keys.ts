import type { Host } from '../../createHost';
import { isEditing } from './pointers';

/** Keys whose platform name differs from the browser's. */
const NAMES: Record<string, string> = {
  ArrowLeft: 'Left',
  ArrowRight: 'Right',
  ArrowUp: 'Up',
  ArrowDown: 'Down',
  ShiftLeft: 'LeftShift',
  ShiftRight: 'RightShift',
  ControlLeft: 'LeftCtrl',
  ControlRight: 'RightCtrl',
  NumpadEnter: 'Return',
};

/** The code of all keys that an input method has taken. */
const INPUT_METHOD = 229;

const EDITING_KEYS = new Set(['Backspace', 'Delete', 'ArrowLeft', 'ArrowRight', 'Home', 'End']);

/** Forwards keys to the host. Keys that neither the scripts nor a view handle are left to the browser. */
export function feedKeys(host: Host): void {
  const feed = (event: KeyboardEvent) => {
    // On a busy page, an earlier key may not have moved the focus yet. This one goes where it leads.
    host.clock.run();
    // Safari reports the key that ends a composition after it, and marks it only by this code.
    if (event.isComposing || event.keyCode === INPUT_METHOD) return;
    // Tab can move the focus from a dialog to the page's body, but the views behind the dialog must stay out of reach.
    if (event.type === 'keydown' && document.querySelector('dialog[open]')) return;
    const { shiftKey: shift, altKey: alt, ctrlKey: ctrl, metaKey: meta, repeat: isRepeat } = event;
    const options = { shift, alt, ctrl, meta, isRepeat, isTypedByPage: isTyped(event) };
    const isUsed =
      event.type === 'keydown' ? host.keyboard.down(nameOf(event), options) : host.keyboard.up(nameOf(event), options);
    if (isUsed) event.preventDefault();
  };
  window.addEventListener('keydown', feed);
  window.addEventListener('keyup', feed);
}

/** Letters are named by their character, so that they follow the user's layout; other keys by their physical code. */
function nameOf({ key, code }: KeyboardEvent): string {
  if (/^[a-z]$/i.test(key)) return key.toUpperCase();
  return NAMES[code] ?? code.replace(/^(Digit|Numpad)(?=\d$)/, '');
}

/** The browser handles typing in its edit fields itself. */
function isTyped({ key, ctrlKey, metaKey }: KeyboardEvent): boolean {
  const { activeElement } = document;
  if (!isEditing(activeElement)) return false;
  if (key === 'Enter') return activeElement instanceof HTMLTextAreaElement;
  return EDITING_KEYS.has(key) || key.length === 1 || ctrlKey || metaKey;
}
