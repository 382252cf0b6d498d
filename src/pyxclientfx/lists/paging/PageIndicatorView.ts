import { type PackedColor, packColor } from '../../core/colors';
import type { ViewContext } from '../../core/contexts/ViewContext';
import { Cursor } from '../../core/enums';
import type { ThemeListName } from '../../theming/themes/themeState';
import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import { View } from '../../views/View';
import { PageIndicatorViewImpl, VISIBLE_PAGES } from './PageIndicatorViewImpl';

/** A row of dots, one per page, with the current one highlighted. Pressing a dot makes its page current. */
export class PageIndicatorView extends View {
  static override readonly ViewType: number = 23;
  static override readonly PlatformViewClass: string = HorizontalScrollView.PlatformViewClass;
  static override readonly PlatformViewProxyClass: string = HorizontalScrollView.PlatformViewProxyClass;
  static override readonly ThemeList: ThemeListName = 's_pageIndicatorThemes';

  private m_pageCount: number;
  /** The dots; null once the indicator is destroyed. */
  m_impl: PageIndicatorViewImpl | null;

  /** Creates the dots early, so that themes can colour them during the indicator's construction. */
  override _InitFields(): void {
    super._InitFields();
    this.m_pageCount = 0;
    this.m_impl = new PageIndicatorViewImpl();
    this.m_impl.PageIndicatorView = this;
  }

  constructor(
    viewType: number | null = PageIndicatorView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = PageIndicatorView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    const dots = this.m_impl!;
    this._AddView(dots);
    this.SetHeight(dots.m_indicatorBlockSize + dots.m_indicatorPadding);
    this.SetWidth(dots.m_indicatorBlockSize * VISIBLE_PAGES);
    this.SetCursor(Cursor.Pointer);
    this.RequestLayoutChangedCallback();
  }

  /** Called after a press on a dot has made its page current. */
  OnIndicatorPressGesture(): void {}

  /** Recreates the dots, all inactive. Call `SetCurrentPage` afterwards to highlight the current one. */
  SetPageCount(count: number): void {
    this.m_pageCount = count;
    if (!this.m_impl) return;
    this.m_impl.RebuildDots();
    const { m_indicatorBlockSize, m_indicatorPadding } = this.m_impl;
    this.SetWidth(m_indicatorBlockSize * Math.min(count, VISIBLE_PAGES) + m_indicatorPadding);
  }

  GetPageCount(): number {
    return this.m_pageCount;
  }

  SetCurrentPage(page: number): void {
    this.m_impl?.SetCurrentPage(page);
  }

  GetCurrentPage(): number {
    return this.m_impl?.m_currentPage ?? 0;
  }

  SetActiveColor(redOrPacked: PackedColor, green?: number, blue?: number, alpha?: number): void {
    this.m_impl?.SetActiveColor(packColor(redOrPacked, green, blue, alpha));
  }

  SetInactiveColor(redOrPacked: PackedColor, green?: number, blue?: number, alpha?: number): void {
    this.m_impl?.SetInactiveColor(packColor(redOrPacked, green, blue, alpha));
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    super._OnLayoutChanged(left, top, width, height);
    this.m_impl?.ScrollToCurrentPage();
  }

  override _OnDestroy(): void {
    if (this.m_impl) this.m_impl.PageIndicatorView = null;
    this.m_impl = null;
    super._OnDestroy();
  }
}
