import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import type { View } from '../../views/View';
import type { PagedHorizontalScrollView } from './PagedHorizontalScrollView';

const UNKNOWN = -1;

/** A pager for hosts without a native one: all pages lie side by side, each as large as the view. */
export class PagedScrollVariant extends HorizontalScrollView {
  /** The pager that creates the pages and is notified of page changes. */
  ScrollView: PagedHorizontalScrollView;
  m_pageCount: number;
  m_currentPage: number;
  /** The size at the last rebuild; -1 before the first. */
  m_lastSystemViewWidth: number;
  m_lastSystemViewHeight: number;
  /** The count that the pages were last built for. */
  private m_lastPageCount: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_pageCount = 0;
    this.m_currentPage = 0;
    this.m_lastSystemViewWidth = UNKNOWN;
    this.m_lastSystemViewHeight = UNKNOWN;
    this.m_lastPageCount = UNKNOWN;
  }

  constructor() {
    super();
    this.RequestLayoutChangedCallback();
  }

  SetPageCount(count: number): void {
    this.m_pageCount = count;
    this._Rebuild(false);
  }

  SetCurrentPage(page: number): void {
    this.m_currentPage = page;
    this._ScrollToPage(page);
    this.ScrollView.OnPageChanged(page);
  }

  GetCurrentPage(): number {
    return this.m_currentPage;
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    for (const page of this.m_views) page.SetDimensions(width, height);
    this._ScrollToPage(this.m_currentPage);
    this.Lifetime.Delay(0, () => this._Rebuild(true));
  }

  /** Whether the host has reported a size, and pages could be built for it. */
  _HasSize(): boolean {
    return this.m_lastSystemViewWidth !== UNKNOWN || this.m_lastSystemViewHeight !== UNKNOWN;
  }

  /** Rebuilds the pages if their number has changed. Nothing can be built before the first layout. */
  private _Rebuild(isLayoutPass: boolean): void {
    if (this.__destroyed || (!isLayoutPass && !this._HasSize())) return;
    this.m_lastSystemViewWidth = this.m_width;
    this.m_lastSystemViewHeight = this.m_height;
    if (this.m_pageCount === this.m_lastPageCount) return;
    this.m_lastPageCount = this.m_pageCount;
    this.RemoveAllViews();
    for (let page = 0; page < this.m_pageCount; page++) this._AddPage(this.ScrollView.CreatePageView(page));
    this._OnPagesBuilt();
    this._ScrollToPage(this.m_currentPage);
  }

  private _AddPage(page: View): void {
    const previous = this.m_views.at(-1);
    if (previous) page.AlignLeftToRight(previous);
    else page.AlignLeftToLeft(this);
    page.SetDimensions(this.m_width, this.m_height);
    this.AddView(page);
  }

  /** Called after new pages were built, before one of them is scrolled to. */
  _OnPagesBuilt(): void {}

  _ScrollToPage(page: number): void {
    this.ScrollToHorizontalOffset(page * this.m_width);
  }
}
