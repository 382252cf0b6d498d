/*
 * Arranges a list's items in a grid by telling the base class how many columns there are, where
 * each begins and how far apart the lines are. The setters convert device pixels to layout units
 * and queue another pass, in which the base class reads these values again.
 */
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { GridViewMethods } from '../../../src/pyxclientfx/lists/GridView';
import { ItemsView } from './ItemsView';

/** A grid with as many equally wide columns as fit; the remaining width is spread between them. */
export class PortableUiGridView extends ItemsView implements NativeViewOf<GridViewMethods> {
  #columnWidth = 1;
  #leastGap = 0;
  #verticalSpacing = 0;

  protected override get columns(): number {
    // The last column needs no gap after it, so one gap is added to the width: with 340 of room,
    // columns of 100 and gaps of 10, 350 / 110 gives 3. The gap then widens to 20, and column 2
    // begins at 240.
    return Math.max(1, Math.floor((this.innerWidth + this.#leastGap) / (this.#columnWidth + this.#leastGap)));
  }

  protected override leftOf(column: number): number {
    const { columns } = this;
    const gap = columns > 1 ? (this.innerWidth - columns * this.#columnWidth) / (columns - 1) : 0;
    return column * (this.#columnWidth + gap);
  }

  protected override get spacing(): number {
    return this.#verticalSpacing;
  }

  protected override get isEven(): boolean {
    return true;
  }

  // In device pixels

  setColumnWidth(width: number): void {
    this.#columnWidth = Math.max(1, width / this.host.screen.density);
    this.contentMoved();
  }

  setHorizontalSpacing(spacing: number): void {
    this.#leastGap = spacing / this.host.screen.density;
    this.contentMoved();
  }

  setVerticalSpacing(spacing: number): void {
    this.#verticalSpacing = spacing / this.host.screen.density;
    this.contentMoved();
  }

  View_ScrollGridToTop(): void {
    this.scrollToward(() => 0);
  }

  View_ScrollGridToBottom(): void {
    this.scrollToward(() => this.largestOffset);
  }

  View_ScrollGridToVerticalOffset(offset: number): void {
    this.scrollToward(() => offset);
  }

  View_GridView_FlashScrollIndicators(): void {}
}
