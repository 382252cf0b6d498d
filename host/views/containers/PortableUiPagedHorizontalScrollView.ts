/*
 * Shows one page at a time and lets the user drag or key to the neighbouring ones, while scripts
 * supply the page views through adapter calls. Drags change `position` directly; releases, keys
 * and script requests go through `#turnTo`, which sets `currentPage`, creates and drops page views
 * around it and starts the glide. The glide then closes the gap between `position` and
 * `currentPage` frame by frame. An update from the scripts has to come first, because the page
 * count is 0 until then and every index is clamped to 0.
 */
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { PagingMethods } from '../../../src/pyxclientfx/lists/paging/PagedHorizontalScrollView';
import { NativeView } from '../NativeView';

const ADAPTER = '_PortableUiPagedHorizontalScrollViewAdapter_';
/** How far a page must be dragged, in pages, to be turned. */
const TURN = 0.2;
const FRAME_TIME = 16;
const GLIDE = 0.25;
const NEARLY = 0.002;

/**
 * The platform's pager: it shows one page and keeps the neighbouring pages ready. The scripts create pages on demand.
 */
export class PortableUiPagedHorizontalScrollView extends NativeView implements NativeViewOf<PagingMethods> {
  override isFocusable = true;
  override scrollsByMouseDrag = true;
  private pageCount = 0;
  private currentPage = 0;
  /** The scroll position in pages; a whole number at rest. */
  position = 0;
  #pages = new Map<number, NativeView>();
  #isDragged = false;
  /** Where the drag began. That is between two pages if it interrupted a turn. */
  #dragStart = 0;
  #isGliding = false;

  override get scrollOffset(): { x: number; y: number } {
    return { x: this.position * this.frame.width, y: 0 };
  }

  override scrollBy(x: number, y: number): boolean {
    // A drag starts only if it is more horizontal than vertical; once it has started, vertical
    // movement no longer ends it.
    if (!this.#isDragged && Math.abs(x) <= Math.abs(y)) return false;
    if (!this.#isDragged) this.#dragStart = this.position;
    // The width falls back to 1 so that a view without a width doesn't divide by zero.
    const position = this.#nearCurrent(this.position + x / (this.frame.width || 1));
    if (position !== this.position) this.#isDragged = true;
    this.#moveTo(position);
    return this.#isDragged;
  }

  override scrollEnded(): void {
    const dragged = this.#isDragged ? this.position - this.#dragStart : 0;
    // Cleared before turning, because `#glide` refuses to run during a drag. For example, a drag
    // from 2 to 2.3 on page 2 covers 0.3 pages and turns to page 3; one to 2.1 glides back to 2.
    this.#isDragged = false;
    this.turnBy(Math.abs(dragged) >= TURN ? Math.sign(dragged) : 0);
  }

  override keyPressed(key: string): boolean {
    const page = this.currentPage + ({ Left: -1, Right: 1 }[key] ?? 0);
    // Other keys leave the page as it is, and a step past either end fails the clamp, so both
    // report the key as unused.
    if (page === this.currentPage || page !== this.#existing(page)) return false;
    this.#turnTo(page);
    return true;
  }

  turnBy(pages: number): void {
    this.#turnTo(this.#existing(this.currentPage + pages));
  }

  View_PagedHorizontalScrollViewUpdate(): void {
    this.later(() => {
      // The keys are copied because `#dropPage` deletes from the map. All old pages go before the
      // new count is read, so none of them outlives the update.
      for (const page of [...this.#pages.keys()]) this.#dropPage(page);
      this.pageCount = this.call(`${ADAPTER}getCount`) as number;
      this.#turnTo(this.#existing(this.currentPage));
    });
  }

  View_PagedHorizontalScrollViewSetCurrentPage(page: number): void {
    this.later(() => this.#turnTo(this.#existing(page)));
  }

  #turnTo(page: number): void {
    const isNew = page !== this.currentPage;
    this.currentPage = page;
    // A long jump skips ahead, because the pages in between don't exist.
    this.#moveTo(Math.min(Math.max(this.position, page - 1), page + 1));
    this.#keepNearPages();
    // A running glide reads `currentPage` at each step and so heads for the new page by itself; a
    // second one would double the speed.
    if (!this.#isGliding) this.#glide();
    if (isNew && !this.isDestroyed) this.call(`${ADAPTER}onPageSelected`, 'Integer', page);
  }

  #keepNearPages(): void {
    const near = [this.currentPage, this.currentPage + 1, this.currentPage - 1];
    for (const page of [...this.#pages.keys()]) if (!near.includes(page)) this.#dropPage(page);
    for (const page of near) if (page >= 0 && page < this.pageCount && !this.#pages.has(page)) this.#makePage(page);
  }

  #makePage(page: number): void {
    const view = this.call(`${ADAPTER}instantiateItem`, 'Platform', page) as NativeView;
    view.View_LayoutSetLeftOffset(100 * page, true);
    this.#pages.set(page, view);
    this.addChild(view);
  }

  #dropPage(page: number): void {
    this.removeChild(this.#pages.get(page)!);
    this.#pages.delete(page);
    this.call(`${ADAPTER}destroyItem`, 'Boolean', page);
  }

  #glide(): void {
    const way = this.currentPage - this.position;
    this.#isGliding = !this.#isDragged && way !== 0;
    if (!this.#isGliding) return;
    // Each step covers a quarter of the remaining way: from one page away, 0.75 and then 0.5625
    // remain. It would never quite arrive, hence the jump to the exact page at the end.
    this.#moveTo(Math.abs(way) < NEARLY ? this.currentPage : this.position + way * GLIDE);
    this.later(() => this.#glide(), FRAME_TIME);
  }

  #moveTo(position: number): void {
    this.position = position;
    this.looksChanged();
  }

  #nearCurrent(position: number): number {
    const first = Math.max(0, this.currentPage - 1);
    // With no pages the inner minimum is -1, so the outer maximum keeps the position at 0.
    const last = Math.max(0, Math.min(this.pageCount - 1, this.currentPage + 1));
    return Math.min(Math.max(first, position), last);
  }

  /** Clamps a page index to the existing pages. */
  #existing(page: number): number {
    return Math.min(Math.max(0, page), Math.max(0, this.pageCount - 1));
  }
}
