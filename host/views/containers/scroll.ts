import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { HorizontalScrollViewMethods } from '../../../src/pyxclientfx/views/scrolling/HorizontalScrollView';
import type { VerticalScrollViewMethods } from '../../../src/pyxclientfx/views/scrolling/VerticalScrollView';
import { callScripts } from '../../bridge/scripts';
import { NativeView } from '../NativeView';
import { PortableUiViewGroup } from '../PortableUiViewGroup';
import type { ViewHost } from '../ViewHost';

const SCROLLED = 15;
const SHORTEST_THUMB = 24;

/** A view whose content may be longer than itself on one axis. It stops at both ends of the content. */
export class ScrollingView extends NativeView {
  /** How far the content is moved, in layout units. */
  offset = 0;
  isScrollingEnabled = true;
  isScrollBarVisible = true;
  #length = 0;
  #isCheckQueued = false;
  #isReportQueued = false;

  constructor(
    host: ViewHost,
    id: number,
    readonly axis: 'horizontal' | 'vertical',
  ) {
    super(host, id);
    this[axis].isOpenEnded = true;
  }

  /** The end of the last child; a group without a length of its own ends where its last child does. */
  get contentLength(): number {
    const start = this.#solved(this).start;
    const ends = this.children.flatMap((child) => [child, ...(growsWithContent(child) ? child.children : [])]);
    return Math.max(0, ...ends.map((view) => this.#solved(view).end - start));
  }

  get largestOffset(): number {
    return Math.max(0, this.contentLength - this.#solved(this).length);
  }

  /** The scroll bar's thumb, and how far it can travel; null while there is none. */
  get thumb(): { start: number; length: number; travel: number } | null {
    const { largestOffset } = this;
    if (!this.isScrollBarVisible || !this.isScrollingEnabled || largestOffset === 0) return null;
    const track = this.#solved(this).length;
    const length = Math.max(SHORTEST_THUMB, (track * track) / (track + largestOffset));
    const travel = Math.max(0, track - length);
    return { start: (travel * this.offset) / largestOffset, length, travel };
  }

  /** Returns a point's coordinate on the scrolling axis. */
  along({ x, y }: { x: number; y: number }): number {
    return this.axis === 'horizontal' ? x : y;
  }

  /** Scrolls along the view's axis as a user does, and returns whether it moved. */
  scrollAlong(distance: number): boolean {
    return this.axis === 'horizontal' ? this.scrollBy(distance, 0) : this.scrollBy(0, distance);
  }

  override get scrollOffset(): { x: number; y: number } {
    return this.axis === 'horizontal' ? { x: this.offset, y: 0 } : { x: 0, y: this.offset };
  }

  /** Scrolls to an offset, clamped to the content, and reports it once the scripts are idle. */
  scrollTo(offset: number): boolean {
    const reached = Math.min(Math.max(0, offset), this.largestOffset);
    if (reached === this.offset) return false;
    this.offset = reached;
    this.looksChanged();
    if (!this.#isReportQueued) this.later(() => this.#report());
    this.#isReportQueued = true;
    return true;
  }

  override scrollBy(x: number, y: number): boolean {
    return this.isScrollingEnabled && this.scrollTo(this.offset + this.along({ x, y }));
  }

  override addChild(child: NativeView): void {
    super.addChild(child);
    if (child instanceof PortableUiViewGroup) child.clipsChildren = false;
  }

  override removeChild(child: NativeView): void {
    super.removeChild(child);
    this.contentMoved();
  }

  /** Clamps the offset when the content has become shorter. */
  override contentMoved(): void {
    this.looksChanged();
    if (this.#isCheckQueued || this.offset === 0) return;
    this.#isCheckQueued = true;
    this.later(() => {
      this.#isCheckQueued = false;
      this.scrollTo(this.offset);
    });
  }

  /** A view that has become longer leaves less to scroll, although its content has not moved. */
  override reportLayout(): void {
    super.reportLayout();
    if (this.offset > 0) this.contentMoved();
    const { length } = this.#solved(this);
    if (length < this.#length) this.#keepFocusInSight(this.#length, length);
    this.#length = length;
  }

  /** The view has become shorter, for instance because the on-screen keyboard has opened for a field in it. */
  #keepFocusInSight(earlierLength: number, length: number): void {
    const { focused } = this.host.keyboard;
    if (!focused?.isWithin(this)) return;
    const start = this.along(focused.windowPosition) - this.along(this.windowPosition);
    const end = start + focused[this.axis].length;
    if (start < earlierLength && end > length) this.scrollTo(this.offset + Math.min(start, end - length));
  }

  #solved(view: NativeView) {
    const span = view[this.axis];
    this.host.layout.solve(span);
    return span;
  }

  #report(): void {
    this.#isReportQueued = false;
    const [x, y] = this.axis === 'horizontal' ? [this.offset, 0] : [0, this.offset];
    callScripts('__onPyxClientFxJsPlatformContextPointerEvent', SCROLLED, x, y, 0, this.id, 0, 0, 0);
  }
}

function growsWithContent(view: NativeView): boolean {
  return view instanceof PortableUiViewGroup && !view.clipsChildren;
}

export class PortableUiScrollView extends ScrollingView implements NativeViewOf<VerticalScrollViewMethods> {
  constructor(host: ViewHost, id: number) {
    super(host, id, 'vertical');
  }

  getScrollY(): number {
    return Math.round(this.offset * this.host.screen.density);
  }

  View_ScrollToTop(): void {
    this.scrollTo(0);
  }

  View_ScrollToBottom(): void {
    this.scrollTo(Number.POSITIVE_INFINITY);
  }

  View_ScrollScrollViewToVerticalOffset(offset: number): void {
    this.scrollTo(offset);
  }

  View_SetScrollingEnabled(isEnabled: number): void {
    this.isScrollingEnabled = isEnabled !== 0;
  }

  View_VerticalScrollView_SetVerticalScrollBarVisible(isVisible: boolean): void {
    this.isScrollBarVisible = isVisible;
    this.looksChanged();
  }

  View_VerticalScrollView_FlashScrollIndicators(): void {}
}

export class PortableUiHorizontalScrollView extends ScrollingView implements NativeViewOf<HorizontalScrollViewMethods> {
  constructor(host: ViewHost, id: number) {
    super(host, id, 'horizontal');
  }

  getScrollX(): number {
    return Math.round(this.offset * this.host.screen.density);
  }

  View_ScrollToLeft(): void {
    this.scrollTo(0);
  }

  View_ScrollToRight(): void {
    this.scrollTo(Number.POSITIVE_INFINITY);
  }

  View_ScrollToHorizontalOffset(offset: number): void {
    this.scrollTo(offset);
  }

  View_HorizontalScrollView_SetHorizontalScrollBarVisible(isVisible: boolean): void {
    this.isScrollBarVisible = isVisible;
    this.looksChanged();
  }

  View_HorizontalScrollView_FlashScrollIndicators(): void {}
}
