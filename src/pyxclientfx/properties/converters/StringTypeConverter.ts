import { localeTag } from '../../core/locale';
import { toText } from './comparison';
import { TypeConverterBase } from './TypeConverterBase';

/**
 * Texts, and whatever no other converter is registered for. In its filters a cell's value comes first, the filter's
 * second.
 */
export class StringTypeConverter extends TypeConverterBase {
  /** Returns the value unchanged. */
  override ConvertToString(value: unknown): string | undefined {
    return value as string | undefined;
  }

  override ConvertFromString(text: string): unknown {
    return text;
  }

  /** Orders texts as the device's language does, and two numbers by value. */
  override SortCompare(a: unknown, b: unknown, ignoreCase = false): number {
    if (typeof a === 'number' && typeof b === 'number') return super.SortCompare(a, b);
    const [textA, textB] = [toText(a), toText(b)];
    if (!ignoreCase) return textA.localeCompare(textB, localeTag());
    return textA.toLocaleLowerCase().localeCompare(textB.toLocaleLowerCase(), localeTag());
  }

  StartsWith(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    return matches(a, b, caseSensitive, (text, part, length) => text.slice(0, length) === part);
  }

  EndsWith(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    const position = toText(a).length - toText(b).length;
    return position >= 0 && matches(a, b, caseSensitive, (text, part) => text.indexOf(part, position) === position);
  }

  Contains(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    return toText(a).length >= toText(b).length && matches(a, b, caseSensitive, (text, part) => text.includes(part));
  }

  DoesNotContain(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    return !this.Contains(a, b, caseSensitive);
  }

  IsContainedIn(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    return this.Contains(b, a, caseSensitive);
  }

  IsNotContainedIn(a: unknown, b: unknown, caseSensitive?: boolean): boolean {
    return this.DoesNotContain(b, a, caseSensitive);
  }

  IsEmpty(a: unknown): boolean {
    return toText(a) === '';
  }

  IsNotEmpty(a: unknown): boolean {
    return !this.IsEmpty(a);
  }

  override IsStringType(): boolean {
    return true;
  }
}

/** Applies a test to two strings, upper-cased if case is ignored. An empty string never matches. */
function matches(
  a: unknown,
  b: unknown,
  caseSensitive: boolean | undefined,
  test: (text: string, part: string, partLength: number) => boolean,
): boolean {
  const [text, part] = [toText(a), toText(b)];
  if (!text || !part) return false;
  if (caseSensitive) return test(text, part, part.length);
  return test(text.toLocaleUpperCase(), part.toLocaleUpperCase(), part.length);
}
