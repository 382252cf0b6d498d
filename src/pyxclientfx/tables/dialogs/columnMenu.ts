/*
 * Builds the entries of a column menu and acts on the one picked. The menu reports a bare index,
 * so the handler depends on the order of the entries: columns first, then a separator, Show All
 * and List Columns. An added or moved entry must be matched in the index arithmetic.
 */
import { PresentForContextPosition } from '../../core/enums';
import { ContextMenu, type ContextMenuItem } from '../../popups/menus/ContextMenu';
import { MenuMark } from '../../popups/menus/MenuMark';
import type { FilterableColumn } from '../columns/FilterableColumn';
import { tableStrings } from '../strings';
import type { TableViewBase } from '../TableViewBase';

export function createColumnMenuItems(columns: readonly FilterableColumn[]): ContextMenuItem[] {
  const columnItems = columns.map(({ ColumnDescription, m_visible }) => ({
    Title: ColumnDescription.title,
    MenuMark: m_visible ? MenuMark.ToggleIn : MenuMark.ToggleOut,
  }));
  const { LABEL_ShowAllColumns, LABEL_ListColumns } = tableStrings.Texts;
  return [...columnItems, { Separator: true }, { Title: LABEL_ShowAllColumns }, { Title: LABEL_ListColumns }];
}

/** Opens the menu that shows and hides columns, at a point of the screen. */
export function showColumnMenu(table: TableViewBase, x: number, y: number): void {
  const menu = table.Lifetime.Own(new ContextMenu(table.GenerateContextMenuItems()));
  // A copy, so that an index keeps its meaning if the table's own array changes while the menu is
  // open.
  const columns = [...(table.m_allColumns ?? [])];
  // The separator takes up an index too. With three columns, 0 to 2 are columns, 3 is the
  // separator, 4 shows all and 5 opens the list.
  const showAll = columns.length + 1;
  menu.SetChoicePickedFunction((index) => {
    menu.Dismiss();
    // Show All picks just the hidden columns, as toggling a visible one would hide it. An index
    // past it matches no column.
    const picked = columns.filter((column, i) => (index === showAll ? !column.m_visible : i === index));
    for (const column of picked) table.ToggleColumnVisibility(table.FindColumnByKey(column.FilterMember));
    table.ShowHideColumn();
    if (index > showAll) table.DisplayListDialog();
  });
  menu.ShowAt(x, y, PresentForContextPosition.BottomRight);
}
