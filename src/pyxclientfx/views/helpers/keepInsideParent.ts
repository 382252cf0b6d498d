import type { View } from '../View';

/** Translates a view by as little as is needed to lie inside its parent. If it is larger, its top left corner shows. */
export function moveInsideParent(view: View): void {
  const parent = view.GetParent();
  if (!parent) return;
  view.SetXTranslation(
    shiftInto(view.GetLeftPosition() - parent.GetLeftPosition(), view.GetWidth(), parent.GetWidth()),
  );
  view.SetYTranslation(
    shiftInto(view.GetTopPosition() - parent.GetTopPosition(), view.GetHeight(), parent.GetHeight()),
  );
}

/** Calls `moveInsideParent` whenever the view's frame changes. */
export function keepInsideParent(view: View): void {
  const { _OnLayoutChanged } = view;
  view._OnLayoutChanged = (...frame) => {
    moveInsideParent(view);
    _OnLayoutChanged.apply(view, frame);
  };
  view.RequestLayoutChangedCallback();
}

/** A parent that has not been laid out yet has a size of 0; the view is then not moved. */
function shiftInto(start: number, length: number, room: number): number {
  return room > 0 ? Math.max(0, Math.min(start, room - length)) - start : 0;
}
