import type { PropertyDescription } from '../PropertyDescription';
import { areEqual, toNumber, toText } from './comparison';

/** Handles one type of property value: its text, its sort order, and the filters that apply to it. */
export class TypeConverterBase {
  /** Returns the text to show, or undefined when it is not known yet. */
  ConvertToString(value: unknown): string | undefined {
    return toText(value);
  }

  /** Returns the text to show for a value, using the description of its property. */
  ConvertPropertyToString(_description: PropertyDescription | null | undefined, value: unknown): string | undefined {
    return this.ConvertToString(value);
  }

  ConvertFromString(_text: string): unknown {
    return undefined;
  }

  /** Orders by number, for use with `sort`; missing and unreadable values come first. */
  SortCompare(a: unknown, b: unknown, _ignoreCase?: boolean): number {
    const [numberA, numberB] = [toNumber(a), toNumber(b)];
    const difference = numberA - numberB;
    return Number.isNaN(difference) ? Number(Number.isNaN(numberB)) - Number(Number.isNaN(numberA)) : difference;
  }

  IsEqualTo(a: unknown, b: unknown): boolean {
    return areEqual(a, b);
  }

  IsNotEqualTo(a: unknown, b: unknown): boolean {
    return !this.IsEqualTo(a, b);
  }

  /** Whether this is a `StringTypeConverter`, with its filters for texts. */
  IsStringType(): boolean {
    return false;
  }

  /** Whether this is a `NumericTypeConverterBase`, with its filters for ordered values. */
  IsLessGreaterType(): boolean {
    return false;
  }

  IsNullableType(): boolean {
    return false;
  }

  IsBooleanType(): boolean {
    return false;
  }
}
