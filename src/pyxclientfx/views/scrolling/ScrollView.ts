import { nativeMethod } from '../../core/platform/nativeMethod';
import { shared } from '../../core/shared';
import { ContainerView } from '../ContainerView';
import type { View } from '../View';
import { IsSetFlag } from '../view/flags';

const DEFAULT_LINE_SIZE = 48;
/** In device pixels. */
const nativeGetters = {
  getScrollX: nativeMethod<[], number>('android.view.View', 'getScrollX', '', 'int'),
  getScrollY: nativeMethod<[], number>('android.view.View', 'getScrollY', '', 'int'),
};

/** The base class of the vertical and horizontal scroll views. Only the native view stores the scroll offset. */
export class ScrollView extends ContainerView {
  private m_scrollingLineSize: number;

  override _InitFields(): void {
    super._InitFields();
    this.m_scrollingLineSize = DEFAULT_LINE_SIZE;
  }

  /** Adds a view to the scrolled content. Returns the view even if it was refused because it has a parent. */
  override AddView<T extends View>(view: T): T {
    super.AddView(view);
    view._MarkSet(IsSetFlag.InScrollView);
    return view;
  }

  /** How far one arrow key scrolls. */
  GetScrollingLineSize(): number {
    return this.m_scrollingLineSize;
  }

  SetScrollingLineSize(size: number): void {
    this.m_scrollingLineSize = size;
  }

  /** One of the native view's scroll positions, in layout units. */
  _ReadScrollPosition(getter: keyof typeof nativeGetters): number {
    return (nativeGetters[getter](this) ?? 0) / shared.s_displayDensity;
  }
}
