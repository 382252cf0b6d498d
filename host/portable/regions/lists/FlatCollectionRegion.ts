import type { ItemsView } from '../../../views/lists/ItemsView';
import { CollectionRegion, type Row, RowType } from './CollectionRegion';

/** A list without sections. */
export abstract class FlatCollectionRegion<Native extends ItemsView> extends CollectionRegion<Native> {
  protected rowCount = 0;

  /** Returns whether the rows are being configured again, which only a new count causes. */
  SetSize(count: number): boolean {
    if (count === this.rowCount) return false;
    this.rowCount = count;
    this.InvalidateCollection();
    return true;
  }

  protected override rowAt(position: number): Row {
    return { type: RowType.Item, height: this.rowHeight, place: [position, RowType.Item] };
  }
}
