import { VerticalScrollView } from '../../../pyxclientfx/views/scrolling/VerticalScrollView';
import type { View } from '../../../pyxclientfx/views/View';

/**
 * A list that takes the calls of `SectionListView`, but keeps every row alive and changes only on `Update`. It has no
 * headers and no selection.
 */
export class StaticSectionListView extends VerticalScrollView {
  rowHeight = 44;
  private itemCounts: number[] = [];
  private sectionCount = 0;

  SetRowHeight(height: number): void {
    this.rowHeight = height;
  }

  public GetRowHeight(): number {
    return this.rowHeight;
  }

  SetItemCount(count: number, section = 0, _suppressUpdate?: boolean): void {
    this.itemCounts[section] = count;
  }

  SetSectionCount(count: number, _suppressUpdate?: boolean): void {
    this.sectionCount = count;
  }

  /** Replace it on the list to make a new row. */
  CreateItemView(): View | undefined {
    return undefined;
  }

  /** Replace it on the list to fill a row. It may change the row's height. */
  ConfigureItemView(_view: View, _index: number, _section: number): void {}

  /** Destroys all rows and builds them again. */
  Update(): void {
    this.RemoveAllViews();
    const rows: View[] = [];
    for (let section = 0; section < this.sectionCount; section++) {
      for (let index = 0; index < (this.itemCounts[section] ?? 0); index++) {
        const row = this.CreateItemView();
        if (!row) continue;
        row.SetHeight(this.rowHeight);
        this.ConfigureItemView(row, index, section);
        rows.push(row);
      }
    }
    this.FillV(rows, 0, 0, 0, null);
  }
}
