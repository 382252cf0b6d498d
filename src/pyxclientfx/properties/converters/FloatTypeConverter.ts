import { isNothing, toText } from './comparison';
import { NumericTypeConverterBase } from './NumericTypeConverterBase';

const ZERO_FORMS = ['', '-', '-0', '-0.0'];

/** Decimal numbers; whole ones are shown with a point too. What a user typed keeps its digits. */
export class FloatTypeConverter extends NumericTypeConverterBase {
  override ConvertToString(value: unknown): string {
    if (isNothing(value)) return '';
    const text = toText(value);
    if (ZERO_FORMS.includes(text)) return '0.0';
    return /^[+-]?\d+$/.test(text) ? `${text}.0` : text;
  }

  /** Reads the number at the start of a text. */
  override ConvertFromString(text: string): number {
    return Number.parseFloat(text);
  }
}
