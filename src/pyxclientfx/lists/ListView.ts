/*
 * Shows a vertical list of equally high rows, one item to a row, and adds scroll offsets and
 * Ctrl+A to what RowListView provides. Because rows have no gaps, an item's top is its index times
 * m_rowHeight, and both GetScrollOffset and ScrollItemIntoView rest on this. Sizes and offsets are
 * in layout units unless a name says pixels; what the native list reports is in device pixels and
 * is converted by the display density.
 */
import type { ViewContext } from '../core/contexts/ViewContext';
import type { KeyEvent } from '../core/input/KeyEvent';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared, uiContext } from '../core/shared';
import type { ThemeListName } from '../theming/themes/themeState';
import type { ContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import { getFirstVisibleListPosition, readTopOfFirstChild } from './nativeLists';
import { RowListView } from './RowListView';

/**
 * These are types only. Each function also has to be registered in declareListViewFunctions.
 */
export interface ListViewMethods {
  ScrollToVerticalOffsetPixels(offset: number): void;
  SetRowHeight(height: number): void;
  ListView_SetVerticalScrollBarVisible(isVisible: boolean): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends ListViewMethods {}
}

/** A vertical list of rows of equal height. */
export class ListView extends RowListView {
  static override readonly ViewType: number = 6;
  static override readonly ThemeList: ThemeListName = 's_listViewThemes';
  static override readonly PortableUiAdapter: string = 'ListView';

  constructor(
    viewType: number | null = ListView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = ListView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
  }

  override SetRowHeight(height: number): void {
    super.SetRowHeight(height);
    // The native list must be told the height too, not just the base class.
    PlatformViewProxy.SetRowHeight(this, height);
  }

  override _CreateItemCell(itemView: View): ContainerView {
    // The null stands for no fixed width, so rows follow the width of the list.
    return this._CreateCell(itemView, null, this.m_rowHeight);
  }
  override _GetRowOfItem(index: number): number {
    return index;
  }

  // Scrolling

  /** Like `ScrollToVerticalOffset`, in device pixels. */
  ScrollToVerticalOffsetPixels(offset: number): void {
    PlatformViewProxy.ScrollToVerticalOffsetPixels(this, offset);
  }
  SetVerticalScrollBarVisible(isVisible: boolean): void {
    PlatformViewProxy.ListView_SetVerticalScrollBarVisible(this, isVisible);
  }
  /** Does nothing: this host's native list can always be scrolled. */
  SetScrollingEnabled(_enabled: boolean): void {}

  /** How far the list is scrolled, in layout units. */
  GetScrollOffset(): number {
    // A partly hidden first row has a negative top. For rows of 40 at density 2, position 3 with
    // its top at -20 pixels gives 3 * 40 + 20 / 2 = 130. Without a first row the position counts
    // as 0.
    const firstPosition = getFirstVisibleListPosition(this) ?? 0;
    return firstPosition * this.m_rowHeight - readTopOfFirstChild(this) / shared.s_displayDensity;
  }

  override ScrollItemIntoView(index: number, _sectionIndex = 0): void {
    const top = index * this.m_rowHeight;
    const scrollOffset = this.GetScrollOffset();
    const height = this.GetHeight();
    // A row that is fully visible stays where it is; one that is cut off above moves exactly to
    // the top.
    if (top < scrollOffset) this.ScrollToVerticalOffset(top);
    // Scrolls half a row further, to show that the list continues.
    else if (top + this.m_rowHeight > scrollOffset + height)
      this.ScrollToVerticalOffset(top + 1.5 * this.m_rowHeight - height);
  }

  // Keys

  override OnKeyDown(e: KeyEvent): boolean {
    // Other keys, and A without Ctrl, go to the inherited handling, which covers scrolling and
    // arrow selection.
    if (e.Code !== uiContext().Keyboard.KeyCodes.A || !e.IsCtrlPressed()) return super.OnKeyDown(e);
    this.SelectAllItems();
    return true;
  }
}

/**
 * The names must match ListViewMethods and the calls in the class.
 */
export function declareListViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(ListView, 'ScrollToVerticalOffsetPixels', 'int');
  PlatformViewProxy.DeclareFunction(ListView, 'SetRowHeight', 'int');
  PlatformViewProxy.DeclareFunction(ListView, 'ListView_SetVerticalScrollBarVisible', 'boolean');
}
