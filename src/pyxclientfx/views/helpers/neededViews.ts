import type { View } from '../View';

const tests = new Map<View, () => boolean>();

/** Lets a view outlive its frontstage while the test returns true, so that what the user has begun there is kept. */
export function keepWhile(view: View, isNeeded: () => boolean): void {
  tests.set(view, isNeeded);
  view.Lifetime.Add(() => tests.delete(view));
}

/** Whether a view that has to outlive its frontstage is the container itself, or within it. */
export function isNeeded(container: View): boolean {
  return [...tests].some(([view, isStillNeeded]) => isWithin(view, container) && isStillNeeded());
}

function isWithin(view: View, container: View): boolean {
  for (let next: View | null = view; next; next = next.GetParent()) if (next === container) return true;
  return false;
}
