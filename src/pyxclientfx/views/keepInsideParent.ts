import type { View } from './View';

/**
 * From now on, whenever the view is laid out, translates it by as little as is needed to lie inside its parent. A view
 * that is larger than the parent keeps its top left corner inside.
 */
export function keepInsideParent(view: View): void {
  const { _OnLayoutChanged } = view;
  view._OnLayoutChanged = (left, top, width, height) => {
    const parent = view.GetParent();
    if (parent) {
      view.SetXTranslation(shiftInto(left - parent.GetLeftPosition(), width, parent.GetWidth()));
      view.SetYTranslation(shiftInto(top - parent.GetTopPosition(), height, parent.GetHeight()));
    }
    _OnLayoutChanged.call(view, left, top, width, height);
  };
  view.RequestLayoutChangedCallback();
}

function shiftInto(start: number, length: number, room: number): number {
  return Math.max(0, Math.min(start, room - length)) - start;
}
