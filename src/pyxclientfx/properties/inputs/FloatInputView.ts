import { TypeConverterManager } from '../converters/TypeConverterManager';
import { NumericInputView } from './NumericInputView';

/** A field for decimal numbers. */
export class FloatInputView extends NumericInputView {
  private m_maxIntegerPlaces?: number;
  private m_maxFractionalPlaces?: number;

  /** Whether the entire text parses as one number; white space counts as 0. */
  isFloat(value: string): boolean {
    return !/^\s*0[bo]/i.test(value) && !Number.isNaN(Number(value));
  }

  /** Only recorded: the field accepts numbers of any length. */
  public SetMaxIntegerPlaces(places: number): void {
    this.m_maxIntegerPlaces = places;
  }

  public SetMaxFractionalPlaces(places: number): void {
    this.m_maxFractionalPlaces = places;
  }

  override IsValid(): boolean {
    const text = this.GetText();
    return this.isFloat(text) || text === '-';
  }

  override _CompleteText(text: string): string {
    return TypeConverterManager.GetConverter('float').ConvertToString(text.trim());
  }
}
