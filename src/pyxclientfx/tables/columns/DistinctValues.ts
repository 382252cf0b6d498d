/** The values that occur in a column, each once. */
export class DistinctValues extends Array<unknown> {}

export const MAXIMUM_DISTINCT_VALUES = 1000;

/** Returns a key that is the same for equal values of one kind. Dates of one day count as equal. */
export function distinctKey(value: unknown): unknown {
  if (!(value instanceof Date)) return value ?? null;
  return `\0${value.getFullYear()}-${value.getMonth()}-${value.getDate()}`;
}
