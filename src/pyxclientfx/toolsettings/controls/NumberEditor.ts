import type { PackedColor } from '../../core/colors';
import { StatusType } from '../../core/enums';
import { isUnfinishedNumber, withDecimalPoint } from '../../core/locale';
import { Utils } from '../../core/Utils';
import { explainAmbiguity } from '../../properties/inputs/explainAmbiguity';
import type { NumericInputView } from '../../properties/inputs/NumericInputView';
import { PlatformColors } from '../../theming/PlatformColors';
import { type PropertyBinding, sendValueChange } from '../propertyBinding';

/** Or the end of a text without one. */
const DECIMAL_SIGN = /[.,]|$/;

/** What tells a decimal input from an integer input. */
interface NumberFormat {
  /** The key of the message about a rejected text. */
  errorKey: string;
  /** Reads a text with a decimal point. Returns NaN for one without a number. */
  Parse(text: string): number;
  Format(value: number): string;
  /** Whether the input accepts the text as a complete number. */
  Accepts(text: string): boolean;
}

/** Binds a number input to a property: it reports each accepted change, and undoes each rejected one. */
export class NumberEditor {
  /** The value last sent or set; null while the text holds no number. */
  private m_value: number | null = 0;
  /** The value before the user began to type. */
  private m_settledValue: number | null = 0;
  /** The text that this editor wrote for `m_value`, which may be rounded; null once the user has changed it. */
  private m_writtenText: string | null = null;
  /** Set from a rejected change until the change that undoes it is reported. */
  private m_wasPreviousError = false;
  private readonly m_defaultBorderColor: PackedColor;

  constructor(
    private readonly m_input: NumericInputView,
    private readonly m_binding: PropertyBinding,
    private readonly m_format: NumberFormat,
  ) {
    this.m_defaultBorderColor = m_input.GetBorderColor();
    m_input.OnValidChange = () => this._OnValidChange();
    m_input.OnInvalidChange = () => this._OnInvalidChange();
    m_input.OnEntryEnd = (isClear) => this._OnEntryEnd(isClear);
    m_input.OnBlur = () => {
      m_input.SetBorderColor(this.m_defaultBorderColor);
      return false;
    };
  }

  /** Shows a value of the host. Returns false for anything that the input would reject. */
  SetValue(value: unknown): boolean {
    if (typeof value !== 'number' || !this.m_format.Accepts(this.m_format.Format(value))) return false;
    // A host may return what was sent for the latest key.
    if (value !== this.m_value) this.m_settledValue = value;
    this.m_value = value;
    this.m_wasPreviousError = false;
    this._WriteValue();
    return true;
  }

  private _OnValidChange(): boolean {
    const isUndo = this.m_wasPreviousError && this._ShowsWrittenText();
    this.m_wasPreviousError = false;
    if (isUndo) return false;
    this.m_input.SetBorderColor(this.m_defaultBorderColor);
    // Showing a value with fewer digits must not round the tool's own value.
    if (this.m_value === null || !this._ShowsWrittenText()) {
      // Until a number is clear, the tool has its former value.
      const isUnfinished = isUnfinishedNumber(this.m_input.GetText());
      const value = isUnfinished ? this.m_settledValue : this.m_format.Parse(this.m_input.GetNumberText());
      this.m_value = Number.isFinite(value) ? value : null;
      this.m_writtenText = null;
    }
    sendValueChange(this.m_binding, this.m_value);
    return true;
  }

  private _OnInvalidChange(): boolean {
    // The input's bounds may have changed, so that it rejects the former value too.
    if (this.m_input.GetText() !== this.m_writtenText) this._Refuse();
    return false;
  }

  /** The tool has received a value for each key. An entry that is not to be taken brings back the one before them. */
  private _OnEntryEnd(isClear: boolean): void {
    if (!isClear) {
      this.m_value = this.m_settledValue;
      this._Refuse();
      sendValueChange(this.m_binding, this.m_value);
    }
    this.m_settledValue = this.m_value;
  }

  private _Refuse(): void {
    const explanation = explainAmbiguity(this.m_input.GetText());
    this.m_wasPreviousError = true;
    this.m_input.SetBorderColor(PlatformColors.Alert.Base);
    const distance = this._MeasureCaret();
    this._WriteValue();
    // The next key comes where the refused one was: a 5 after "12.." makes 12.5 of "12.0000".
    const caret = Math.max(0, this.m_input.GetText().search(DECIMAL_SIGN) + distance);
    this.m_input.SetTextSelectionIndices(caret, caret);
    const { errorKey } = this.m_format;
    Utils.QueryString('pyxClientControls_msg', errorKey).Then((rule) =>
      Utils.OutputMessage(`${this.m_binding.propertyName} : ${explanation ?? rule ?? errorKey}`, StatusType.Error),
    );
  }

  /** Returns how far behind the decimal sign the last key was typed: the text before it can have separators and zeros. */
  private _MeasureCaret(): number {
    const text = this.m_input.GetText();
    const caret = this.m_input.GetTextSelectionEnd();
    const typed = withDecimalPoint(text.slice(0, Math.max(0, caret - 1)));
    const sign = typed.indexOf('.');
    return sign < 0 ? -text.slice(caret).search(/\D|$/) : typed.length - sign;
  }

  private _WriteValue(): void {
    this.m_writtenText = this.m_value === null ? '' : this.m_format.Format(this.m_value);
    this.m_input.SetText(this.m_writtenText);
  }

  /** The input completes its text when it loses the focus, which is no edit by the user. */
  private _ShowsWrittenText(): boolean {
    const written = this.m_writtenText;
    return (
      written !== null && [written, written && this.m_input._CompleteText(written)].includes(this.m_input.GetText())
    );
  }
}
