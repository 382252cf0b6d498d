import type { View } from '../views/View';

/** Whether a view is a descendant of a container, or optionally the container itself. A view without a parent is neither. */
export function isInside(view: View, container: View | null, includeContainer: boolean): boolean {
  if (includeContainer && view === container) return view.GetParent() !== null;
  for (let ancestor = view.GetParent(); ancestor; ancestor = ancestor.GetParent()) {
    if (ancestor === container) return true;
  }
  return false;
}
