/*
 * Builds the header cell of a table's column and keeps its sort icon up to date. The shared header
 * code creates the views from the current colors and sizes, and this code then stores on the
 * column those that change later. Showing the sort state works on these stored views, so it can be
 * repeated without building the cell again.
 */
import { SortDirection } from '../../core/enums';
import { IconView } from '../../images/IconView';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import type { TableView } from '../TableView';
import type { TableViewColumn } from '../TableViewColumn';
import type { ColumnHeader } from './ColumnHeader';
import { createHeaderCell, type HeaderCell, type HeaderLooks, TEXT_PADDING } from './headerViews';

/**
 * Copies the values at the time of the call, so a cell that already exists doesn't follow a later
 * change of scheme.
 */
export function tableHeaderLooks(): HeaderLooks {
  const colors = ColorScheme.Current;
  const sizes = LayoutScheme.Current;
  return {
    BackgroundColor: colors.TableHeaderBackgroundColor,
    ForegroundColor: colors.TableHeaderForegroundColor,
    BorderColor: colors.TableBorderColor,
    ResizeDynamicsColor: colors.TableResizeDynamicsColor,
    BorderWidth: sizes.TableBorderWidth,
    TextSize: sizes.TableHeaderTextSize,
    IconSize: sizes.TableCellIconViewDimension,
    IsMultiline: sizes.TableMultilineText,
  };
}

/** Creates a header cell with its sort icon, and connects its filter button to the table's dialog. */
export function createTableHeaderCell(table: TableView, column: TableViewColumn, width: number): ColumnHeader {
  const looks = tableHeaderLooks();
  // Without a sort host, the header of an unsortable column doesn't register for press gestures.
  const views = createHeaderCell(table, column, width, looks, column.m_sortable ? table : null);
  views.filterButton?.OnPressed((button) => table.OpenColumnFilteringDialog(column.ColumnIndex, button, views.cell));
  column.m_filterButton = views.filterButton;
  column.m_sortIconView = column.m_sortable ? addSortIcon(views, looks) : null;
  column.m_titleView = views.title;
  // Comes last because it reads the icon and the title from the column.
  showSortState(column);
  return views.cell;
}

/** Shows the chevron of a sorted column and hides that of any other. The title leaves room for it while it shows. */
export function showSortState(column: TableViewColumn, isShown = column.m_sorted): void {
  const icon = column.m_sortIconView;
  // There is nothing to update if the column has no icon, or if the icon was destroyed while the
  // column still refers to it.
  if (!icon || icon.__destroyed) return;
  const room = isShown ? LayoutScheme.Current.TableCellIconViewDimension : 0;
  // With an icon size of 16, the right padding is 6 + 16 = 22 while the chevron shows, and 6
  // otherwise.
  column.m_titleView?.SetTextPadding(TEXT_PADDING, 0, TEXT_PADDING + room, 0);
  if (!isShown) {
    icon.Hide();
    return;
  }
  // Ascending order is shown by the chevron that points down, and the other by the one that points
  // up.
  const isAscending = column.m_sortdirection === SortDirection.Ascending;
  icon.SetPath(new PlatformResourcePath(isAscending ? 'chevron_down.png' : 'chevron_up.png'));
  icon.Show();
}

/** The title ends at the filter button, if there is one. */
function addSortIcon({ cell, title }: HeaderCell, looks: HeaderLooks): IconView {
  const icon = new IconView();
  icon.SetDimensions(looks.IconSize, looks.IconSize);
  icon.SetIconColor(looks.ForegroundColor);
  icon.SetDisablePointerEvents();
  icon.RightEdgeMidpoint().Align(title.RightEdgeMidpoint(), TEXT_PADDING);
  cell.AddView(icon);
  return icon;
}
