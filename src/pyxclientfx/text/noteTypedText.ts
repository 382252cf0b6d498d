import { noteUnsavedInput } from '../views/helpers/unsavedInput';
import type { TextInputView } from './TextInputView';

/** For a field whose text counts only once the user presses a button: until then, a typed text is unsaved input. */
export function noteTypedText(field: TextInputView): void {
  noteUnsavedInput(field, () => field.IsEdited());
}
