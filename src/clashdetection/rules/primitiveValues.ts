import type { PrimitiveValue } from './values';

/** An ISO date without a time, which is read as UTC, or a text that ends with its zone. */
const HAS_ZONE = /^\d{4}(-\d\d){0,2}$|(Z|UTC|GMT|:\d\d(\.\d+)?\s*(GMT)?[+-]\d\d:?\d\d)$/i;
const MILLISECONDS_PER_MINUTE = 60_000;

const isPointType = (typeName: string) => /^point[23]d$/i.test(typeName);

/**
 * Returns the value that a text denotes, or undefined. A text that is not a number gives NaN. A date is returned as
 * ISO 8601 text, so that it stays the same in stored JSON.
 */
export function stringToPrimitive(text: string, typeName: string | undefined = ''): PrimitiveValue | undefined {
  if (isPointType(typeName)) return parseJson(text);
  switch (typeName.toLowerCase()) {
    case 'boolean':
      return text === 'true';
    case 'datetime':
      return parseDate(text);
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

/** A time without a zone is taken as UTC, as the model's dates are, so that a rule means the same on every device. */
function parseDate(text: string): string | undefined {
  const date = new Date(text.trim());
  const offset = HAS_ZONE.test(text.trim()) ? 0 : date.getTimezoneOffset() * MILLISECONDS_PER_MINUTE;
  return new Date(date.getTime() - offset).toJSON() ?? undefined;
}

function parseJson(text: string): PrimitiveValue | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
