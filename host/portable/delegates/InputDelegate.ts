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

  // Additions of this host

  GetTextSelectionStart(): number {
    return this.native.selection.start;
  }

  GetTextSelectionEnd(): number {
    return this.native.selection.end;
  }

  SetTextSelectionIndices(start: number, end: number): void {
    this.native.View_SetTextSelectionIndices(start, end);
  }

  // For password fields only

  SetSecureTextEntry(isSecure: boolean): void {
    this.native.View_TextInputViewSetSecureTextEntry(isSecure);
  }

  IsSecureTextEntrySet(): boolean {
    return this.native.isSecure;
  }

  SetTextSize(size: number): void {
    this.native.View_SetTextSize(size);
  }

  SetUserInputCharacterLimit(limit: number): void {
    this.native.View_SetUserInputCharacterLimit(limit);
  }
}
