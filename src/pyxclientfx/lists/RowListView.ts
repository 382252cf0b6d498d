import type { HostObject } from '../core/hostFunctions';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
// Scroll views declare `ScrollToTop` and `ScrollToBottom` too. The last declaration wins, and hosts rely on that being
// the lists' one.
import '../views/scrolling/VerticalScrollView';
import { CellListView } from './CellListView';
import { getListViewItemViewId } from './nativeLists';

export interface RowListViewMethods {
  ScrollToBottom(): void;
  ScrollToTop(): void;
  /** Takes the distance from the top of the list's content, in layout units. */
  ScrollToVerticalOffset(offset: number): void;
  ListView_FlashScrollIndicators(): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends RowListViewMethods {}
}

/** The base class of the plain and the sectioned list, which both show rows in the host's native list. */
export abstract class RowListView extends CellListView {
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiListView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiListView$PortableUiListViewProxy';

  m_rowHeight: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_rowHeight = 0;
  }

  /** The position of an item among all rows of the native list, or -1 when it has no row. */
  abstract _GetRowOfItem(index: number, sectionIndex: number): number;

  /** The height of every row, in layout units. */
  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
  }
  GetRowHeight(): number {
    return this.m_rowHeight;
  }

  override ScrollToTop(): void {
    PlatformViewProxy.ScrollToTop(this);
  }
  override ScrollToBottom(): void {
    PlatformViewProxy.ScrollToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    PlatformViewProxy.ScrollToVerticalOffset(this, offset);
  }
  FlashScrollIndicators(): void {
    PlatformViewProxy.ListView_FlashScrollIndicators(this);
  }

  override _FindCellId(index: number, sectionIndex: number): number {
    const row = this._GetRowOfItem(index, sectionIndex);
    return row < 0 ? -1 : (getListViewItemViewId(this, row) ?? -1);
  }

  /** Returns the number of fully visible rows. */
  override _GetPage(): number {
    return this.m_rowHeight > 0 ? Math.floor(this.GetHeight() / this.m_rowHeight) : 0;
  }

  /** Never called. Use `OnItemSelected`. */
  public OnItemSelect(_row: number, _section: number): void {}
  /** Never called. Use `OnItemDeselected`. */
  public OnItemDeselect(_row: number, _section: number): void {}

  // Methods that native lists call by name

  _PortableUiListViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  _PortableUiListViewAdapter_getItemViewType(position: number): number {
    return this._GetItemType(position);
  }
  _PortableUiListViewAdapter_getView(position: number, existingViewId: number): HostObject | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  public _PyxClientFxPortableUiTableViewProxy_getSectionCount(): number {
    return this.GetSectionCount();
  }
  public _PyxClientFxPortableUiTableViewProxy_getItemCount(section: number): number {
    return this._GetItemCount(section);
  }
  public _PyxClientFxPortableUiTableViewProxy_getItemView(
    position: number,
    viewId: number,
    section: number,
  ): HostObject | null {
    return this._GetItemViewTarget(position, viewId, section);
  }
  _PyxClientFxPortableUiTableViewProxy_getSectionHeaderView(section: number): HostObject | null {
    return this._GetSectionHeaderViewTarget(section);
  }
  public _PyxClientFxPortableUiTableViewProxy_getSectionFooterView(section: number): HostObject | null {
    return this._GetSectionFooterViewTarget(section);
  }
}

export function declareRowListViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(RowListView, 'ScrollToBottom');
  PlatformViewProxy.DeclareFunction(RowListView, 'ScrollToTop');
  PlatformViewProxy.DeclareFunction(RowListView, 'ScrollToVerticalOffset', 'int');
  PlatformViewProxy.DeclareFunction(RowListView, 'ListView_FlashScrollIndicators');
}
