import { isNothing, toText } from './converters/comparison';
import { TypeConverterManager } from './converters/TypeConverterManager';
import type { PropertyDescription } from './PropertyDescription';
import type { PropertyRecord } from './PropertyRecord';

/** Text editors commit text. This converts it for a numeric property, whose values would otherwise sort as text. */
export function parseCommittedValue(description: PropertyDescription | null | undefined, value: unknown): unknown {
  const typename = description?.Typename;
  if (typeof value !== 'string' || (typename !== 'int' && typename !== 'float')) return value;
  const number = TypeConverterManager.GetConverter(typename).ConvertFromString(value);
  return Number.isNaN(number) ? value : number;
}

/** Stores a value that an editor committed in its record, together with the text to show for it. */
export function storeCommittedValue(
  record: PropertyRecord,
  description: PropertyDescription | null | undefined,
  value: unknown,
): void {
  record.Value = parseCommittedValue(description, value);
  const converter = TypeConverterManager.GetConverter(description?.Typename);
  const text = converter.ConvertPropertyToString(description, record.Value);
  // Without a text of its own the record is formatted each time, so it shows the converter's words once they arrive.
  if (isNothing(text)) delete record.DisplayValue;
  else record.DisplayValue = toText(text);
}
