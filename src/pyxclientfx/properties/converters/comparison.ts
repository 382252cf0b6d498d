/**
 * How values of different kinds compare: two texts as texts, everything else as numbers, where a date counts as its
 * milliseconds and a boolean as 0 or 1. A missing or unreadable value is NaN, so every comparison with it is false.
 */

export function isNothing(value: unknown): value is null | undefined {
  return value === null || value === undefined;
}

/** The plain text of a value; a missing one has none. */
export function toText(value: unknown): string {
  return isNothing(value) ? '' : String(value);
}

export function toNumber(value: unknown): number {
  if (isNothing(value)) return Number.NaN;
  const isForeignNotation = typeof value === 'string' && /^\s*0[bo]/i.test(value);
  return isForeignNotation ? Number.NaN : Number(value);
}

/** Whether two values are equal; a number equals its string form. Objects are compared by identity. */
export function areEqual(a: unknown, b: unknown): boolean {
  if (isNothing(a) || isNothing(b)) return isNothing(a) && isNothing(b);
  if (typeof a === typeof b || typeof a === 'object' || typeof b === 'object') return a === b;
  return toNumber(a) === toNumber(b);
}

/** Returns a negative number, zero or a positive number as A sorts before, with or after B; NaN if not comparable. */
export function compare(a: unknown, b: unknown): number {
  return typeof a === 'string' && typeof b === 'string' ? order(a, b) : order(toNumber(a), toNumber(b));
}

function order<T extends string | number>(a: T, b: T): number {
  if (a < b) return -1;
  if (a > b) return 1;
  return a === b ? 0 : Number.NaN;
}
