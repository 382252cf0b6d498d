import type { View } from '../View';

/** Binds all four edges of a view to those of another. */
export function alignEdges(view: View, other: View): void {
  view.AlignLeftToLeft(other);
  view.AlignTopToTop(other);
  view.AlignRightToRight(other);
  view.AlignBottomToBottom(other);
}

/** Unbinds all four edges of a view. Insets and offsets are kept. */
export function freeEdges(view: View): void {
  view._UnsetLeftDependency();
  view._UnsetTopDependency();
  view._UnsetRightDependency();
  view._UnsetBottomDependency();
}

/** Clears a view's fixed size and unbinds its edges. */
export function freeFrame(view: View): void {
  view.UnsetHeight();
  view.UnsetWidth();
  freeEdges(view);
}
