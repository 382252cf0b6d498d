import type { PropertyDescription } from '../PropertyDescription';
import { areEqual, toNumber, toText } from './comparison';

/** Knows one kind of property value: its text, its order, and which filters make sense for it. */
export class TypeConverterBase {
  /** The text to show; nothing when it is not known yet. */
  ConvertToString(value: unknown): string | undefined {
    return toText(value);
  }

  /** The text to show for a value of a property whose description is at hand. */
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
