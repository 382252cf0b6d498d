/*
 * Joins an integer input to a `NumberEditor`, which sends accepted values and undoes rejected
 * texts. Checking and parsing must agree on fractions: both drop them.
 */
import { withDecimalPoint } from '../../core/locale';
import { IntInputView } from '../../properties/inputs/IntInputView';
import { bindProperty, type PropertyControl } from '../propertyBinding';
import { NumberEditor } from './NumberEditor';

/** Edits an integer property. */
export class QxIntInputView extends IntInputView implements PropertyControl {
  private readonly m_editor: NumberEditor;

  constructor(instanceName: string, propertyName: string) {
    super();
    this.m_editor = new NumberEditor(this, bindProperty(this, instanceName, propertyName), {
      errorKey: 'MSG_OnlyIntegerValues',
      // Stops at the point, so "7.9" gives 7 and is not rounded up.
      Parse: (text) => Number.parseInt(text, 10),
      Format: String,
      Accepts: (text) => this.isInt(text),
    });
  }

  /** Digits after a decimal point are accepted, and left out of the value. */
  override isInt(text: string): boolean {
    // Cuts the fraction off before the base class checks the rest: "7.9" is checked as "7".
    return super.isInt(withDecimalPoint(text).replace(/\.\d*$/, ''));
  }

  SetInternalValue(value: unknown): boolean {
    return this.m_editor.SetValue(value);
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }
}
