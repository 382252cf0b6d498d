import type { PropertyDescription } from '../PropertyDescription';
import { toText } from './comparison';
import { TypeConverterBase } from './TypeConverterBase';

/** Positions in a property's list of choices. */
export class EnumTypeConverter extends TypeConverterBase {
  /** Returns the label of the choice at that index, or the value itself if there is no such choice. */
  override ConvertPropertyToString(
    description: PropertyDescription | null | undefined,
    value: unknown,
  ): string | undefined {
    const text = toText(value);
    const choice = /^(0|[1-9]\d*)$/.test(text) ? description?.Choices?.[Number(text)] : undefined;
    return choice ? choice.Label : text;
  }
}
