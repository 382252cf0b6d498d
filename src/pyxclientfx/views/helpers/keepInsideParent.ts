import { uiContext } from '../../core/shared';
import type { View } from '../View';

/** A popup gets no lower than this, also when the on-screen keyboard leaves less room. */
const MIN_HEIGHT = 200;
/** Between a popup and the edge of a window that is hardly wider. */
const EDGE_GAP = 8;
const fittedViews = new WeakSet<View>();

/**
 * Translates a view that reaches beyond its parent back inside, up to `gap` from the edge. If it is larger than the
 * parent, its top left corner shows.
 */
export function moveInsideParent(view: View, gap = 0): void {
  const parent = view.GetParent();
  if (!parent) return;
  view.SetXTranslation(
    shiftInto(view.GetLeftPosition() - parent.GetLeftPosition(), view.GetWidth(), parent.GetWidth(), gap),
  );
  view.SetYTranslation(
    shiftInto(view.GetTopPosition() - parent.GetTopPosition(), view.GetHeight(), parent.GetHeight(), gap),
  );
}

/** Calls `moveInsideParent` whenever the view's frame changes. What reaches beyond the window then keeps off its edge. */
export function keepInsideParent(view: View): void {
  const { _OnLayoutChanged } = view;
  view._OnLayoutChanged = (...frame) => {
    moveInsideParent(view, EDGE_GAP);
    _OnLayoutChanged.apply(view, frame);
  };
  view.RequestLayoutChangedCallback();
}

/**
 * Keeps a popup inside its parent for as long as it exists. Where the window gets too small for the popup, `resize`
 * gives it the size that fits, and later its own size again.
 */
export function fitInsideParent(view: View, resize: (width: number, height: number) => void): void {
  if (fittedViews.has(view)) return;
  fittedViews.add(view);
  let own = sizeOf(view);
  let given = own;
  const update = () => {
    const parent = view.GetParent();
    if (!parent || parent.GetWidth() <= 0 || !view.IsWidthFixed()) return;
    const size = sizeOf(view);
    // The popup's owner may have resized it meanwhile.
    own = [size[0] === given[0] ? own[0] : size[0], size[1] === given[1] ? own[1] : size[1]];
    // A popup that reaches to an edge of the window, or is as high as its content, follows by itself in this direction.
    const follows = !view.IsHeightFixed();
    const height = follows ? size[1] : Math.min(own[1], Math.max(parent.GetHeight(), MIN_HEIGHT));
    given = [Math.min(own[0], parent.GetWidth()), height];
    if (follows) view.SetWidth(given[0]);
    else if (given[0] !== size[0] || given[1] !== size[1]) resize(...given);
    // The host lays out the new size first.
    view.Lifetime.Delay(0, () => moveInsideParent(view, EDGE_GAP));
  };
  update();
  view.Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', update);
}

function sizeOf(view: View): [width: number, height: number] {
  return [view.GetWidth(), view.GetHeight()];
}

/** A parent that has not been laid out yet has a size of 0; the view is then not moved. */
function shiftInto(start: number, length: number, room: number, gap: number): number {
  if (room <= 0) return 0;
  const free = Math.max(0, room - length);
  const margin = Math.min(gap, free / 2);
  if (start > free) return free - margin - start;
  return start < 0 ? margin - start : 0;
}
