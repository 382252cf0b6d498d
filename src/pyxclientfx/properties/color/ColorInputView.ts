import { undoEdit } from '../inputs/undoEdit';
import { ValidatingInputView } from '../inputs/ValidatingInputView';

const RGB_DIGITS = 6;
const OPAQUE = 'FF';

/** A field for a colour of up to eight hexadecimal digits, with an optional "#". It undoes invalid changes. */
export class ColorInputView extends ValidatingInputView {
  private m_lastValidInput = '';
  /** The text at the last check, without "#" and completed to RRGGBBAA. Seven digits are left as they are. */
  private m_internalValue: string | undefined;

  constructor() {
    super();
    this.OnChange = () => (this.IsValid() ? this._OnValidChange() : this._OnInvalidChange());
  }

  /** Checks the field's text, and updates the internal value. */
  override IsValid(): boolean {
    const digits = this.GetText().replace(/^#/, '');
    const isValid = /^[\da-f]{0,8}$/i.test(digits);
    this.m_internalValue = isValid && digits.length <= RGB_DIGITS ? this.MakeValid(digits) : digits;
    if (isValid) this.m_lastValidInput = this.m_internalValue;
    return isValid;
  }

  /** Completes up to six digits to an opaque colour. */
  private MakeValid(input: string): string {
    return input.padStart(RGB_DIGITS, '0') + OPAQUE;
  }

  GetInternalValue(): string | undefined {
    return this.m_internalValue;
  }

  /** Puts the last valid text back before it calls the hook. */
  override _OnInvalidChange(): boolean {
    this.m_internalValue = this.m_lastValidInput;
    undoEdit(this, this.m_lastValidInput);
    return this.OnInvalidChange();
  }
}
