import { readTypedDate } from '../../pyxclientfx/core/typed/readTypedDate';
import { readTypedNumber } from '../../pyxclientfx/core/typed/readTypedNumber';
import type { PrimitiveValue } from './values';

const isPointType = (typeName: string) => /^point[23]d$/i.test(typeName);

/**
 * Returns the value that a user typed, or undefined. A text that is not a number gives NaN. A date is returned as
 * ISO 8601 text, so that it stays the same in stored JSON.
 */
export function stringToPrimitive(text: string, typeName: string | undefined = ''): PrimitiveValue | undefined {
  if (isPointType(typeName)) return parseJson(text);
  switch (typeName.toLowerCase()) {
    case 'boolean':
      return text === 'true';
    case 'datetime':
      return readTypedDate(text)?.toJSON();
    case 'double':
    case 'int':
      return text.trim() === '' ? 0 : readTypedNumber(text);
    case 'string':
    case 'long':
      return text;
    default:
      return undefined;
  }
}

export function primitiveToString(value: PrimitiveValue, typeName: string | undefined = ''): string {
  return isPointType(typeName) ? JSON.stringify(value) : String(value);
}

function parseJson(text: string): PrimitiveValue | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
