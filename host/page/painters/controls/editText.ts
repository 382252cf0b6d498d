import type { NativeView } from '../../../views/NativeView';
import { PortableUiEditTextView } from '../../../views/text/PortableUiEditTextView';
import { shareFocus, showFocus } from '../../input/focus';
import { LINE_BREAKS } from '../../textStyle';
import { letterStyle } from '../content/text';
import { painter } from '../painter';

type Field = HTMLInputElement | HTMLTextAreaElement;

const INPUT_MODES = ['text', 'numeric', 'email', 'url', 'decimal', 'tel'];
const RETURN_KEYS = ['', 'go', 'search', 'send', 'next', 'done'];

/**
 * The view contains a browser input field. The browser edits, the native view follows, and the scripts can override the
 * result.
 */
export default painter(PortableUiEditTextView, {
  create: () => document.createElement('div'),
  paint(view, content) {
    const field = fieldFor(view, content);
    field.style.cssText =
      'box-sizing:border-box;width:100%;height:100%;margin:0;border:0;outline:0;background:none;resize:none;' +
      `${letterStyle(view)}text-transform:${view.transformation ?? 'none'};`;
    if (!view.isSingleLine)
      field.style.cssText += `display:block;align-content:${view.verticalAlignment};${LINE_BREAKS}`;
    if (field instanceof HTMLInputElement) field.type = view.isSecure ? 'password' : 'text';
    field.placeholder = view.hint;
    field.readOnly = !view.isEditable;
    field.spellcheck = view.isCorrected && !view.isSecure;
    field.autocomplete = 'off';
    field.inputMode = INPUT_MODES[view.keyboardType] ?? '';
    field.enterKeyHint = RETURN_KEYS[view.returnKeyType] ?? '';
    if (Number.isFinite(view.limit)) field.maxLength = Math.max(0, view.limit);
    else field.removeAttribute('maxlength');
    showText(view, field);
    showFocus(view, field);
  },
});

/** Single-line and multi-line text need different elements, so the element is replaced when the mode changes. */
function fieldFor(view: PortableUiEditTextView, content: HTMLElement): Field {
  const tag = view.isSingleLine ? 'input' : 'textarea';
  const current = content.firstElementChild;
  if (current?.localName === tag) return current as Field;
  const field = document.createElement(tag);
  content.replaceChildren(field);
  listen(view, field);
  return field;
}

/**
 * The selection on which field and view last agreed. The browser reports a caret move with a delay; until then only a
 * selection that the scripts have set may replace it.
 */
const agreed = new WeakMap<Field, object>();

/**
 * The fields in which an input method is composing a word, as for Japanese. Writing into one would end the composition,
 * so what the scripts make of the text shows when the word is complete.
 */
const composing = new WeakSet<Field>();

function listen(view: PortableUiEditTextView, field: Field): void {
  const select = () => {
    view.select(field.selectionStart ?? 0, field.selectionEnd ?? 0);
    agreed.set(field, view.selection);
  };
  for (const event of ['select', 'keyup', 'pointerup', 'focus']) field.addEventListener(event, select);
  // On a busy page a key can overtake the queued focus report, and scripts would take the edited text for the original.
  field.addEventListener('beforeinput', (event) => {
    const hadFocus = document.activeElement === field;
    view.host.clock.run();
    if (hadFocus && document.activeElement !== field) insertElsewhere(event as InputEvent, view.host.keyboard.focused);
  });
  field.addEventListener('input', () => {
    view.edit(field.value, field.selectionEnd ?? field.value.length);
    showText(view, field);
  });
  field.addEventListener('compositionstart', () => composing.add(field));
  field.addEventListener('compositionend', () => {
    composing.delete(field);
    showText(view, field);
  });
  if (field instanceof HTMLTextAreaElement) shareFinger(view, field);
  shareFocus(view, field);
  // In multi-line text, the return key only inserts a line feed.
  field.addEventListener('keydown', (event) => {
    if (!view.isSingleLine && (event as KeyboardEvent).key === 'Enter') event.stopPropagation();
  });
}

/**
 * A finger that moves up or down scrolls the text if some of it is out of sight, and otherwise the form. Browsers would
 * keep such a finger for the field in any case.
 */
function shareFinger(view: PortableUiEditTextView, field: HTMLTextAreaElement): void {
  let start = { clientX: 0, clientY: 0 };
  field.addEventListener('pointerdown', (event) => {
    start = event;
    view.hasHiddenLines = field.scrollHeight > field.clientHeight;
  });
  const leaveToForm = (event: TouchEvent) => {
    const [{ clientX, clientY }] = event.touches;
    const isUpright = Math.abs(clientY - start.clientY) > Math.abs(clientX - start.clientX);
    if (isUpright && !view.hasHiddenLines && event.cancelable) event.preventDefault();
  };
  field.addEventListener('touchmove', leaveToForm, { passive: false });
}

/** The focus has left a field in which the browser is about to insert a text. The text follows it. */
function insertElsewhere(event: InputEvent, focused: NativeView | null): void {
  // The browser can't be kept from inserting the words of an input method. It inserts them where the focus is.
  if (!event.cancelable) return;
  event.preventDefault();
  if (!(focused instanceof PortableUiEditTextView)) return;
  focused.insert(event.data ?? '');
  showText(focused, document.activeElement as Field);
}

function showText(view: PortableUiEditTextView, field: Field): void {
  if (composing.has(field)) return;
  const { selection, text } = view;
  const isTextShown = field.value === text;
  if (isTextShown && agreed.get(field) === selection) return;
  if (!isTextShown) field.value = text;
  agreed.set(field, selection);
  if (field.selectionStart !== selection.start || field.selectionEnd !== selection.end) {
    field.setSelectionRange(selection.start, selection.end);
  }
}
