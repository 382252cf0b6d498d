import type { ViewContext } from '../../core/contexts/ViewContext';
import { Exception } from '../../core/Exception';
import type { HostObject } from '../../core/hostFunctions';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import type { ThemeListName } from '../../theming/themes/themeState';
import { ContainerView } from '../../views/ContainerView';
import { alignEdges } from '../../views/helpers/edges';
import { View } from '../../views/View';
import type { PagedScrollVariant } from './PagedScrollVariant';

export interface PagingMethods {
  PagedHorizontalScrollViewUpdate(): void;
  PagedHorizontalScrollViewSetCurrentPage(page: number): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends PagingMethods {}
}

/**
 * Shows one page at a time; the user swipes from one to the next. The native pager decides which pages exist: it
 * requests those near the current page and destroys the others.
 */
export class PagedHorizontalScrollView extends View {
  static override readonly ViewType: number = 24;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiPagedHorizontalScrollView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiPagedHorizontalScrollView$PortableUiPagedHorizontalScrollViewProxy';
  static override readonly ThemeList: ThemeListName = 's_pagedHorizontalScrollViewThemes';
  static override readonly PortableUiAdapter: string = 'PagedHorizontalScrollView';

  /** On a host without a native pager: creates the scroll view that shows the pages. */
  static CreateVariant: (() => PagedScrollVariant) | null = null;

  private m_pageCount: number;
  /** As last set or reported. It is not clamped to the page count. */
  private m_currentPage: number;
  /** Shows the pages on a host without a native pager; null on one that has it. */
  private m_impl: PagedScrollVariant | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_pageCount = 0;
    this.m_currentPage = 0;
    this.m_impl = null;
  }

  constructor(
    viewType: number | null = PagedHorizontalScrollView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PagedHorizontalScrollView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    const variant = PagedHorizontalScrollView.CreateVariant?.();
    if (variant) this._ShowPagesIn(variant);
  }

  /** Creates the view of a page. Every pager must override it. */
  CreatePageView(_page: number): View {
    throw Exception.UnimplementedPureVirtualFunction;
  }

  /** Called when another page has become the current one. */
  OnPageChanged(_page: number): void {}

  SetPageCount(count: number): void {
    this.m_pageCount = count;
    if (this.m_impl) this.m_impl.SetPageCount(count);
    else PlatformViewProxy.PagedHorizontalScrollViewUpdate(this);
  }

  GetPageCount(): number {
    return this.m_pageCount;
  }

  /** Moves to a page; `OnPageChanged` follows when the native pager has turned to it. */
  SetCurrentPage(page: number): void {
    this.m_currentPage = page;
    if (this.m_impl) this.m_impl.SetCurrentPage(page);
    else PlatformViewProxy.PagedHorizontalScrollViewSetCurrentPage(this, page);
  }

  GetCurrentPage(): number {
    return this.m_impl ? this.m_impl.GetCurrentPage() : this.m_currentPage;
  }

  /** Only a desktop host turns pages by the arrow keys. */
  EnableFastScrolling(enable: boolean): void {
    this.m_impl?.EnableFastScrolling(enable);
  }

  override SetFocus(): boolean {
    return this.m_impl ? this.m_impl.SetFocus() : super.SetFocus();
  }

  private _ShowPagesIn(variant: PagedScrollVariant): void {
    this.m_impl = variant;
    variant.ScrollView = this;
    alignEdges(variant, this);
    this._AddView(variant);
  }

  // Requests from the native pager. They may arrive after the view has been destroyed.

  _PortableUiPagedHorizontalScrollViewAdapter_getCount(): number {
    return this.__destroyed ? 0 : this.m_pageCount;
  }

  /** The cell is not a regular child: the pager's themes don't apply to it, and its presses don't reach the pager. */
  _PortableUiPagedHorizontalScrollViewAdapter_instantiateItem(page: number): HostObject | null {
    if (this.__destroyed) return null;
    const cell = ContainerView.CreateSystemLayoutContainerView(this, this.CreatePageView(page));
    cell._SetIndex(page);
    this._PushView(cell);
    return cell.GetPlatformTarget();
  }

  _PortableUiPagedHorizontalScrollViewAdapter_destroyItem(page: number): boolean {
    const cell = this.m_views.find((view) => view._GetIndex() === page);
    if (cell) {
      cell._OnDestroy();
      this._SpliceView(cell);
    }
    return false;
  }

  _PortableUiPagedHorizontalScrollViewAdapter_onPageSelected(page: number): void {
    if (this.__destroyed) return;
    this.m_currentPage = page;
    this.OnPageChanged(page);
  }
}

export function declarePagingFunctions(): void {
  PlatformViewProxy.DeclareFunction(PagedHorizontalScrollView, 'PagedHorizontalScrollViewUpdate');
  PlatformViewProxy.DeclareFunction(PagedHorizontalScrollView, 'PagedHorizontalScrollViewSetCurrentPage', 'int');
}
