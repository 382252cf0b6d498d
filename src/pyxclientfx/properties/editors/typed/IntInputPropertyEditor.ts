/*
 * Differs from the decimal editor just in its whole-number field and the message key for refused
 * changes.
 */
import { IntInputView } from '../../inputs/IntInputView';
import { NumericPropertyEditor } from './NumericPropertyEditor';

/** Edits whole numbers. */
export class IntInputPropertyEditor extends NumericPropertyEditor<IntInputView> {
  constructor() {
    super('MSG_OnlyIntegerValues');
  }

  override CreateInputView(): IntInputView {
    return new IntInputView();
  }
}
