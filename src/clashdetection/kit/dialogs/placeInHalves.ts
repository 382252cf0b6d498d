import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { View } from '../../../pyxclientfx/views/View';

/** Lets two views meet in the middle of their parent, `gap` apart. Their outer edges are the caller's. */
export function placeInHalves(parent: ContainerView, left: View, right: View, gap: number): void {
  const middle = new View();
  middle.SetDimensions(gap, 1);
  middle.SetDisablePointerEvents();
  middle.HorizontalAxisCenterline().Align(parent.HorizontalAxisCenterline());
  parent.AddView(middle);
  left.AlignRightToLeft(middle);
  right.AlignLeftToRight(middle);
}
