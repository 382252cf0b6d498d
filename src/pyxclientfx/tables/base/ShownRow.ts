import type { TableViewBase } from '../TableViewBase';
import type { TableItem } from './TableItem';

/** An item in the row where it was shown. Other rows may come or go above it, and move it. */
export class ShownRow {
  /** Some providers make a new object for each request, so nobody can tell whether a row has moved. */
  private readonly m_canBeFound: boolean;

  constructor(
    private readonly m_table: TableViewBase,
    readonly Item: TableItem,
    readonly Position: number,
  ) {
    this.m_canBeFound = m_table._FollowItem(Item, Position) >= 0;
  }

  /** Returns where the item stands now; -1 if it is gone. */
  FindPosition(): number {
    return this.m_canBeFound ? this.m_table._FollowItem(this.Item, this.Position) : this.Position;
  }

  /** Returns the item of this position, which may have been replaced since it was shown. */
  GetItemAt(position: number): TableItem {
    return (this.m_canBeFound && this.m_table._GetLoadedItemAt(position)) || this.Item;
  }
}
