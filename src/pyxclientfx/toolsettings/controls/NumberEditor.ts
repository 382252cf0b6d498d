import type { PackedColor } from '../../core/colors';
import { StatusType } from '../../core/enums';
import { Utils } from '../../core/Utils';
import type { NumericInputView } from '../../properties/inputs/NumericInputView';
import { PlatformColors } from '../../theming/PlatformColors';
import { type PropertyBinding, sendValueChange } from '../propertyBinding';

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
    m_input.OnBlur = () => {
      m_input.SetBorderColor(this.m_defaultBorderColor);
      return false;
    };
  }

  /** Shows a value of the host. Returns false for anything that the input would reject. */
  SetValue(value: unknown): boolean {
    if (typeof value !== 'number' || !this.m_format.Accepts(this.m_format.Format(value))) return false;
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
      const value = this.m_format.Parse(this.m_input.GetNumberText());
      this.m_value = Number.isFinite(value) ? value : null;
      this.m_writtenText = null;
    }
    sendValueChange(this.m_binding, this.m_value);
    return true;
  }

  private _OnInvalidChange(): boolean {
    // The input's bounds may have changed, so that it rejects the former value too.
    if (this.m_input.GetText() === this.m_writtenText) return false;
    this.m_wasPreviousError = true;
    this.m_input.SetBorderColor(PlatformColors.Alert.Base);
    this._WriteValue();
    Utils.QueryString('pyxClientControls_msg', this.m_format.errorKey).Then((text) =>
      Utils.OutputMessage(`${this.m_binding.propertyName} : ${text ?? this.m_format.errorKey}`, StatusType.Error),
    );
    return false;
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
