/*
 * Turns the scripts' calls into scrolling and row heights of the base class, which keeps one item
 * per line. Scroll targets are passed as functions, because they are computed again once changed
 * items are known.
 */
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { ListViewMethods } from '../../../src/pyxclientfx/lists/ListView';
import type { RowListViewMethods } from '../../../src/pyxclientfx/lists/RowListView';
import type { SectionListViewMethods } from '../../../src/pyxclientfx/lists/SectionListView';
import { ItemsView } from './ItemsView';

/** Rows as wide as the list, each as high as its cell. */
export class PortableUiListView
  extends ItemsView
  implements NativeViewOf<RowListViewMethods & ListViewMethods & SectionListViewMethods>
{
  View_SetRowHeight(height: number): void {
    this.setLineHeight(height);
  }

  View_ScrollToTop(): void {
    this.scrollToward(() => 0);
  }

  View_ScrollToBottom(): void {
    // After items were added, the second evaluation finds the new end; a number computed here
    // would stop at the old one.
    this.scrollToward(() => this.largestOffset);
  }

  View_ScrollToVerticalOffset(offset: number): void {
    this.scrollToward(() => offset);
  }

  View_ScrollToVerticalOffsetPixels(offset: number): void {
    // At a density of 2, 300 device pixels become an offset of 150.
    this.scrollToward(() => offset / this.host.screen.density);
  }

  View_ScrollToPosition(position: number): void {
    this.scrollToPosition(position);
  }

  View_GetScrollOffset(): number {
    return Math.round(this.offset);
  }

  View_ListView_SetVerticalScrollBarVisible(isVisible: boolean): void {
    this.isScrollBarVisible = isVisible;
    this.looksChanged();
  }

  View_ListView_FlashScrollIndicators(): void {}
}
