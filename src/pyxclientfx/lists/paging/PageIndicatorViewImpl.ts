import type { PackedColor } from '../../core/colors';
import { ColorScheme } from '../../theming/ColorScheme';
import { HorizontalScrollView } from '../../views/scrolling/HorizontalScrollView';
import { View } from '../../views/View';
import type { PageIndicatorView } from './PageIndicatorView';

/** How many dots show without scrolling. */
export const VISIBLE_PAGES = 20;

/** The strip of dots within a page indicator. */
export class PageIndicatorViewImpl extends HorizontalScrollView {
  m_currentPage: number;
  private m_inactiveIndicatorColor: PackedColor;
  private m_activeIndicatorColor: PackedColor;
  /** The width that each page takes: a dot and the gap before it. */
  m_indicatorBlockSize: number;
  m_indicatorPadding: number;
  /** The indicator that the strip belongs to; null once that is destroyed. */
  PageIndicatorView: PageIndicatorView | null;

  override _InitFields(): void {
    super._InitFields();
    this.m_currentPage = 0;
    this.m_inactiveIndicatorColor = ColorScheme.Current.PageIndicatorInactiveColor;
    this.m_activeIndicatorColor = ColorScheme.Current.PageIndicatorActiveColor;
    this.m_indicatorBlockSize = 20;
    this.m_indicatorPadding = 10;
    this.PageIndicatorView = null;
  }

  private get _PageCount(): number {
    return this.PageIndicatorView?.GetPageCount() ?? 0;
  }

  /** The dots without the spacer that follows them. */
  private get _Dots(): View[] {
    return this.m_views.slice(0, this._PageCount);
  }

  /** Makes a dot for each page, all of them inactive. */
  RebuildDots(): void {
    this.RemoveAllViews();
    for (let page = 0; page < this._PageCount; page++) this._AddDot(page);
    if (this._PageCount > 0) this._AddSpacer();
  }

  SetCurrentPage(page: number): void {
    this._Dots[this.m_currentPage]?.SetBackgroundColor(this.m_inactiveIndicatorColor);
    this.m_currentPage = page;
    this._Dots[page]?.SetBackgroundColor(this.m_activeIndicatorColor);
    this.ScrollToCurrentPage();
  }

  SetActiveColor(color: PackedColor): void {
    this.m_activeIndicatorColor = color;
    this._Dots[this.m_currentPage]?.SetBackgroundColor(color);
  }

  SetInactiveColor(color: PackedColor): void {
    this.m_inactiveIndicatorColor = color;
    this._Dots.forEach((dot, page) => {
      if (page !== this.m_currentPage) dot.SetBackgroundColor(color);
    });
  }

  /** Scrolls the current dot to the middle, unless it is already visible and not next to an edge. */
  ScrollToCurrentPage(): void {
    if (this._PageCount <= VISIBLE_PAGES || this.m_currentPage === 0) {
      this.ScrollToHorizontalOffset(0);
      return;
    }
    const block = this.m_indicatorBlockSize;
    const width = this.GetWidth();
    const centre = this.m_currentPage * block + block / 2;
    const lower = this.GetScrollOffset() + block;
    const upper = lower + width - 2 * block;
    if (centre - block / 2 > lower && centre + block / 2 < upper) return;
    this.ScrollToHorizontalOffset(centre - width / 2);
  }

  private _AddDot(page: number): void {
    const size = this.m_indicatorBlockSize - this.m_indicatorPadding;
    const dot = new View();
    dot._SetIndex(page);
    dot.RegisterPlatformTargetPressGestureListener();
    dot.OnPressGesture = () => {
      this.PageIndicatorView?.SetCurrentPage(page);
      this.PageIndicatorView?.OnIndicatorPressGesture();
      return true;
    };
    dot._Describe = () => ({ role: 'tab', name: String(page + 1), isSelected: page === this.m_currentPage });
    dot.SetBackgroundColor(this.m_inactiveIndicatorColor);
    dot.SetCornerRadius(size / 2);
    dot.SetDimensions(size, size);
    const previous = this.m_views.at(-1);
    if (previous) dot.LeftTopCorner().Align(previous.RightTopCorner(), this.m_indicatorPadding);
    else dot.LeftTopCorner().Align(this.LeftTopCorner(), this.m_indicatorPadding, false, this.m_indicatorPadding);
    this.AddView(dot);
  }

  /** Adds a margin after the last dot, where the scrolled content would otherwise end. */
  private _AddSpacer(): void {
    const spacer = new View();
    spacer.SetDimensions(1, 1);
    spacer.LeftTopCorner().Align(this.m_views.at(-1)!.RightTopCorner(), this.m_indicatorPadding - 1);
    this.AddView(spacer);
  }
}
