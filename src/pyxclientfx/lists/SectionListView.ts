import type { ViewContext } from '../core/contexts/ViewContext';
import type { HostObject } from '../core/hostFunctions';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../theming/themes/themeState';
import { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { listen } from './adapterItems';
import { RowListView } from './RowListView';
import type { IndexDescriptor } from './SelectedItems';

export interface SectionListViewMethods {
  ScrollToPosition(position: number): void;
  GetScrollOffset(): number;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends SectionListViewMethods {}
}

const RowType = { Item: 0, Header: 1, Footer: 2 } as const;

/** A row of the native list, by what it shows. The index counts the items of the section; a header has -1. */
interface Row extends IndexDescriptor {
  type: number;
}

/**
 * A list of sections, each with its items between a header and a footer row. The native list sees all rows as one
 * sequence. Header and footer rows exist only while their height is not 0.
 */
export class SectionListView extends RowListView {
  static override readonly ViewType: number = 17;
  static override readonly ThemeList: ThemeListName = 's_sectionListViewThemes';
  static override readonly PortableUiAdapter: string = 'SectionListView';

  /** By position among all rows. */
  private m_customRowHeight: Map<number, number>;
  m_sectionHeaderHeight: number;
  m_sectionFooterHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_customRowHeight = new Map();
    this.m_sectionHeaderHeight = 0;
    this.m_sectionFooterHeight = 0;
  }

  constructor(
    viewType: number | null = SectionListView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = SectionListView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  // Heights

  /** Shown rows change with the next `Update`. */
  SetSectionHeaderHeight(height: number): void {
    this.m_sectionHeaderHeight = height;
  }
  GetSectionHeaderHeight(): number {
    return this.m_sectionHeaderHeight;
  }
  /** Shown rows change with the next `Update`. */
  SetSectionFooterHeight(height: number): void {
    this.m_sectionFooterHeight = height;
  }
  GetSectionFooterHeight(): number {
    return this.m_sectionFooterHeight;
  }

  /** Sets the height of the row at this position among all rows, from the next `Update` on. 0 restores the default. */
  SetCustomRowHeight(position: number, height: number): void {
    this.m_customRowHeight.set(position, height);
  }
  public GetCustomRowHeight(position: number): number | undefined {
    return this.m_customRowHeight.get(position);
  }
  /** Shown rows change with the next `Update`. */
  ClearCustomRowHeights(): void {
    this.m_customRowHeight.clear();
  }
  private _HeightForIndex(position: number): number {
    return this.m_customRowHeight.get(position) || this.m_rowHeight;
  }

  // The sequence of rows

  private get _HeadersPerSection(): number {
    return this.m_sectionHeaderHeight === 0 ? 0 : 1;
  }
  private get _FootersPerSection(): number {
    return this.m_sectionFooterHeight === 0 ? 0 : 1;
  }

  private _CountRows(section: number): number {
    return this._HeadersPerSection + this.GetItemCount(section) + this._FootersPerSection;
  }

  private _Locate(position: number): Row {
    let sectionIndex = 0;
    let offset = position;
    while (sectionIndex < this.m_sectionCount - 1 && offset >= this._CountRows(sectionIndex)) {
      offset -= this._CountRows(sectionIndex);
      sectionIndex++;
    }
    const index = offset - this._HeadersPerSection;
    if (index < 0) return { type: RowType.Header, sectionIndex, index };
    const isFooter = this._FootersPerSection === 1 && index === this.GetItemCount(sectionIndex);
    return { type: isFooter ? RowType.Footer : RowType.Item, sectionIndex, index };
  }

  override _GetRowOfItem(index: number, sectionIndex: number): number {
    if (index < 0 && !this._HeadersPerSection) return -1;
    let row = this._HeadersPerSection + index;
    for (let section = 0; section < sectionIndex; section++) row += this._CountRows(section);
    return row;
  }

  /** Returns the number of rows in all sections, including headers and footers. */
  override _GetItemCount(_section: number): number {
    return this.m_totalItemCount + this.m_sectionCount * (this._HeadersPerSection + this._FootersPerSection);
  }
  override _GetItemType(position: number): number {
    return this._Locate(position).type;
  }

  // The views of rows

  override _GetItemViewTarget(position: number, viewId: number, _section: number): HostObject | null {
    if (this.__destroyed) return null;
    const row = this._Locate(position);
    const cell = this._FindCellToReuse(viewId);
    if (row.type === RowType.Item) return this._ShowItem(row, position, cell);
    if (!cell) {
      return row.type === RowType.Header
        ? this._GetSectionHeaderViewTarget(row.sectionIndex)
        : this._GetSectionFooterViewTarget(row.sectionIndex);
    }
    const view = ContainerView.ObtainSystemLayoutContainerViewContent(cell);
    if (row.type === RowType.Header) this._ShowHeader(view, row.sectionIndex);
    else this.ConfigureSectionFooterView(view, row.sectionIndex);
    view.m_index = position;
    return cell.GetPlatformTarget();
  }

  /** Unlike the other lists, this one doesn't pass `isSelected`: the hook has to look it up. */
  private _ShowItem({ index, sectionIndex }: Row, position: number, usedCell: View | null): HostObject | null {
    const height = this._HeightForIndex(position);
    const cell = usedCell ?? this._CreateCell(listen(this, this.CreateItemView()), null, height);
    const view = ContainerView.ObtainSystemLayoutContainerViewContent(cell);
    if (usedCell && view.GetHeight() !== height) {
      view.SetHeight(height);
      if (cell !== view) cell.SetHeight(height);
    }
    this.ConfigureItemView(view, index, sectionIndex);
    this._RegisterItemView(index, sectionIndex, view);
    view.m_index = position;
    return cell.GetPlatformTarget();
  }

  override _CreateItemCell(itemView: View): ContainerView {
    return this._CreateCell(itemView, null, this.m_rowHeight);
  }

  private _ShowHeader(view: View, section: number): void {
    this.ConfigureSectionHeaderView(view, section, this.IsItemSelected(-1, section));
    this._RegisterItemView(-1, section, view);
  }

  override _GetSectionHeaderViewTarget(section: number): HostObject | null {
    if (this.__destroyed) return null;
    const view = listen(this, this.CreateSectionHeaderView());
    const cell = this._CreateCell(view, null, this.m_sectionHeaderHeight);
    this._ShowHeader(view, section);
    return cell.GetPlatformTarget();
  }

  override _GetSectionFooterViewTarget(section: number): HostObject | null {
    if (this.__destroyed) return null;
    const view = this.CreateSectionFooterView();
    const cell = this._CreateCell(view, null, this.m_sectionFooterHeight);
    this.ConfigureSectionFooterView(view, section);
    return cell.GetPlatformTarget();
  }

  // Scrolling

  GetScrollOffset(): number {
    return PlatformViewProxy.GetScrollOffset(this) ?? 0;
  }
  override ScrollItemIntoView(index: number, sectionIndex = 0): void {
    const row = this._GetRowOfItem(index, sectionIndex);
    if (row >= 0) PlatformViewProxy.ScrollToPosition(this, row);
  }

  // Settings for other hosts

  /** Does nothing on this host. */
  public SetIndexTitles(_titles: string[]): void {}
  /** Does nothing on this host. */
  public SetIndexSections(_sections: number[]): void {}
  /** Does nothing on this host. Set `SelectionLimit` instead. */
  public EnableMultipleSelection(): void {}
  /** Does nothing on this host. Set `SelectionLimit` instead. */
  public DisableMultipleSelection(): void {}
  /** Does nothing on this host. Set `SelectItemsOnViewPressGesture` instead. */
  public EnableSelection(): void {}
  /** Does nothing on this host. Set `SelectItemsOnViewPressGesture` instead. */
  public DisableSelection(): void {}

  // Keyboard navigation. It skips headers, except the very first one and those of empty sections.

  override SelectFirstItem(): void {
    this.ScrollToTop();
    this._SelectFound(this._FindItemFrom(0, 1));
  }
  override SelectLastItem(): void {
    this.ScrollToBottom();
    this._SelectFound(this._FindItemFrom(this.m_sectionCount - 1, -1));
  }

  override SelectPreviousItem(): void {
    const { index, sectionIndex } = this._GetStartOfStep();
    if (index > 0) this._StepTo({ index: index - 1, sectionIndex });
    else this._StepTo(this._FindItemFrom(sectionIndex - 1, -1) ?? this._FindTop());
  }
  override SelectNextItem(): void {
    const { index, sectionIndex } = this._GetStartOfStep();
    if (index + 1 < this.GetItemCount(sectionIndex)) this._StepTo({ index: index + 1, sectionIndex });
    else this._StepTo(this._FindItemFrom(sectionIndex + 1, 1) ?? this._FindItemFrom(sectionIndex, -1));
  }

  override SelectPreviousItemByPage(): void {
    let { index, sectionIndex } = this._GetStartOfStep();
    index = Math.max(0, index) - this._GetPage();
    while (index < 0 && sectionIndex > 0) index += this.GetItemCount(--sectionIndex);
    const isItem = this.GetItemCount(sectionIndex) > 0;
    this._StepTo(isItem ? { index: Math.max(0, index), sectionIndex } : this._FindItemFrom(sectionIndex, 1));
  }
  override SelectNextItemByPage(): void {
    let { index, sectionIndex } = this._GetStartOfStep();
    index = Math.max(0, index) + this._GetPage();
    while (index >= this.GetItemCount(sectionIndex) && sectionIndex < this.m_sectionCount - 1) {
      index -= this.GetItemCount(sectionIndex++);
    }
    const isItem = index < this.GetItemCount(sectionIndex);
    this._StepTo(isItem ? { index, sectionIndex } : this._FindItemFrom(sectionIndex, -1));
  }

  private _StepTo(item: IndexDescriptor | null): void {
    this._SelectFound(item);
    this._ScrollToLastSelectedItem();
  }

  private _SelectFound(item: IndexDescriptor | null): void {
    if (item) this.SelectItem(item.index, item.sectionIndex, true);
  }

  /** The first header or, in a list without headers, the first item. */
  private _FindTop(): IndexDescriptor | null {
    const hasHeader = this._HeadersPerSection > 0 && this.m_sectionCount > 0;
    return hasHeader ? { index: -1, sectionIndex: 0 } : this._FindItemFrom(0, 1);
  }

  /** Returns the last selected item or, if there is none, the position before the first item. */
  private _GetStartOfStep(): IndexDescriptor {
    const { index, sectionIndex } = this.GetLastSelectedItem();
    return { index, sectionIndex: Math.max(0, sectionIndex) };
  }

  /** The first item (going down) or the last one (going up) of the nearest section that has any row to select. */
  private _FindItemFrom(section: number, direction: 1 | -1): IndexDescriptor | null {
    for (
      let sectionIndex = section;
      sectionIndex >= 0 && sectionIndex < this.m_sectionCount;
      sectionIndex += direction
    ) {
      const count = this.GetItemCount(sectionIndex);
      if (count > 0) return { index: direction > 0 ? 0 : count - 1, sectionIndex };
      if (this._HeadersPerSection) return { index: -1, sectionIndex };
    }
    return null;
  }
}

export function declareSectionListViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(SectionListView, 'ScrollToPosition', 'int');
  PlatformViewProxy.DeclareFunction(SectionListView, 'GetScrollOffset', '', null, 'int');
}
