import type { View } from './View';

/** Binds all four edges of a view to those of another. */
export function alignEdges(view: View, other: View): void {
  view.AlignLeftToLeft(other);
  view.AlignTopToTop(other);
  view.AlignRightToRight(other);
  view.AlignBottomToBottom(other);
}

/** Lets go of all that the edges of a view are bound to; insets and offsets stay. */
export function freeEdges(view: View): void {
  view._UnsetLeftDependency();
  view._UnsetTopDependency();
  view._UnsetRightDependency();
  view._UnsetBottomDependency();
}

/** Frees a view of the size and the edges that it had elsewhere. */
export function freeFrame(view: View): void {
  view.UnsetHeight();
  view.UnsetWidth();
  freeEdges(view);
}
