import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { TextInputViewMethods } from '../../../src/pyxclientfx/text/TextInputView';
import type { Size } from '../Face';
import { PortableUiTextView } from './PortableUiTextView';

/**
 * A text that the user edits. It reports every change of its text, typed or set by a script, inside the call that
 * makes it, with the caret already in its new place.
 */
export class PortableUiEditTextView extends PortableUiTextView implements NativeViewOf<TextInputViewMethods> {
  override isFocusable = true;
  /** The default padding keeps the text clear of the border. */
  override padding = { left: 8, top: 0, right: 8, bottom: 0 };
  hint = '';
  isEditable = true;
  /** Shown as dots; the text itself stays what was typed. */
  isSecure = false;
  isCorrected = true;
  selection = { start: 0, end: 0 };
  /** Whether the text is too long for the field, so that a finger scrolls it. Set by the page. */
  hasHiddenLines = false;
  /** The maximum length of the text that the user can enter. */
  limit = Number.POSITIVE_INFINITY;
  /** 0 text, 1 numbers, 2 e-mail, 3 address, 4 decimal, 5 phone. */
  keyboardType = 0;
  /** 0 default, 1 go, 2 search, 3 send, 4 next, 5 done. */
  returnKeyType = 0;

  override measureContent(maxWidth: number): Size {
    const content = super.measureContent(maxWidth);
    if (this.text) return content;
    const { width } = this.host.face.measureText(this.hint, this.style);
    return { ...content, width: Math.ceil(width) + this.padding.left + this.padding.right };
  }

  override get takesPointers(): boolean {
    return this.takesTouches;
  }

  override get takesFocusByPointer(): boolean {
    return true;
  }

  override ownsDrag(): boolean {
    return this.hasHiddenLines;
  }

  override focusChanged(isFocused: boolean): void {
    this.looksChanged();
    this.call(isFocused ? '_OnFocus' : '_OnBlur', 'Boolean');
  }

  /** Handles a key that the scripts did not handle. */
  override keyPressed(key: string): boolean {
    const { start, end } = this.selection;
    const hasSelection = start !== end;
    switch (key) {
      case 'Enter':
      case 'Return':
        return !this.isSingleLine && this.insert('\n');
      case 'Space':
        return this.insert(' ');
      case 'Backspace':
        return this.#delete(hasSelection ? start : start - 1, end);
      case 'Delete':
        return this.#delete(start, hasSelection ? end : end + 1);
      case 'Left':
        return this.#moveCaret(hasSelection ? start : start - 1);
      case 'Right':
        return this.#moveCaret(hasSelection ? end : end + 1);
      case 'Home':
        return this.#moveCaret(0);
      case 'End':
        return this.#moveCaret(this.text.length);
      default:
        return key.length === 1 && this.insert(key.toLowerCase());
    }
  }

  /** The user types a text, each letter by its key; a line feed is the return key. */
  type(text: string): void {
    this.host.keyboard.moveFocus(this);
    this.host.clock.run();
    for (const letter of text) {
      if (letter === '\n') this.host.keyboard.press('Enter');
      else if (!this.host.keyboard.press(letter.toUpperCase(), { isTypedByPage: true })) this.insert(letter);
    }
  }

  /** Replaces the selection with typed or pasted text, as far as the length limit allows. */
  insert(text: string): boolean {
    const { start, end } = this.selection;
    const room = Math.max(0, this.limit - (this.text.length - (end - start)));
    return this.edit(
      this.text.slice(0, start) + text.slice(0, room) + this.text.slice(end),
      start + Math.min(text.length, room),
    );
  }

  /** Applies a text that the user has edited. */
  edit(text: string, caret: number): boolean {
    if (!this.isEditable) return false;
    this.#change(text, caret, caret);
    return true;
  }

  /** The user has moved the caret, or selected something. */
  select(start: number, end: number): void {
    const length = this.text.length;
    this.selection = { start: clamp(start, length), end: clamp(end, length) };
  }

  override View_SetText(text: string): void {
    this.#change(text, this.selection.start, this.selection.end);
  }

  View_RequestKeyboardOpen(): void {
    this.later(() => this.host.keyboard.request(this));
  }

  View_RequestKeyboardClose(): void {
    this.later(() => {
      if (this.host.keyboard.focused === this) this.host.keyboard.moveFocus(null);
    });
  }

  View_SetTextSelectionIndices(start: number, end: number): void {
    this.select(start, end);
    this.looksChanged();
  }

  View_SetUserInputCharacterLimit(limit: number): void {
    this.limit = limit;
  }

  View_SetEditable(isEditable: boolean): void {
    this.isEditable = isEditable;
    this.looksChanged();
  }

  View_TextInputViewDisableAutoCorrection(): void {
    this.isCorrected = false;
    this.looksChanged();
  }

  View_TextInputViewSetSecureTextEntry(isSecure: boolean): void {
    this.isSecure = isSecure;
    this.looksChanged();
  }

  View_TextInputViewSetKeyboardType(type: number): void {
    this.keyboardType = type;
    this.looksChanged();
  }

  View_TextInputViewSetReturnKeyType(type: number): void {
    this.returnKeyType = type;
    this.looksChanged();
  }

  setHint(hint: string | null): void {
    this.hint = hint ?? '';
    this.contentChanged();
  }

  getSelectionStart(): number {
    return this.selection.start;
  }

  getSelectionEnd(): number {
    return this.selection.end;
  }

  #delete(start: number, end: number): boolean {
    if (start < 0 || end > this.text.length) return false;
    return this.edit(this.text.slice(0, start) + this.text.slice(end), start);
  }

  #moveCaret(caret: number): boolean {
    this.select(caret, caret);
    this.looksChanged();
    return true;
  }

  #change(text: string, start: number, end: number): void {
    const isNew = text !== this.text;
    this.text = text;
    this.select(start, end);
    this.contentChanged();
    if (isNew) this.call('_OnChange', 'Boolean');
  }
}

function clamp(index: number, length: number): number {
  return Math.min(Math.max(index, 0), length);
}
