import { callByName } from '../../bridge/scripts';
import { PortableUiScrollView, type ScrollingView } from '../../views/containers/scroll';
import type { RegionHost } from '../RegionHost';
import { NativeRegion } from './NativeRegion';
import { SidewaysScrollView } from './SidewaysScrollView';

/**
 * Scrolls its content up and down, or sideways once its delegate says so. This host also offers what the object model
 * leaves out, under the scripts' names.
 */
export class ScrollViewerRegion extends NativeRegion<ScrollingView> {
  constructor(owner: RegionHost) {
    super(owner, PortableUiScrollView);
  }

  /** To be called before anything else uses the region. */
  scrollSideways(): void {
    this.native.View_OnDestroy();
    this.native = this.create(SidewaysScrollView);
  }

  ScrollToTop(): void {
    this.native.scrollTo(0);
  }

  ScrollToLeft(): void {
    this.native.scrollTo(0);
  }

  ScrollToBottom(): void {
    this.native.scrollTo(Number.POSITIVE_INFINITY);
  }

  ScrollToRight(): void {
    this.native.scrollTo(Number.POSITIVE_INFINITY);
  }

  ScrollToVerticalOffset(offset: number): void {
    this.native.scrollTo(offset);
  }

  ScrollToHorizontalOffset(offset: number): void {
    this.native.scrollTo(offset);
  }

  GetScrollOffset(): number {
    return this.native.offset;
  }

  SetScrollingEnabled(isEnabled: boolean): void {
    this.native.isScrollingEnabled = isEnabled;
  }

  SetVerticalScrollBarVisible(isVisible: boolean): void {
    this.native.isScrollBarVisible = isVisible;
    this.native.looksChanged();
  }

  /** As the scripts spell it. */
  SetHorizontalScrollBarVisibile(isVisible: boolean): void {
    this.SetVerticalScrollBarVisible(isVisible);
  }

  ScrollViewEnablePaging(): void {
    if (!(this.native instanceof SidewaysScrollView)) return;
    this.native.hasPages = true;
    this.SetVerticalScrollBarVisible(false);
  }

  /** There is no callback slot for the end of a scroll, so the host calls the script view. */
  override report(method: string, args: readonly (string | number)[]): unknown {
    if (method !== 'OnHorizontalScrollEndedIos') return super.report(method, args);
    return callByName(this.native.id, method, 'Integer', args);
  }
}
