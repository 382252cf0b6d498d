/*
 * Supplies the decimal field and the key of its refusal message; guarding, display and commit are
 * inherited.
 */
import { FloatInputView } from '../../inputs/FloatInputView';
import { NumericPropertyEditor } from './NumericPropertyEditor';

/** Edits decimal numbers. */
export class FloatInputPropertyEditor extends NumericPropertyEditor<FloatInputView> {
  constructor() {
    super('MSG_OnlyFloatValues');
  }

  override CreateInputView(): FloatInputView {
    return new FloatInputView();
  }
}
