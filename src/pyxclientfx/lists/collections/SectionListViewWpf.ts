import type { KeyEvent } from '../../core/input/KeyEvent';
import type { View } from '../../views/View';
import { listen } from '../adapterItems';
import type { SectionListView } from '../SectionListView';
import type { ItemInfo, LayoutInfo } from './layOutItems';
import { VerticalScrollingCollectionView } from './VerticalScrollingCollectionView';

/** The row types, by which views are reused. The numbers differ from those that `SectionListView` uses. */
const RowType = { Header: 0, Footer: 1, Item: 2 } as const;

const HEADER_INDEX = -1;

/** The height of a row by its position among all rows. */
type HeightFunction = (index: number) => number;

/**
 * Shows a section list on the desktop host, which has no native one: for each section its header, its items and its
 * footer, one below the other. The section list must outlive it.
 */
export class SectionListViewWpf extends VerticalScrollingCollectionView {
  m_listView: SectionListView | null;
  private m_heightFunction: HeightFunction | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_heightFunction = null;
  }

  constructor(listView: SectionListView) {
    super();
    this.m_listView = listView;
  }

  /** Sets a function for custom item heights, or null for the row height. It applies from the next layout on. */
  SetCustomHeightFunction(heightFunction: HeightFunction | null): void {
    this.m_heightFunction = heightFunction;
  }

  override GetItemCount(): number {
    const sectionCount = this.m_listView!.m_sectionCount;
    let count = sectionCount * this._CountAccessories();
    for (let section = 0; section < sectionCount; section++) count += this.m_listView!.GetItemCount(section);
    return count;
  }

  /** Returns the number of header and footer rows per section. Each exists only if its height is not 0. */
  private _CountAccessories(): number {
    const { m_sectionHeaderHeight, m_sectionFooterHeight } = this.m_listView!;
    return Number(m_sectionHeaderHeight !== 0) + Number(m_sectionFooterHeight !== 0);
  }

  /** Sets the tag to the section, and the index to the item's index in it, or to the section for a header or footer. */
  override DescribeItem(index: number, item: ItemInfo): void {
    const list = this.m_listView!;
    const accessories = this._CountAccessories();
    let section = 0;
    let position = index;
    while (position >= list.GetItemCount(section) + accessories) {
      position -= list.GetItemCount(section) + accessories;
      section++;
    }
    const hasHeader = list.m_sectionHeaderHeight !== 0;
    const isHeader = hasHeader && position === 0;
    const isLast = position === list.GetItemCount(section) + accessories - 1;
    const isFooter = !isHeader && list.m_sectionFooterHeight !== 0 && isLast;
    item.type = isHeader ? RowType.Header : isFooter ? RowType.Footer : RowType.Item;
    item.tag = section;
    item.index = isHeader || isFooter ? section : position - Number(hasHeader);
  }

  override CreateItemView({ type }: ItemInfo): View {
    const list = this.m_listView!;
    if (type === RowType.Header) return listen(list, list.CreateSectionHeaderView());
    if (type === RowType.Footer) return listen(list, list.CreateSectionFooterView());
    return listen(list, list.CreateItemView());
  }

  override ConfigureItemView(_index: number, { type, tag: section, index }: ItemInfo, view: View): void {
    const list = this.m_listView!;
    if (type === RowType.Header) {
      list.ConfigureSectionHeaderView(view, section);
      list._RegisterItemView(HEADER_INDEX, section, view);
    } else if (type === RowType.Footer) {
      list.ConfigureSectionFooterView(view, section);
    } else {
      list.ConfigureItemView(view, index, section);
      list._RegisterItemView(index, section, view);
    }
  }

  override LayoutItem(index: number, { type }: ItemInfo, layout: LayoutInfo): void {
    layout.left = layout.parentLeft;
    layout.top = layout.previousItemTop + layout.previousItemHeight;
    layout.width = layout.parentWidth;
    layout.height = this._GetHeight(index, type);
  }

  private _GetHeight(index: number, type: number): number {
    const { m_sectionHeaderHeight, m_sectionFooterHeight, m_rowHeight } = this.m_listView!;
    if (type === RowType.Header) return m_sectionHeaderHeight;
    if (type === RowType.Footer) return m_sectionFooterHeight;
    return this.m_heightFunction ? this.m_heightFunction(index) : m_rowHeight;
  }

  /** Keys don't scroll while they move the selection. */
  override OnKeyDown(event: KeyEvent): boolean {
    return !this.m_listView!.IsArrowKeySelectionNavigationEnabled && super.OnKeyDown(event);
  }

  override _OnDestroy(): void {
    this.m_heightFunction = null;
    this.m_listView = null;
    super._OnDestroy();
  }
}
