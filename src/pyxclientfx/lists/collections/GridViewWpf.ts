import type { KeyEvent } from '../../core/input/KeyEvent';
import type { View } from '../../views/View';
import { configureItemView, listen } from '../adapterItems';
import type { GridView } from '../GridView';
import type { ItemInfo, LayoutInfo } from './layOutItems';
import { VerticalScrollingCollectionView } from './VerticalScrollingCollectionView';

/** Shows a grid on the desktop host, which has no native one. The grid must outlive it. */
export class GridViewWpf extends VerticalScrollingCollectionView {
  private m_gridView: GridView | null;

  constructor(gridView: GridView) {
    super();
    this.m_gridView = gridView;
  }

  override GetItemCount(): number {
    return this.m_gridView!.GetItemCount(0);
  }

  override DescribeItem(_index: number, item: ItemInfo): void {
    item.type = 0;
  }

  override CreateItemView(): View {
    return listen(this.m_gridView!, this.m_gridView!.CreateItemView());
  }

  override ConfigureItemView(index: number, _item: ItemInfo, view: View): void {
    configureItemView(this.m_gridView!, index, view);
  }

  /** Uses as many columns as fit, at least one, and spreads the spare width between them. */
  override LayoutItem(index: number, _item: ItemInfo, layout: LayoutInfo): void {
    const { m_columnWidth, m_minHorizontalSpacing, m_rowHeight, m_verticalSpacing } = this.m_gridView!;
    const width = layout.parentWidth;
    const columns = Math.max(
      1,
      Math.floor((width + m_minHorizontalSpacing) / (m_columnWidth + m_minHorizontalSpacing)),
    );
    const spacing = columns > 1 ? (width - columns * m_columnWidth) / (columns - 1) : 0;
    layout.left = layout.parentLeft + (index % columns) * (m_columnWidth + spacing);
    layout.top = layout.parentTop + Math.floor(index / columns) * (m_rowHeight + m_verticalSpacing);
    layout.width = m_columnWidth;
    layout.height = m_rowHeight;
  }

  /** Keys don't scroll while they move the selection. */
  override OnKeyDown(event: KeyEvent): boolean {
    return !this.m_gridView!.IsArrowKeySelectionNavigationEnabled && super.OnKeyDown(event);
  }

  override _OnDestroy(): void {
    this.m_gridView = null;
    super._OnDestroy();
  }
}
