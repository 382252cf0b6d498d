import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { PagedScrollVariant } from './PagedScrollVariant';

interface IosPagingMethods {
  ScrollViewEnablePaging(): void;
  ScrollViewSetPageCount(count: number, width: number, height: number): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends IosPagingMethods {}
}

/** The pager of the iOS host, whose scroll view stops at pages by itself. */
export class PagedHorizontalScrollViewImplIos extends PagedScrollVariant {
  constructor() {
    super();
    PlatformViewProxy.ScrollViewEnablePaging(this);
  }

  override _OnPagesBuilt(): void {
    PlatformViewProxy.ScrollViewSetPageCount(this, this.m_pageCount, this.m_width, this.m_height);
  }

  /** A scroll may end between pages or beyond the last one, so the page may be fractional. */
  override OnHorizontalScrollEndedIos(offset: number): void {
    this.m_currentPage = offset / this.m_width;
    this.ScrollView.OnPageChanged(this.m_currentPage);
  }
}

export function declareIosPagingFunctions(): void {
  PlatformViewProxy.DeclareFunction(PagedHorizontalScrollViewImplIos, 'ScrollViewEnablePaging');
  PlatformViewProxy.DeclareFunction(PagedHorizontalScrollViewImplIos, 'ScrollViewSetPageCount', 'int, double, double');
}
