import { uiContext } from '../../core/shared';
import { PagedScrollVariant } from './PagedScrollVariant';

/** The pager of the desktop host. It derives the current page from the scroll offset, and snaps to whole pages. */
export class PagedHorizontalScrollViewImplWpf extends PagedScrollVariant {
  constructor() {
    super();
    this.Lifetime.Listen(uiContext(), 'PUP', (x, y) => this._OnContextPointerUpWpf(x, y));
  }

  /** Called for a pointer that is released anywhere. Returns false, so that other listeners see it too. */
  private _OnContextPointerUpWpf(x: number, y: number): boolean {
    if (this.IsPointInBounds(x, y) && !this.WasLastPointerDownFromTouch()) this._ScrollToPage(this.m_currentPage);
    return false;
  }

  /** Makes the arrow keys turn whole pages. */
  override EnableFastScrolling(enable: boolean): void {
    this.m_fastScrollingEnabled = enable;
  }

  override PageLeft(): void {
    if (this.m_currentPage > 0) this.SetCurrentPage(this.m_currentPage - 1);
  }

  override PageRight(): void {
    if (this.m_currentPage < this.m_pageCount - 1) this.SetCurrentPage(this.m_currentPage + 1);
  }

  /** A page is current once half of it shows. */
  override _OnScroll(xOffset: number, yOffset: number): void {
    super._OnScroll(xOffset, yOffset);
    if (!this._HasSize()) return;
    const page = Math.round(xOffset / this.m_width);
    if (page === this.m_currentPage) return;
    if (this.WasLastPointerDownFromTouch()) this._ScrollToPage(page);
    this.m_currentPage = page;
    this.ScrollView.OnPageChanged(page);
  }
}
