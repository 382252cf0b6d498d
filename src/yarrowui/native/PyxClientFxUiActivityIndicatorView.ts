import { ActivityIndicatorView } from '../../pyxclientfx/controls/native/ActivityIndicatorView';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { ActivityIndicatorViewStyle } from '../../pyxclientfx/core/enums';
import { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import {
  type ActivityIndicatorStyle,
  createIosIndicator,
  createWpfIndicator,
  type NativeIndicator,
} from './nativeIndicators';

const WPF_SIZE = 96;

/**
 * The platform's own activity indicator on iOS and the Windows desktop. On other hosts it is an empty view whose getters
 * return false.
 */
export class PyxClientFxUiActivityIndicatorView extends View {
  // On Android these name the native class of the spinner; this view itself never creates it.
  static override PlatformViewClass: string = View.PlatformViewClass;
  static override PlatformViewProxyClass: string = View.PlatformViewProxyClass;

  private readonly m_native: NativeIndicator | null;

  constructor() {
    const native = createNativeIndicator();
    super(View.ViewType, native && wrapTarget(native));
    this.m_native = native;
    if (!native) {
      this.SetBackgroundColor(0x00000000);
      this.SetDimensions(0, 0);
    } else if (uiContext().IsWpfPlatform()) {
      this.SetDimensions(WPF_SIZE, WPF_SIZE);
    } else {
      this.GetWidthFromPlatformTarget();
      this.GetHeightFromPlatformTarget();
    }
  }

  /** Sets the style of the indicators that are created from now on. Only the Android host has such a setting. */
  static SetStyle(style: ActivityIndicatorViewStyle): void {
    if (uiContext().IsAndroidPlatform()) ActivityIndicatorView.SetStyle(style);
  }

  StartAnimating(): void {
    if (uiContext().IsWpfPlatform()) this.BringToFront();
    this.m_native?.StartAnimating();
  }

  StopAnimating(): void {
    this.m_native?.StopAnimating();
  }

  IsAnimating(): boolean {
    return this.m_native?.IsAnimating() ?? false;
  }

  SetHidesWhenStopped(value: boolean): void {
    this.m_native?.SetHidesWhenStopped(value);
  }

  GetHidesWhenStopped(): boolean {
    return this.m_native?.GetHidesWhenStopped() ?? false;
  }

  SetStyle(style: ActivityIndicatorStyle): void {
    this.m_native?.SetStyle(style);
  }

  GetStyle(): ActivityIndicatorStyle | false {
    return this.m_native?.GetStyle() ?? false;
  }

  /** iOS only. */
  SetColor(color: PackedColor): void {
    this.m_native?.SetColor?.(color);
  }

  GetColor(): PackedColor | false {
    return this.m_native?.GetColor?.() ?? false;
  }

  /** Windows desktop only. */
  DisableDelay(): void {
    this.m_native?.DisableDelay?.();
  }
}

function createNativeIndicator(): NativeIndicator | null {
  if (uiContext().IsIosPlatform()) return createIosIndicator();
  return uiContext().IsWpfPlatform() ? createWpfIndicator() : null;
}

/** A view adopts a native object only from another view, so an inert one carries it. */
function wrapTarget(native: NativeIndicator): View {
  const carrier = new View(null);
  carrier.m_platformTarget = native.Target;
  return carrier;
}
