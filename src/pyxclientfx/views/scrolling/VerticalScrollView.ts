/*
 * Moves vertically scrolled content through the native view and maps navigation keys to the same
 * methods that scripts use. Relative steps start from the offset that the native view reports at
 * that moment, so a scroll by touch just before a key press is taken into account. Scrolling calls
 * go out through the platform proxy, while the offset comes back through `_ReadScrollPosition` of
 * the base class. A new proxy method needs its entry in the interface as well as in the declaring
 * function at the end.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { uiContext } from '../../core/shared';
import type { ThemeListName } from '../../theming/themes/themeState';
import type { View } from '../View';
import { ScrollView } from './ScrollView';

export interface VerticalScrollViewMethods {
  ScrollToBottom(): void;
  ScrollToTop(): void;
  /**
   * The longer name is the host's; scripts reach it through `ScrollToVerticalOffset`.
   */
  ScrollScrollViewToVerticalOffset(offset: number): void;
  SetScrollingEnabled(isEnabled: number): void;
  VerticalScrollView_FlashScrollIndicators(): void;
  VerticalScrollView_SetVerticalScrollBarVisible(isVisible: boolean): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  interface ViewMethods extends VerticalScrollViewMethods {}
}

/** A container whose content scrolls up and down, by touch, by script and by the navigation keys. */
export class VerticalScrollView extends ScrollView {
  static override readonly ViewType: number = 1;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiScrollView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiScrollView$PortableUiScrollViewProxy';
  static override readonly ThemeList: ThemeListName = 's_verticalScrollViewThemes';
  static override readonly PortableUiAdapter: string = 'VerticalScrollView';

  constructor(
    viewType: number | null = VerticalScrollView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = VerticalScrollView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // Lets the view take the focus, which it needs for the host to send it key presses.
    this.SetFocusable(true);
  }

  ScrollToTop(): void {
    PlatformViewProxy.ScrollToTop(this);
  }

  ScrollToBottom(): void {
    PlatformViewProxy.ScrollToBottom(this);
  }

  /** Scrolls to an offset in layout units; the native view stops at its ends. */
  ScrollToVerticalOffset(offset: number): void {
    PlatformViewProxy.ScrollScrollViewToVerticalOffset(this, offset);
  }

  SetScrollingEnabled(enabled: boolean): void {
    // The host function is declared with an `int` parameter, so the boolean travels as 1 or 0.
    // This governs scrolling by the user.
    PlatformViewProxy.SetScrollingEnabled(this, enabled ? 1 : 0);
  }

  SetVerticalScrollBarVisible(isVisible: boolean): void {
    PlatformViewProxy.VerticalScrollView_SetVerticalScrollBarVisible(this, isVisible);
  }

  FlashScrollIndicators(): void {
    PlatformViewProxy.VerticalScrollView_FlashScrollIndicators(this);
  }

  GetScrollOffset(): number {
    // The value is converted from device pixels to layout units, the unit that
    // `ScrollToVerticalOffset` takes, so the two can be combined without scaling.
    return this._ReadScrollPosition('getScrollY');
  }

  override GetVerticalScrollOffset(): number {
    return this.GetScrollOffset();
  }

  /** The visible height. It is cached only if the view requested layout reports; otherwise the host is asked. */
  private _GetPageSize(): number {
    // A height of 0 counts as not cached, and the host is asked.
    return this.m_height || this.GetHeight();
  }

  /**
   * Returns true for a key that it maps, even if the content is already at that end and does not
   * move. Left and Right fall to the default and return false, so they stay unhandled here, unlike
   * in the horizontal view, which also accepts Up and Down.
   */
  override OnKeyDown(e: KeyEvent): boolean {
    const keys = uiContext().Keyboard.KeyCodes;
    // Read once before the switch, so the relative cases share one starting point.
    const offset = this.GetVerticalScrollOffset();
    switch (e.Code) {
      case keys.Home:
        this.ScrollToTop();
        return true;
      case keys.End:
        this.ScrollToBottom();
        return true;
      case keys.PageUp:
        this.ScrollToVerticalOffset(offset - this._GetPageSize());
        return true;
      case keys.PageDown:
        // A page is the full visible height, with no overlap: from 48 in a view 300 high, the
        // target is 348. Past the end, the native view limits it.
        this.ScrollToVerticalOffset(offset + this._GetPageSize());
        return true;
      case keys.Up:
        this.ScrollToVerticalOffset(offset - this.GetScrollingLineSize());
        return true;
      case keys.Down:
        this.ScrollToVerticalOffset(offset + this.GetScrollingLineSize());
        return true;
      default:
        return false;
    }
  }
}

export function declareVerticalScrollViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'ScrollToBottom');
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'ScrollToTop');
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'ScrollScrollViewToVerticalOffset', 'int');
  // Must agree with the 1 or 0 that the `SetScrollingEnabled` method of the class passes.
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'SetScrollingEnabled', 'int');
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'VerticalScrollView_FlashScrollIndicators');
  PlatformViewProxy.DeclareFunction(VerticalScrollView, 'VerticalScrollView_SetVerticalScrollBarVisible', 'boolean');
}
