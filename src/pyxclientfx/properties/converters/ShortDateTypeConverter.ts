/*
 * Formats dates for display and adds filters in which equality means the same day, while the
 * inherited order still compares milliseconds.
 */
import { DateFormat, TimeFormat } from '../../core/enums';
import { shared } from '../../core/shared';
import { NumericTypeConverterBase } from './NumericTypeConverterBase';

/** Dates, shown in the device's short format. */
export class ShortDateTypeConverter extends NumericTypeConverterBase {
  override ConvertToString(value: unknown): string | undefined {
    if (!(value instanceof Date)) return super.ConvertToString(value);
    // Must come before the formatting, because `toISOString` throws for an invalid date.
    if (Number.isNaN(value.getTime())) return '';
    const text = shared.s_context?.FormatLocalizedDate(value.toISOString(), DateFormat.Short, TimeFormat.None);
    return text || value.toDateString();
  }

  override ConvertFromString(text: string): Date {
    return new Date(text);
  }

  /** Dates are equal when they show the same day. */
  override IsEqualTo(a: unknown, b: unknown): boolean {
    // Uses the local time zone, so 8:00 and midnight of one local day are equal.
    if (a instanceof Date && b instanceof Date) return a.toDateString() === b.toDateString();
    return super.IsEqualTo(a, b);
  }
}
