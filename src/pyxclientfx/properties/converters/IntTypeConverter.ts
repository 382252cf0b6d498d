import { isNothing, toText } from './comparison';
import { NumericTypeConverterBase } from './NumericTypeConverterBase';

const ZERO_FORMS = ['', '-', '-0'];

/** Whole numbers. A fraction is shown as it is, but parsing drops it. */
export class IntTypeConverter extends NumericTypeConverterBase {
  override ConvertToString(value: unknown): string {
    if (isNothing(value)) return '';
    const text = toText(value);
    return ZERO_FORMS.includes(text) ? '0' : text;
  }

  /** Reads the whole number at the start of a text, in hexadecimal digits after "0x". */
  override ConvertFromString(text: string): number {
    // biome-ignore lint/correctness/useParseIntRadix: only without a radix does it read both forms
    return Number.parseInt(text);
  }
}
