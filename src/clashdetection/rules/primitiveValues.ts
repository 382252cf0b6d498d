import type { PrimitiveValue } from './values';

const isPointType = (typeName: string) => /^point[23]d$/i.test(typeName);

/**
 * Returns the value that a text denotes, or undefined. A text that is no number gives NaN. A date is returned as
 * ISO 8601 text, so that it stays the same in stored JSON.
 */
export function stringToPrimitive(text: string, typeName: string | undefined = ''): PrimitiveValue | undefined {
  if (isPointType(typeName)) return parseJson(text);
  switch (typeName.toLowerCase()) {
    case 'boolean':
      return text === 'true';
    case 'datetime':
      return new Date(text).toJSON() ?? undefined;
    case 'double':
    case 'int':
      return Number(text);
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
