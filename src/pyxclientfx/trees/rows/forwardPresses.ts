import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import type { View } from '../../views/View';
import type { TreeNodeView } from './TreeNodeView';

/** A gesture reaches only the view under the pointer, so a cell passes on to the row what the tree doesn't take. */
export function forwardPresses(row: TreeNodeView, view: View, displayIndex: number, canEdit: boolean): void {
  const reportsPresses = canEdit && row.GetParentTreeView().IsCellEditingEnabled();
  view.RegisterPlatformTargetPressGestureListener();
  // To a screen reader, the cell is a part of the row and no button of its own.
  view._Describe = () => ({ tooltip: view.m_tooltip });
  view.OnPressGesture = () => (reportsPresses && row.OnCellItemPressed(displayIndex)) || row.OnPressGesture();
  view.OnLongPressGesture = () => row.OnCellItemLongPressed(displayIndex) || row.OnLongPressGesture() === true;
  if (!isDesktopDevice()) return;
  const inRow = (x: number, y: number): [number, number] => [
    x + view.GetLeftPosition() - row.GetLeftPosition(),
    y + view.GetTopPosition() - row.GetTopPosition(),
  ];
  view.OnSecondaryMouseButtonDownWpf = (x, y, pointerId) =>
    row.OnCellItemSecondaryMouseButtonDown(displayIndex, x, y, pointerId) ||
    row.OnSecondaryMouseButtonDownWpf(...inRow(x, y), pointerId);
  view.OnSecondaryMouseButtonUpWpf = (x, y, pointerId) =>
    row.OnCellItemSecondaryMouseButtonUp(displayIndex, x, y, pointerId) ||
    row.OnSecondaryMouseButtonUpWpf(...inRow(x, y), pointerId);
}
