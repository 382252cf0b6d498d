import type { View } from '../View';

const tests = new Map<View, () => boolean>();

/** Declares that a view may hold input that is lost if the app closes. The test tells whether it holds some now. */
export function noteUnsavedInput(view: View, hasUnsaved: () => boolean): void {
  if (!tests.has(view)) view.Lifetime.Add(() => tests.delete(view));
  tests.set(view, hasUnsaved);
}

export function hasUnsavedInput(): boolean {
  return [...tests.values()].some((hasUnsaved) => hasUnsaved());
}
