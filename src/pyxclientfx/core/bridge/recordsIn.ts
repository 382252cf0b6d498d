/**
 * Returns the records of a list from the host, without those that lack one of the named texts. Anything but a list
 * counts as empty. Views that keep records use it, because one bad record would break them at each refresh.
 */
export function recordsIn<T extends object>(list: readonly T[] | null | undefined, ...texts: (keyof T)[]): T[] {
  if (!Array.isArray(list)) return [];
  const isUsable = (entry: T | null) =>
    typeof entry === 'object' && entry !== null && texts.every((name) => typeof entry[name] === 'string');
  return list.filter(isUsable);
}
