/** Removes the first occurrence of the entry and returns whether there was one. */
export function removeFirst<T>(registered: T[] | undefined, entry: T): boolean {
  const index = registered?.indexOf(entry) ?? -1;
  if (index < 0) return false;
  registered?.splice(index, 1);
  return true;
}

/** Calls each entry that is still registered when its turn comes, even if one throws. Returns the errors thrown. */
export function callEach<T>(registered: readonly T[], call: (entry: T) => void): unknown[] {
  const failures: unknown[] = [];
  for (const entry of [...registered]) {
    if (!registered.includes(entry)) continue;
    try {
      call(entry);
    } catch (failure) {
      failures.push(failure);
    }
  }
  return failures;
}

/** Calls each entry in order of registration, even if one throws, and then rethrows the first error. */
export function callAll<T>(registered: readonly T[], call: (entry: T) => void): void {
  const failures = callEach(registered, call);
  if (failures.length > 0) throw failures[0];
}
