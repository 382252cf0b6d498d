import type { TextInputView } from '../../text/TextInputView';

/** Puts back the text that a field had before a refused edit, with the caret where the edit was made. */
export function undoEdit(field: TextInputView, previousText: string): void {
  const distanceFromEnd = field.GetText().length - field.GetTextSelectionEnd();
  field.SetText(previousText);
  const caret = Math.max(0, previousText.length - distanceFromEnd);
  field.SetTextSelectionIndices(caret, caret);
}
