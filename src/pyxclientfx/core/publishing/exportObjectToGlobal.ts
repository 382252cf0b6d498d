type Members = Record<string, unknown>;

/** Stores an object in the global scope. An object that has the name already only gains the members it lacks. */
export function exportObjectToGlobal(object: object, name: string): void {
  const scope: Members = globalThis;
  const existing = scope[name] as Members | null | undefined;
  if (typeof existing !== 'object' || existing === null) {
    scope[name] = object;
    return;
  }
  for (const [key, member] of Object.entries(object)) existing[key] ||= member;
}
