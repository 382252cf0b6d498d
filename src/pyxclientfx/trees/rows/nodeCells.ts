import { FontStyle, FontWeight, VerticalAlignment } from '../../core/enums';
import { IconView } from '../../images/IconView';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../../tables/columns/ColumnDescription';
import { createColumnText } from '../../tables/header/headerViews';
import type { CellItem } from '../../tables/rows/cells';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import type { View } from '../../views/View';
import { NodeCell } from './NodeCell';

/** Makes the cell of a column after the first, and returns it with the view that takes its place in the row. */
export function createCell(description: ColumnDescription): [NodeCell, View] {
  const cell = new NodeCell();
  const view = description.type === TABLE_COLUMN_TYPE.ICON ? createIconBox(cell) : createText(cell, description);
  view.SetWidth(description.width);
  view.SetBorderWidth(LayoutScheme.Current.TreeBorderWidth);
  view.SetBorderColor(ColorScheme.Current.TreeBorderColor);
  return [cell, view];
}

/** Shows an item's icon or text in a cell. Without an item, the cell is empty. */
export function fillCell({ m_iconView, m_textView }: NodeCell, item: CellItem | undefined, text: string): void {
  if (item?.iconResourcePath) {
    m_iconView?.SetPath(item.iconResourcePath);
    m_iconView?.Show();
  } else m_iconView?.Hide();
  m_textView?.SetText(text);
  m_textView?.SetTooltip(text);
  m_textView?.SetTextWeight(item?.isBold ? FontWeight.Bold : FontWeight.Normal);
  m_textView?.SetTextStyle(item?.isItalic ? FontStyle.Italic : FontStyle.Normal);
}

/** Makes a label that is as high as a row and as wide as its text. */
export function createLabel(): TextView {
  const label = new TextView();
  label.SetHeight(LayoutScheme.Current.TreeNodeHeight);
  label.SetTextSize(LayoutScheme.Current.TreeLabelTextSize);
  label.SetTextVerticalAlignment(VerticalAlignment.Middle);
  label.GetWidthFromPlatformTarget();
  return label;
}

function createIconBox(cell: NodeCell): View {
  const { TreeCellIconViewDimension: size } = LayoutScheme.Current;
  const box = new BubblingContainerView();
  const icon = new IconView();
  icon.SetDimensions(size, size);
  icon.Midpoint().Align(box.Midpoint());
  icon.SetDisablePointerEvents();
  icon.Hide();
  box.AddView(icon);
  cell.m_iconView = icon;
  return box;
}

function createText(cell: NodeCell, description: ColumnDescription): View {
  const { TreeLabelTextSize, TreeMultilineText } = LayoutScheme.Current;
  cell.m_textView = createColumnText(description, TreeLabelTextSize, TreeMultilineText);
  cell.m_textView.SetForceEnablePointerEvents();
  return cell.m_textView;
}
