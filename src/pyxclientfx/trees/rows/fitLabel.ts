import { LineBreakMode } from '../../core/enums';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { TreeNodeView } from './TreeNodeView';

/** Far below the root a label keeps at least this width, and the tree scrolls sideways to its end. */
const LEAST_WIDTH = 80;

/**
 * Returns the width of a row's label, which begins at `left`. If the tree shortens its labels and this one has too little
 * room, it loses its middle, because the names of elements often differ only at their end.
 */
export function fitLabel(row: TreeNodeView, left: number): number {
  const { m_nodeDisplayLabel: label, m_nodeData: node, m_parentTreeView: tree } = row;
  const textWidth = label.MeasureText(node.displayLabel, LayoutScheme.Current.TreeLabelTextSize);
  if (tree.LabelEndMargin === null) return textWidth;
  const total = tree.GetDisplayColumn(0)?.m_trueWidth ?? tree.GetWidth();
  const room = Math.max(total - left - tree.LabelEndMargin, LEAST_WIDTH);
  if (textWidth <= room) {
    label.GetWidthFromPlatformTarget();
    return textWidth;
  }
  label.SetTextLineBreakMode(LineBreakMode.TruncateMiddle);
  label.UnsetGetWidthFromPlatformTarget();
  label.SetWidth(room);
  if (!node.description) row.SetTooltip(node.displayLabel);
  return room;
}
