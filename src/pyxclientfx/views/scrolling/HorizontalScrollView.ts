/*
 * Moves horizontally scrolled content through the native view and turns key presses into such
 * moves. A key press reads the current offset from the native view, adds or subtracts a page or a
 * line, and sends the result through the same public method that scripts call. The offset is never
 * kept here, so touch, scripts and keys all start from one position. The interface, the module
 * augmentation and the declaring function at the end belong together: they give the proxy calls
 * their types and their host signatures.
 */
import type { ViewContext } from '../../core/contexts/ViewContext';
import type { KeyEvent } from '../../core/input/KeyEvent';
import { PlatformViewProxy } from '../../core/platform/PlatformViewProxy';
import { uiContext } from '../../core/shared';
import type { ThemeListName } from '../../theming/themes/themeState';
import type { View } from '../View';
import { ScrollView } from './ScrollView';

export interface HorizontalScrollViewMethods {
  ScrollToLeft(): void;
  ScrollToRight(): void;
  ScrollToHorizontalOffset(offset: number): void;
  HorizontalScrollView_FlashScrollIndicators(): void;
  HorizontalScrollView_SetHorizontalScrollBarVisible(isVisible: boolean): void;
}

declare module '../../core/platform/PlatformViewProxy' {
  // Merges these methods into the one `ViewMethods` interface, which the vertical scroll view
  // extends too. Names that both classes need therefore carry a class prefix, as
  // `HorizontalScrollView_FlashScrollIndicators` does.
  interface ViewMethods extends HorizontalScrollViewMethods {}
}

/** A container whose content scrolls sideways, by touch, by script and by the navigation keys. */
export class HorizontalScrollView extends ScrollView {
  /**
   * The `number` annotation keeps the type from narrowing to the literal 2, so a subclass can
   * override it with another value.
   */
  static override readonly ViewType: number = 2;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiHorizontalScrollView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiHorizontalScrollView$PortableUiHorizontalScrollViewProxy';
  static override readonly ThemeList: ThemeListName = 's_horizontalScrollViewThemes';
  static override readonly PortableUiAdapter: string = 'HorizontalScrollView';

  /** Whether the arrow keys scroll by a page instead of a line. */
  m_fastScrollingEnabled: boolean;

  override _InitFields(): void {
    super._InitFields();
    // The flag stays false in this class, because `EnableFastScrolling` is empty here. With it
    // false, the arrow keys move by `GetScrollingLineSize()`.
    this.m_fastScrollingEnabled = false;
  }

  constructor(
    viewType: number | null = HorizontalScrollView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = HorizontalScrollView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    // Key presses go to the focused view, so without this `OnKeyDown` would not get them from the
    // host.
    this.SetFocusable(true);
  }

  ScrollToLeft(): void {
    PlatformViewProxy.ScrollToLeft(this);
  }

  ScrollToRight(): void {
    PlatformViewProxy.ScrollToRight(this);
  }

  /** Scrolls to an offset in layout units; the native view stops at its ends. */
  ScrollToHorizontalOffset(offset: number): void {
    PlatformViewProxy.ScrollToHorizontalOffset(this, offset);
  }

  SetHorizontalScrollBarVisibile(isVisible: boolean): void {
    PlatformViewProxy.HorizontalScrollView_SetHorizontalScrollBarVisible(this, isVisible);
  }

  FlashScrollIndicators(): void {
    PlatformViewProxy.HorizontalScrollView_FlashScrollIndicators(this);
  }

  GetScrollOffset(): number {
    // The native position is in device pixels and is divided by the display density: at density 2,
    // a `getScrollX` of 96 reads as 48.
    return this._ReadScrollPosition('getScrollX');
  }

  override GetHorizontalScrollOffset(): number {
    return this.GetScrollOffset();
  }

  /** Does nothing here. For pages, use a `PagedHorizontalScrollView`. */
  EnableFastScrolling(_enable: boolean): void {}
  /** Does nothing here. For pages, use a `PagedHorizontalScrollView`. */
  PageLeft(): void {}
  /** Does nothing here. For pages, use a `PagedHorizontalScrollView`. */
  PageRight(): void {}
  /** Only an iOS host calls it. */
  OnHorizontalScrollEndedIos(_offset: number): void {}

  /** The visible width. It is cached only if the view requested layout reports; otherwise the host is asked. */
  private _GetPageSize(): number {
    // A cached width of 0 is falsy, so it leads to the host being asked as well.
    return this.m_width || this.GetWidth();
  }

  override OnKeyDown(e: KeyEvent): boolean {
    // The base class goes first: a key that it handles does not scroll as well.
    if (super.OnKeyDown(e)) return true;
    const keys = uiContext().Keyboard.KeyCodes;
    const offset = this.GetHorizontalScrollOffset();
    switch (e.Code) {
      case keys.Home:
        this.ScrollToLeft();
        return true;
      case keys.End:
        this.ScrollToRight();
        return true;
      case keys.PageUp:
        // The target is not clamped here. With a width of 300 and an offset of 48 it is -252, and
        // the native view stops at 0.
        this.ScrollToHorizontalOffset(offset - this._GetPageSize());
        return true;
      case keys.PageDown:
        this.ScrollToHorizontalOffset(offset + this._GetPageSize());
        return true;
      case keys.Up:
      case keys.Left:
        // The key counts as handled even where `PageLeft` does nothing or the content is already
        // at its left end.
        if (this.m_fastScrollingEnabled) this.PageLeft();
        else this.ScrollToHorizontalOffset(offset - this.GetScrollingLineSize());
        return true;
      case keys.Down:
      case keys.Right:
        if (this.m_fastScrollingEnabled) this.PageRight();
        else this.ScrollToHorizontalOffset(offset + this.GetScrollingLineSize());
        return true;
      default:
        return false;
    }
  }
}

export function declareHorizontalScrollViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(HorizontalScrollView, 'ScrollToLeft');
  PlatformViewProxy.DeclareFunction(HorizontalScrollView, 'ScrollToRight');
  // The type strings after the name describe the arguments in order; a function without arguments
  // has none.
  PlatformViewProxy.DeclareFunction(HorizontalScrollView, 'ScrollToHorizontalOffset', 'int');
  PlatformViewProxy.DeclareFunction(HorizontalScrollView, 'HorizontalScrollView_FlashScrollIndicators');
  PlatformViewProxy.DeclareFunction(
    HorizontalScrollView,
    'HorizontalScrollView_SetHorizontalScrollBarVisible',
    'boolean',
  );
}
