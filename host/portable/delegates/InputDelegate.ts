/*
 * Connects the scripts to a native edit field. It holds no text or selection itself: both are read
 * from the field on request, so they include what the user has typed since. Settings and keyboard
 * requests go straight to the field.
 */
import type { PortableUiEditTextView } from '../../views/text/PortableUiEditTextView';
import { TextDelegate } from './TextDelegate';

/** The delegate of a text that the user edits. */
export class InputDelegate extends TextDelegate<PortableUiEditTextView> {
  GetText(): string {
    return this.native.text;
  }

  SetPlaceholderText(text: string | null): void {
    this.native.setHint(text);
  }

  /**
   * Focusing an edit field means asking for the keyboard. The result is true in any case, because
   * the request reports no outcome here.
   */
  override SetFocus(): boolean {
    this.RequestKeyboardOpen();
    return true;
  }

  // Additions of this host

  RequestKeyboardOpen(): void {
    this.native.View_RequestKeyboardOpen();
  }

  RequestKeyboardClose(): void {
    this.native.View_RequestKeyboardClose();
  }

  SetEditable(isEditable: boolean): void {
    this.native.View_SetEditable(isEditable);
  }

  SetUserInputCharacterLimit(limit: number): void {
    this.native.View_SetUserInputCharacterLimit(limit);
  }

  DisableSystemViewAutoCorrection(): void {
    this.native.View_TextInputViewDisableAutoCorrection();
  }

  SetKeyboardType(type: number): void {
    this.native.View_TextInputViewSetKeyboardType(type);
  }

  SetReturnKeyType(type: number): void {
    this.native.View_TextInputViewSetReturnKeyType(type);
  }

  /**
   * The start and the end are two separate reads, so a change between them can mix two selections.
   */
  GetTextSelectionStart(): number {
    return this.native.selection.start;
  }

  GetTextSelectionEnd(): number {
    return this.native.selection.end;
  }

  SetTextSelectionIndices(start: number, end: number): void {
    this.native.View_SetTextSelectionIndices(start, end);
  }
}
