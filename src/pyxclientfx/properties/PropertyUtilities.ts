import { toText } from './converters/comparison';
import { TypeConverterManager } from './converters/TypeConverterManager';
import type { PropertyDescription } from './PropertyDescription';
import type { PropertyRecord } from './PropertyRecord';

export class PropertyUtilities {
  /** Returns the record's own text, or else the converter's text for its value. */
  static GetDisplayValue(description: PropertyDescription | null | undefined, record: PropertyRecord): string {
    if (record.DisplayValue !== undefined) return toText(record.DisplayValue);
    const converter = TypeConverterManager.GetConverter(description?.Typename);
    return toText(converter.ConvertPropertyToString(description, record.Value));
  }
}
