/** Takes back one registration; answers whether there was one. */
export function removeFirst<T>(registered: T[] | undefined, entry: T): boolean {
  const index = registered?.indexOf(entry) ?? -1;
  if (index < 0) return false;
  registered?.splice(index, 1);
  return true;
}

/** Calls each entry that is still registered when its turn comes, also when one fails; answers the failures. */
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

/** Calls each entry in the order of registration, then throws the first failure on. */
export function callAll<T>(registered: readonly T[], call: (entry: T) => void): void {
  const failures = callEach(registered, call);
  if (failures.length > 0) throw failures[0];
}
