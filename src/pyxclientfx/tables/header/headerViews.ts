/*
 * Creates the views that the headers of tables and trees have in common: the cell with its title
 * and filter button, the splitter and the text views. The caller supplies the looks and, for a
 * sortable column, the host that sorts. The table and the column decide whether the cell can be
 * dragged and whether it gets a filter button. Header and row texts come from one function, so
 * their padding and alignment agree.
 */
import { Button } from '../../controls/buttons/Button';
import type { PackedColor } from '../../core/colors';
import { FontWeight, HorizontalAlignment, VerticalAlignment } from '../../core/enums';
import { PlatformResourcePath } from '../../images/paths/PlatformResourcePath';
import { TextView } from '../../text/TextView';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';
import { setAccessibleName } from '../../views/helpers/setAccessibleName';
import type { ColumnDescription } from '../columns/ColumnDescription';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { tableStrings } from '../strings';
import type { TableViewBase } from '../TableViewBase';
import { ColumnHeader } from './ColumnHeader';
import { ColumnResizeSplitterControl } from './ColumnResizeSplitterControl';
import type { ColumnSortHost } from './hosts';

/** What differs between the headers of tables and trees. */
export interface HeaderLooks {
  BackgroundColor: PackedColor;
  ForegroundColor: PackedColor;
  BorderColor: PackedColor;
  ResizeDynamicsColor: PackedColor;
  BorderWidth: number;
  TextSize: number;
  IconSize: number;
  IsMultiline: boolean;
}

/**
 * The views that the caller still has to connect or may change once the cell exists.
 */
export interface HeaderCell {
  cell: ColumnHeader;
  title: TextView;
  /** Only for a filterable column of a table with column filtering. The caller handles its presses. */
  filterButton: Button | null;
}

/**
 * Shared with the sort icon, which keeps the same distance from the title's right edge.
 */
export const TEXT_PADDING = 6;
const FILTER_BUTTON_INSET = { right: 2, vertical: 4 };

/** Creates a header cell with the column's title and, if it applies, its filter button. */
export function createHeaderCell(
  table: TableViewBase,
  column: FilterableColumn,
  width: number,
  looks: HeaderLooks,
  sortHost: ColumnSortHost | null = null,
): HeaderCell {
  // Columns below the lowest index that may move get no reorder host, so dragging them does
  // nothing. If that index is 2, columns 0 and 1 stay where they are.
  const canMove = table.m_columnReordering && column.ColumnIndex >= table._GetLowestReorderColumn();
  const cell = new ColumnHeader(sortHost, canMove ? table : null, column.ColumnIndex, column.m_displayIndex);
  cell.SetWidth(width);
  cell.SetBorderWidth(looks.BorderWidth);
  cell.SetBorderColor(looks.BorderColor);

  const title = createColumnText(column.ColumnDescription, looks.TextSize, looks.IsMultiline);
  title.SetText(column.ColumnDescription.title);
  title.SetTextColor(looks.ForegroundColor);
  title.SetTextWeight(FontWeight.Bold);
  cell.FillH([title]);

  // Filtering must be on for the whole table and allowed for this column.
  const filterButton = table.IsColumnFilteringEnabled() && column.m_filterable ? addFilterButton(cell, column) : null;
  // Keeps a long title from running under the button.
  if (filterButton) title.AlignRightToLeft(filterButton);
  // Set to null as well, so that a column whose cell is built again without a button doesn't hold
  // on to the icon of the earlier one.
  column.m_filterIconView = filterButton?.GetIconView() ?? null;
  return { cell, title, filterButton };
}

/**
 * Creates the bar that resizes the column at the given display index, with the table as its host.
 * If delayed, the width stays as it is until the release.
 */
export function createColumnSplitter(
  table: TableViewBase,
  displayIndex: number,
  delayed: boolean,
  looks: HeaderLooks,
): ColumnResizeSplitterControl {
  const splitter = new ColumnResizeSplitterControl(table, displayIndex, delayed, looks.ResizeDynamicsColor);
  splitter.SetBorderWidth(looks.BorderWidth);
  splitter.SetBorderColor(looks.ResizeDynamicsColor);
  splitter.SetBackgroundColor(looks.BackgroundColor);
  splitter.SetDrawMiddleLine(looks.BorderWidth, looks.BorderColor, looks.IconSize);
  return splitter;
}

/** Creates the text view of a header cell or a row's cell. It lets pointers through. */
export function createColumnText(description: ColumnDescription, textSize: number, isMultiline: boolean): TextView {
  const text = new TextView();
  text.SetTextSize(textSize);
  text.SetTextPadding(TEXT_PADDING, 0, TEXT_PADDING, 0);
  text.SetTextVerticalAlignment(VerticalAlignment.Middle);
  text.SetTextAlignment(description.alignment ?? HorizontalAlignment.Left);
  // Without a mode in the description, the text view keeps its own default.
  if (description.lineBreakMode !== undefined) text.SetTextLineBreakMode(description.lineBreakMode);
  text.SetIsMultiline(isMultiline);
  // The header cell beneath needs the pointer events for its presses and drags.
  text.SetDisablePointerEvents();
  return text;
}

function addFilterButton(cell: ColumnHeader, column: FilterableColumn): Button {
  const colors = ColorScheme.Current;
  const size = LayoutScheme.Current.TableCellIconViewDimension;
  const button = new Button();
  button.SetBackgroundColor(colors.TableHeaderBackgroundColor);
  button.SetBorderColor(colors.TableRowDisabledForegroundColor);
  button.SetWidth(size);
  button.AlignRightToRight(cell, FILTER_BUTTON_INSET.right);
  button.AlignTopToTop(cell, FILTER_BUTTON_INSET.vertical);
  // Together with the top edge this fixes the height, which follows the cell. In a cell 30 high,
  // the button gets 30 - 4 - 4 = 22.
  button.AlignBottomToBottom(cell, FILTER_BUTTON_INSET.vertical);
  button.SetIcon(new PlatformResourcePath('filter.png'), colors.TableHeaderForegroundColor, size);
  // Otherwise a press on the button could also reach the header and sort the column.
  button.SetConsumePointerEvents(true);
  // The button shows nothing but an icon. The column's title in its name tells it apart from the
  // filter buttons of other columns.
  setAccessibleName(button, `${tableStrings.Texts.LABEL_Filter} ${column.ColumnDescription.title}`);
  cell.AddView(button);
  return button;
}
