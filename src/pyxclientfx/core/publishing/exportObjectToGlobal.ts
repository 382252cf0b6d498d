type Members = Record<string, unknown>;

/** Stores an object in the global scope. If the name already holds an object, only missing members are added to it. */
export function exportObjectToGlobal(object: object, name: string): void {
  const scope: Members = globalThis;
  const existing = scope[name] as Members | null | undefined;
  if (typeof existing !== 'object' || existing === null) {
    scope[name] = object;
    return;
  }
  for (const [key, member] of Object.entries(object)) existing[key] ||= member;
}
