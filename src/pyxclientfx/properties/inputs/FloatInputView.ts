import { isUnfinishedNumber, withDecimalPoint, withDecimalSign } from '../../core/locale';
import { TypeConverterManager } from '../converters/TypeConverterManager';
import { NumericInputView } from './NumericInputView';

/** A field for decimal numbers. */
export class FloatInputView extends NumericInputView {
  /** Whether the entire text is one number in the user's language; white space counts as 0. */
  isFloat(value: string): boolean {
    return !/^\s*0[bo]/i.test(value) && !Number.isNaN(Number(withDecimalPoint(value)));
  }

  /** Does nothing: the field accepts numbers of any length. */
  public SetMaxIntegerPlaces(_places: number): void {}
  /** Does nothing: the field accepts numbers of any length. */
  public SetMaxFractionalPlaces(_places: number): void {}

  override IsValid(): boolean {
    const text = this.GetText();
    return this.isFloat(text) || text === '-' || isUnfinishedNumber(text);
  }

  override _CompleteText(text: string): string {
    const number = withDecimalPoint(text);
    const completed = TypeConverterManager.GetConverter('float').ConvertToString(number);
    return completed === number ? text.trim() : withDecimalSign(completed);
  }
}
