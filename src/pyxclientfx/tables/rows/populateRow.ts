/*
 * Builds the cell views of a table row and wires their gestures. For each displayed column it
 * creates a `RowCell` and a view, either a text or a container with a centred icon, and then lays
 * the views out side by side in the row. Contents are not set here: the views start without text
 * or icon, and `RowCell.ShowContent` fills them later. Gestures go to the table's cell hooks first
 * and reach the row only if the hook returns a falsy value.
 */
import { isDesktopDevice } from '../../core/contexts/isDesktopDevice';
import { IconView } from '../../images/IconView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { BubblingContainerView } from '../../views/BubblingContainerView';
import type { View } from '../../views/View';
import { type ColumnDescription, TABLE_COLUMN_TYPE } from '../columns/ColumnDescription';
import { createColumnText } from '../header/headerViews';
import type { TableView } from '../TableView';
import { RowCell } from './RowCell';
import type { TableRowView } from './TableRowView';

/** Gives an empty row view one cell for each shown column. */
export function populateRow(table: TableView, row: TableRowView): void {
  // Cells are pushed in display order, so a display index finds its cell here. `CellEditing.Open`
  // relies on this.
  row.m_rowCells = [];
  const views = table.DisplayedColumns.map(({ ColumnDescription: description }, displayIndex) => {
    const cell = new RowCell();
    row.m_rowCells.push(cell);
    const view = createCellView(cell, description);
    passGestures(table, row, view, displayIndex);
    // Read once while the row is built, so a later change of the setting doesn't affect rows that
    // already exist.
    if (description.type === TABLE_COLUMN_TYPE.PROPERTY && table.IsCellEditingEnabled()) {
      view.RegisterPlatformTargetPressGestureListener();
      view.OnPressGesture = () => table.OnCellItemPressed(row, displayIndex) || row.OnPressGesture();
    }
    return view;
  });
  row.FillH(views);
}

function createCellView(cell: RowCell, description: ColumnDescription): View {
  const sizes = LayoutScheme.Current;
  let view: View;
  if (description.type === TABLE_COLUMN_TYPE.ICON) {
    // The container takes the column's width while the icon keeps its square size. `RowCell`
    // reaches the container through the icon's parent to set the width.
    const container = new BubblingContainerView();
    cell.m_iconView = addIcon(container);
    view = container;
  } else {
    cell.m_textView = createColumnText(description, sizes.TableRowTextSize, sizes.TableMultilineText);
    view = cell.m_textView;
  }
  view.SetDisablePointerEvents();
  // A column without a width starts at 0 and stays there until `RowCell.SetWidth` is called.
  view.SetWidth(description.width || 0);
  view.SetBorderWidth(sizes.TableBorderWidth);
  view.SetBorderColor(ColorScheme.Current.TableBorderColor);
  return view;
}

function addIcon(container: BubblingContainerView): IconView {
  const size = LayoutScheme.Current.TableCellIconViewDimension;
  const icon = new IconView();
  icon.SetDisablePointerEvents();
  icon.SetDimensions(size, size);
  icon.Midpoint().Align(container.Midpoint());
  // Stays hidden until `ShowContent` gets a cell with an icon path, so cells without an icon show
  // none.
  icon.Hide();
  container.AddView(icon);
  return icon;
}

/** Gestures don't bubble, so the cell passes on to its row what the table's cell hooks leave unhandled. */
function passGestures(table: TableView, row: TableRowView, view: View, displayIndex: number): void {
  view.OnLongPressGesture = () => table.OnCellItemLongPressed(row, displayIndex) || row.OnLongPressGesture();
  if (!isDesktopDevice()) return;
  // The cell hook gets x relative to the cell, but the row expects it relative to itself. A press
  // at x 15 in a cell that starts at 120 reaches the row as 135. The y value is passed on
  // unchanged.
  view.OnSecondaryMouseButtonDownWpf = (x, y, id) =>
    table.OnCellItemSecondaryMouseButtonDown(row, displayIndex, x, y, id) ||
    row.OnSecondaryMouseButtonDownWpf(x + view.GetXOffsetFromParent(), y, id);
  view.OnSecondaryMouseButtonUpWpf = (x, y, id) =>
    table.OnCellItemSecondaryMouseButtonUp(row, displayIndex, x, y, id) ||
    row.OnSecondaryMouseButtonUpWpf(x + view.GetXOffsetFromParent(), y, id);
}
