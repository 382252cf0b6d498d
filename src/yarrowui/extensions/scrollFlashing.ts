import { DropDownControl } from '../../pyxclientfx/controls/dropdown/DropDownControl';
import { LOGE } from '../../pyxclientfx/core/log';
import { GridView } from '../../pyxclientfx/lists/GridView';
import { ListView } from '../../pyxclientfx/lists/ListView';
import { SectionListView } from '../../pyxclientfx/lists/SectionListView';
import { WebView } from '../../pyxclientfx/viewport/content/WebView';
import type { View } from '../../pyxclientfx/views/View';
import { uiContext } from '../core/uiContext';
import { extend } from './extend';

/** A scroll view of the iOS host. The method is an addition that the host may lack. */
interface IosScrollView {
  flashScrollIndicators(): void;
}

declare module '../../pyxclientfx/controls/dropdown/DropDownControl' {
  namespace DropDownControl {
    /** The framework's `OpenOptions`, which the library wraps. */
    let _OrigOpenOptions: ((this: DropDownControl) => void) | undefined;
  }
}

declare module '../../pyxclientfx/viewport/content/WebView' {
  interface WebView {
    FlashScrollIndicators(): void;
  }
}

/** Only the iOS host flashes scroll indicators; on the others the library's operation does nothing. */
export function installScrollFlashing(): void {
  extend(WebView, {
    FlashScrollIndicators() {
      flashOnIos(this, (webView) => (webView as { scrollView: IosScrollView }).scrollView);
    },
  });
  extend(ListView, { FlashScrollIndicators: flashList });
  extend(SectionListView, { FlashScrollIndicators: flashList });
  extend(GridView, { FlashScrollIndicators: flashList });

  // Keeps the first one: wrapping the wrapper would recurse for ever.
  DropDownControl._OrigOpenOptions ??= DropDownControl.prototype.OpenOptions;
  extend(DropDownControl, {
    OpenOptions() {
      DropDownControl._OrigOpenOptions?.call(this);
      this.m_modalBlocker?.BringToFront();
      this.Lifetime.Delay(0, () => this.m_optionsListView?.FlashScrollIndicators());
    },
  });
}

function flashList(this: View): void {
  flashOnIos(this, (list) => list as IosScrollView);
}

function flashOnIos(view: View, scrollViewOf: (nativeView: object) => IosScrollView): void {
  const nativeView = view.GetPlatformTarget();
  if (!nativeView || !uiContext().IsIosPlatform()) return;
  try {
    scrollViewOf(nativeView).flashScrollIndicators();
  } catch {
    LOGE('The scroll view addition that flashes scroll indicators is not compiled into the host');
  }
}
