import { toText } from './comparison';
import { TypeConverterBase } from './TypeConverterBase';

/** Numbers in hexadecimal digits, most of them colours. */
export class HexadecimalTypeConverter extends TypeConverterBase {
  /** Formats a number without leading zeros. A string is only converted to upper case. */
  override ConvertToString(value: unknown): string {
    return (typeof value === 'number' ? value.toString(16) : toText(value)).toUpperCase();
  }

  /** Reads the digits at the start of a text, after a prefix such as "0x" or "#x". */
  override ConvertFromString(text: string): number {
    return Number.parseInt(text?.[1] === 'x' ? text.slice(2) : text, 16);
  }
}
