import { compare } from './comparison';
import { TypeConverterBase } from './TypeConverterBase';

/** Adds the filters for values that have an order. A cell's value comes first, the filter's second. */
export class NumericTypeConverterBase extends TypeConverterBase {
  IsLessThan(a: unknown, b: unknown): boolean {
    return compare(a, b) < 0;
  }

  IsLessThanOrEqualTo(a: unknown, b: unknown): boolean {
    return compare(a, b) <= 0;
  }

  IsGreaterThan(a: unknown, b: unknown): boolean {
    return compare(a, b) > 0;
  }

  IsGreaterThanOrEqualTo(a: unknown, b: unknown): boolean {
    return compare(a, b) >= 0;
  }

  override IsLessGreaterType(): boolean {
    return true;
  }
}
