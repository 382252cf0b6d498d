import type { View } from '../View';

/** Whether the frames of two views of one screen overlap, also while a view is hidden. */
export function doOverlap(a: View, b: View): boolean {
  const isBeside = a.GetLeftPosition() >= b.GetRightPosition() || b.GetLeftPosition() >= a.GetRightPosition();
  return !isBeside && a.GetTopPosition() < b.GetBottomPosition() && b.GetTopPosition() < a.GetBottomPosition();
}
