/*
 * Joins a float input to a `NumberEditor`, which does the sending, undoing and error messages.
 * This class supplies how a decimal is read, shown and checked, and passes the host's values on.
 */
import { withDecimalSign } from '../../core/locale';
import { FloatInputView } from '../../properties/inputs/FloatInputView';
import { bindProperty, type PropertyControl } from '../propertyBinding';
import { NumberEditor } from './NumberEditor';

const MOST_DIGITS = 9;

/** Edits a decimal property. */
export class QxDoubleInputView extends FloatInputView implements PropertyControl {
  private readonly m_editor: NumberEditor;
  private m_numDigits = 4;

  constructor(instanceName: string, propertyName: string) {
    super();
    this.m_editor = new NumberEditor(this, bindProperty(this, instanceName, propertyName), {
      errorKey: 'MSG_OnlyFloatValues',
      Parse: (text) => Number.parseFloat(text),
      // Rounds the text, not the value: 0.00001 shows as "0.0000" with four digits. The count is
      // read at each call, so `SetNumDigits` also affects an editor already made.
      Format: (value) => withDecimalSign(value.toFixed(this.m_numDigits)),
      Accepts: (text) => this.isFloat(text),
    });
  }

  /** Sets the digits after the point with which the next value is shown. Ignores a count outside 0 to 9. */
  public SetNumDigits(count: number): void {
    if (count >= 0 && count <= MOST_DIGITS) this.m_numDigits = count;
  }

  SetInternalValue(value: unknown): boolean {
    return this.m_editor.SetValue(value);
  }

  SetEnableState(enabled: boolean): void {
    this.SetEnabled(enabled);
  }
}
