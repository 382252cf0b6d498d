import { withDecimalPoint } from '../../core/locale';
import { TypeConverterManager } from '../converters/TypeConverterManager';
import { NumericInputView } from './NumericInputView';

const LARGEST = 2 ** 31 - 1;
const SMALLEST = -(2 ** 31);

/** A field for whole numbers of 32 bits, within bounds. */
export class IntInputView extends NumericInputView {
  private m_maxValue: number;
  private m_minValue: number;
  private m_lastValidInput?: string;

  override _InitFields(): void {
    super._InitFields();
    this.m_maxValue = Number.POSITIVE_INFINITY;
    this.m_minValue = Number.NEGATIVE_INFINITY;
  }

  /** Whether a text is nothing but a whole number of 32 bits. */
  isInt(value: string): boolean {
    const number = withDecimalPoint(value);
    return /^[+-]?\d+$/.test(number) && Number(number) >= SMALLEST && Number(number) <= LARGEST;
  }

  override IsValid(): boolean {
    const text = this.GetText();
    const value = this.GetInt();
    if (value > this.m_maxValue || value < this.m_minValue) return false;
    if (!this.isInt(text) && text !== '' && text !== '-') return false;
    this.m_lastValidInput = text;
    return true;
  }

  /** Sets the largest valid value, which applies from the next change on. */
  SetMaxValue(max: number): void {
    this.m_maxValue = max;
  }

  SetMinValue(min: number): void {
    this.m_minValue = min;
  }

  /** The whole number with which the text begins; NaN when it begins with none. */
  GetInt(): number {
    return Number(TypeConverterManager.GetConverter('int').ConvertFromString(this.GetNumberText()));
  }

  GetLastValidInput(): string | undefined {
    return this.m_lastValidInput;
  }

  override _CompleteText(text: string): string {
    return TypeConverterManager.GetConverter('int').ConvertToString(text) ?? text;
  }
}
