import { TypeConverterManager } from '../converters/TypeConverterManager';
import { NumericInputView } from './NumericInputView';

/** A field for decimal numbers. */
export class FloatInputView extends NumericInputView {
  /** Whether the entire text parses as one number; white space counts as 0. */
  isFloat(value: string): boolean {
    return !/^\s*0[bo]/i.test(value) && !Number.isNaN(Number(value));
  }

  // These do nothing: the field accepts numbers of any length.
  public SetMaxIntegerPlaces(_places: number): void {}
  public SetMaxFractionalPlaces(_places: number): void {}

  override IsValid(): boolean {
    const text = this.GetText();
    return this.isFloat(text) || text === '-';
  }

  override _CompleteText(text: string): string {
    return TypeConverterManager.GetConverter('float').ConvertToString(text.trim());
  }
}
