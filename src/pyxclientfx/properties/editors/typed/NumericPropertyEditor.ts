import { isUnfinishedNumber, withDecimalSign } from '../../../core/locale';
import { ColorScheme } from '../../../theming/ColorScheme';
import type { NumericInputView } from '../../inputs/NumericInputView';
import type { PropertyDescription } from '../../PropertyDescription';
import type { PropertyRecord } from '../../PropertyRecord';
import { PropertyUtilities } from '../../PropertyUtilities';
import { BasicPropertyEditor } from '../BasicPropertyEditor';
import { NumericInputGuard } from './NumericInputGuard';

/** A text editor that refuses changes which its numeric field finds invalid. It commits text, not a number. */
export abstract class NumericPropertyEditor<Input extends NumericInputView> extends BasicPropertyEditor<Input> {
  private readonly m_guard: NumericInputGuard;

  constructor(messageKey: string) {
    super();
    const borderColor = ColorScheme.Current.PropertyEditorBorderColor;
    this.m_guard = new NumericInputGuard(this.m_textbox, { messageKey, borderColor });
  }

  /** A display text that is not a clear number, such as "2.5 m" or "1,500", could not be edited; the value is shown. */
  protected override _ShowValue(description: PropertyDescription, record: PropertyRecord): void {
    const valueText = PropertyUtilities.GetDisplayValue(description, { Value: record.Value });
    const text = PropertyUtilities.GetDisplayValue(description, record);
    this.m_guard.SetText(text);
    // Values have a decimal point, which users of other languages could not type back.
    const isEditable = this.m_textbox.IsValid() && !isUnfinishedNumber(text);
    if (text === valueText || !isEditable) this.m_guard.SetText(withDecimalSign(valueText));
  }

  override CommitPendingText(): void {
    if (!this.m_textbox.__destroyed) this.m_textbox.Complete();
    super.CommitPendingText();
  }
}
