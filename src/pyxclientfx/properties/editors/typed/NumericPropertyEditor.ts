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

  /** A display text that is not a plain number, such as "2.5 m", could not be edited; the value is shown instead. */
  protected override _ShowValue(description: PropertyDescription, record: PropertyRecord): void {
    this.m_guard.SetText(PropertyUtilities.GetDisplayValue(description, record));
    if (this.m_textbox.IsValid()) return;
    this.m_guard.SetText(PropertyUtilities.GetDisplayValue(description, { Value: record.Value }));
  }

  override CommitPendingText(): void {
    const input = this.m_textbox;
    if (!input.__destroyed) this.m_guard.SetText(input._CompleteText(input.GetText()));
    super.CommitPendingText();
  }
}
