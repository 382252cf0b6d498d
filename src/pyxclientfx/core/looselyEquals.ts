/** Compares JSON values from the host: scalars of different types as numbers, null and objects by identity. */
export function looselyEquals(a: unknown, b: unknown): boolean {
  const isScalar = (value: unknown) => value !== undefined && typeof value !== 'object';
  return isScalar(a) && isScalar(b) && typeof a !== typeof b ? Number(a) === Number(b) : a === b;
}
