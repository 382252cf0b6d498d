/*
 * Shows equally sized tiles through a native grid and translates between item indexes, rows and
 * scroll offsets. Sizes and spacings are kept here in layout units and passed on to the native
 * grid or the existing cells, and the scroll and key methods calculate with the kept values. The
 * native grid chooses its columns itself, so _GetColumnsPerRow has to arrive at the same number;
 * row lookup, scrolling and vertical key moves depend on it. Requests for counts and tiles come
 * back through the methods at the end of the class, which pass them to the inherited item source
 * as section 0.
 */
import type { ViewContext } from '../core/contexts/ViewContext';
import { Borders } from '../core/enums';
import type { HostObject } from '../core/hostFunctions';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import type { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { CellListView, type NavigationKeys } from './CellListView';
import {
  getFirstVisibleGridPosition,
  getGridViewItemViewId,
  getPaddingTop,
  readTopOfFirstChild,
  setColumnWidth,
  setHorizontalSpacing,
  setVerticalSpacing,
  toDevicePixels,
} from './nativeLists';

/**
 * The native functions that GridView calls through PlatformViewProxy. This gives them their types
 * only; declareGridViewFunctions makes them known at run time, so a change to one needs the same
 * change in the other.
 */
export interface GridViewMethods {
  ScrollGridToBottom(): void;
  ScrollGridToTop(): void;
  ScrollGridToVerticalOffset(offset: number): void;
  SetTopPadding(padding: number): void;
  SetBottomPadding(padding: number): void;
  GridView_FlashScrollIndicators(): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends GridViewMethods {}
}

/** Equally sized tiles in rows and columns. */
export class GridView extends CellListView {
  static override readonly ViewType: number = 8;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiGridView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiGridView$PortableUiGridViewProxy';
  static override readonly ThemeList: ThemeListName = 's_gridViewThemes';
  static override readonly PortableUiAdapter: string = 'GridView';
  /**
   * The values are names of methods of this class, so renaming such a method breaks its key. The
   * inherited keys are spread first, so that the four arrows replace their entries.
   */
  static override readonly NavigationKeys: NavigationKeys = {
    ...CellListView.NavigationKeys,
    Up: 'SelectPreviousItemByColumn',
    Down: 'SelectNextItemByColumn',
    Left: 'SelectPreviousItem',
    Right: 'SelectNextItem',
  };

  m_rowHeight: number;
  m_columnWidth: number;
  m_minHorizontalSpacing: number;
  m_verticalSpacing: number;
  /**
   * Both paddings are kept here because ScrollItemIntoView subtracts them from the height.
   */
  private m_topPadding: number;
  private m_bottomPadding: number;

  /**
   * The defaults are set here because a field initializer would run after the base constructor and
   * overwrite what was set during it. The constructor reads m_columnWidth right after super().
   */
  override _InitFields(): void {
    super._InitFields();
    this.m_rowHeight = 1;
    this.m_columnWidth = 1;
    this.m_minHorizontalSpacing = 0;
    this.m_verticalSpacing = 0;
    this.m_topPadding = 0;
    this.m_bottomPadding = 0;
  }

  constructor(
    viewType: number | null = GridView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = GridView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // Gives the native grid the default width, so that both sides agree even if SetColumnWidth is
    // never called.
    setColumnWidth(this, toDevicePixels(this.m_columnWidth));
  }

  SetRowHeight(height: number): void {
    this.m_rowHeight = height;
    // _CreateItemCell gives the current height to new cells only, so the cells that exist already
    // have to be resized here.
    for (const cell of this.m_views) cell.SetHeight(height);
  }
  public GetRowHeight(): number {
    return this.m_rowHeight;
  }

  SetColumnWidth(width: number): void {
    this.m_columnWidth = width;
    for (const cell of this.m_views) cell.SetWidth(width);
    // Cells take layout units but the native grid takes device pixels: at density 2 a width of 150
    // is passed on as 300.
    setColumnWidth(this, toDevicePixels(width));
  }
  GetColumnWidth(): number {
    return this.m_columnWidth;
  }

  /** Sets the minimum gap between columns. Spare width is added to the gaps. */
  SetMinimumHorizontalSpacing(spacing: number): void {
    this.m_minHorizontalSpacing = spacing;
    setHorizontalSpacing(this, toDevicePixels(spacing));
  }
  GetMinimumHorizontalSpacing(): number {
    return this.m_minHorizontalSpacing;
  }

  SetVerticalSpacing(spacing: number): void {
    this.m_verticalSpacing = spacing;
    setVerticalSpacing(this, toDevicePixels(spacing));
  }
  public GetVerticalSpacing(): number {
    return this.m_verticalSpacing;
  }

  SetTopPadding(padding: number): void {
    this.m_topPadding = padding;
    PlatformViewProxy.SetTopPadding(this, padding);
  }
  SetBottomPadding(padding: number): void {
    this.m_bottomPadding = padding;
    PlatformViewProxy.SetBottomPadding(this, padding);
  }

  public UpdateSync(): void {
    this.Update();
  }

  override _CreateItemCell(itemView: View): ContainerView {
    return this._CreateCell(itemView, this.m_columnWidth, this.m_rowHeight);
  }
  /**
   * Returns -1 if the native grid has no id to give for the item.
   */
  override _FindCellId(index: number): number {
    return getGridViewItemViewId(this, index) ?? -1;
  }

  // Scrolling

  override ScrollToTop(): void {
    PlatformViewProxy.ScrollGridToTop(this);
  }
  override ScrollToBottom(): void {
    PlatformViewProxy.ScrollGridToBottom(this);
  }
  ScrollToVerticalOffset(offset: number): void {
    PlatformViewProxy.ScrollGridToVerticalOffset(this, offset);
  }
  FlashScrollIndicators(): void {
    PlatformViewProxy.GridView_FlashScrollIndicators(this);
  }

  /** How far the rows are scrolled, in layout units. */
  GetScrollOffset(): number {
    // Full rows above the first visible one count as whole steps, and the part of that row which
    // is scrolled away makes its top negative. The top is in device pixels and includes the
    // padding, which is taken off first. With a step of 55, density 2 and a padding of 40 pixels,
    // row 2 with its top at pixel 0 gives 2 * 55 + 40 / 2 = 130.
    const scrolledRows = this._GetRowForIndex(getFirstVisibleGridPosition(this) ?? 0);
    const topOfNext = readTopOfFirstChild(this) - (getPaddingTop(this) ?? 0);
    return scrolledRows * this._GetRowStep() - topOfNext / shared.s_displayDensity;
  }

  override ScrollItemIntoView(index: number, _sectionIndex = 0): void {
    const step = this._GetRowStep();
    const top = this._GetRowForIndex(index) * step;
    const scrollOffset = this.GetScrollOffset();
    // Rows come to rest between the paddings, so only this part of the height counts as visible.
    const height = this.GetHeight() - this.m_topPadding - this.m_bottomPadding;
    // A row that lies fully in view causes no scrolling. For a height of 300 without paddings and
    // a step of 55, row 5 ends at 330, so the grid scrolls to 275 + 82.5 - 300 = 57.5, where half
    // a step of row 6 shows.
    if (top < scrollOffset) this.ScrollToVerticalOffset(top);
    // Scrolls half a row further, to show that the grid continues.
    else if (top + step > scrollOffset + height) this.ScrollToVerticalOffset(top + 1.5 * step - height);
  }

  /** Includes the spacing as the native grid shows it, in whole device pixels. */
  private _GetRowStep(): number {
    return this.m_rowHeight + toDevicePixels(this.m_verticalSpacing) / shared.s_displayDensity;
  }

  /** Matches the native grid, which has no spacing after the last column. */
  private _GetColumnsPerRow(): number {
    // A row of n columns has n - 1 gaps, so one gap is added to the width below to make each
    // column count as a full step.
    const step = this.m_columnWidth + this.m_minHorizontalSpacing;
    // The mask holds one bit for each side that has a border, and only the left and right ones
    // take away width.
    const borderCount = [Borders.Left, Borders.Right].filter((side) => this.m_borderWidthMask & side).length;
    const width = this.GetWidth() - borderCount * this.m_borderWidth;
    // The result is 0 if not even one column fits, or if width and spacing are both 0, where the
    // division would fail. Callers must be ready for 0.
    return step > 0 ? Math.floor((width + this.m_minHorizontalSpacing) / step) : 0;
  }

  private _GetRowForIndex(index: number): number {
    // At least one column is assumed, because dividing by 0 would give NaN or Infinity as the row.
    return Math.floor(index / Math.max(1, this._GetColumnsPerRow()));
  }

  // Keyboard navigation between rows

  override SelectPreviousItemByColumn(): void {
    const { index } = this.GetLastSelectedItem();
    // Without a selection the index is negative and so is the result, which leaves nothing
    // selected. In the first row the tile stays selected.
    const above = index - this._GetColumnsPerRow();
    this._SelectAndShow(above < 0 ? index : above);
  }
  override SelectNextItemByColumn(): void {
    const { index } = this.GetLastSelectedItem();
    // Without a selection, Down starts at the first item. If the grid is empty, the check below
    // fails for 0 as well and the negative index is kept.
    const below = index < 0 ? 0 : index + this._GetColumnsPerRow();
    // The selection moves straight down or not at all: from item 5 of 8 in three columns the
    // target would be 8, so it stays at 5 although the next row holds items 6 and 7.
    this._SelectAndShow(below < this.GetItemCount() ? below : index);
  }

  /** Returns the number of items in the fully visible rows. */
  override _GetPage(): number {
    const rows = this.m_rowHeight > 0 ? Math.floor(this.GetHeight() / this.m_rowHeight) : 0;
    return rows * this._GetColumnsPerRow();
  }

  // Methods that native grids call by name

  public _PortableUiGridViewAdapter_getCount(): number {
    return this._GetItemCount(0);
  }
  /** The missing final "e" is intended: native grids call it by this name. */
  public _PortableUiGridViewAdapter_getItemViewTyp(position: number): number {
    return this._GetItemType(position);
  }
  /**
   * The position is also the item's index, since the grid has a single section.
   */
  public _PortableUiGridViewAdapter_getView(position: number, existingViewId: number): HostObject | null {
    return this._GetItemViewTarget(position, existingViewId, 0);
  }
  /**
   * This and the next method answer the same two requests for native grids that use another set of
   * names.
   */
  public _PyxClientFxPortableUiCollectionViewProxy_getItemCount(): number {
    return this._GetItemCount(0);
  }
  public _PyxClientFxPortableUiCollectionViewProxy_getItemView(position: number, viewId: number): HostObject | null {
    return this._GetItemViewTarget(position, viewId, 0);
  }
}

/**
 * Registers the native functions with the types of their arguments. The names must match both
 * GridViewMethods and the calls in the class.
 */
export function declareGridViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(GridView, 'ScrollGridToBottom');
  PlatformViewProxy.DeclareFunction(GridView, 'ScrollGridToTop');
  PlatformViewProxy.DeclareFunction(GridView, 'ScrollGridToVerticalOffset', 'int');
  PlatformViewProxy.DeclareFunction(GridView, 'SetTopPadding', 'int');
  PlatformViewProxy.DeclareFunction(GridView, 'SetBottomPadding', 'int');
  PlatformViewProxy.DeclareFunction(GridView, 'GridView_FlashScrollIndicators');
}
