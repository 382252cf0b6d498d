/*
 * Adapts a list to a vertically scrolling collection, which decides which rows need views and
 * calls these hooks for them. The count, the views, their contents and the row height come
 * straight from the list, and no copy is kept here.
 */
import type { KeyEvent } from '../../core/input/KeyEvent';
import type { View } from '../../views/View';
import { configureItemView, listen } from '../adapterItems';
import type { ListView } from '../ListView';
import type { ItemInfo, LayoutInfo } from './layOutItems';
import { VerticalScrollingCollectionView } from './VerticalScrollingCollectionView';

/** Shows a list on the desktop host, which has no native one. The list must outlive it. */
export class ListViewWpf extends VerticalScrollingCollectionView {
  m_listView: ListView | null;

  constructor(listView: ListView) {
    super();
    this.m_listView = listView;
  }

  override GetItemCount(): number {
    return this.m_listView!.GetItemCount(0);
  }

  override DescribeItem(_index: number, item: ItemInfo): void {
    // A single type for all rows lets any free view serve any row.
    item.type = 0;
  }

  override CreateItemView(): View {
    return listen(this.m_listView!, this.m_listView!.CreateItemView());
  }

  override ConfigureItemView(index: number, _item: ItemInfo, view: View): void {
    configureItemView(this.m_listView!, index, view);
  }

  override LayoutItem(_index: number, _item: ItemInfo, layout: LayoutInfo): void {
    layout.left = layout.parentLeft;
    // Before row 0, the previous item is the parent's top edge with height 0. With a row height of
    // 30 and a parent at 0, the tops are 0, 30 and 60.
    layout.top = layout.previousItemTop + layout.previousItemHeight;
    layout.width = layout.parentWidth;
    layout.height = this.m_listView!.m_rowHeight;
  }

  /** Keys don't scroll while they move the selection. */
  override OnKeyDown(event: KeyEvent): boolean {
    return !this.m_listView!.IsArrowKeySelectionNavigationEnabled && super.OnKeyDown(event);
  }

  override _OnDestroy(): void {
    // The hooks use the list unchecked, so none may run after this.
    this.m_listView = null;
    super._OnDestroy();
  }
}
