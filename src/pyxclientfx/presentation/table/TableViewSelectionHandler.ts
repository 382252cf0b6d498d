/*
 * Connects a table to the selection in both directions: it turns row items into the instance node
 * keys that stand for them, and answers incoming selection changes by reloading the table's
 * content.
 */
import type { TableRowItem } from '../../tables/rows/TableRowItem';
import type { NavNodeKey } from '../keys/NavNodeKey';
import { NavNodeKeysHelper } from '../keys/NavNodeKeysHelper';
import { ListSelectionHandler } from '../selection/ListSelectionHandler';
import type { SelectionChangeEvent } from '../selection/SelectionChangeEvent';
import { instanceKeyOfRow } from './contentRows';
import type { TableView } from './TableView';

/** Sends the rows that the user selects in a table to the sub-selection. */
export abstract class TableViewSelectionHandler extends ListSelectionHandler<TableRowItem, TableView> {
  GetNavNodeKeyFromItem(item: TableRowItem): NavNodeKey {
    return NavNodeKeysHelper.CreateQxInstanceNodeKey(instanceKeyOfRow(item));
  }

  override _SelectsOnSubSelection(): boolean {
    return true;
  }

  override _Select(event: SelectionChangeEvent): void {
    // Without a view the event is dropped. A sub-selection event takes its own reload path.
    if (event.IsSubSelection) this.m_view?._ReloadForOtherSubSelection();
    else this.m_view?.ReloadTable();
  }
}
