import type { ActivityIndicatorMethods } from '../../../src/pyxclientfx/controls/native/ActivityIndicatorView';
import type { ProgressBarMethods } from '../../../src/pyxclientfx/controls/native/ProgressBarView';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { Size } from '../Face';
import { NativeView } from '../NativeView';

/** By style: small, normal, large. */
const INDICATOR_SIZES = [16, 48, 76];
const LARGE = 2;
const BAR_SIZE = { width: 160, height: 4 };

/** A spinner that is visible only while it animates. */
export class PortableUiActivityIndicatorView extends NativeView implements NativeViewOf<ActivityIndicatorMethods> {
  /** The style of indicators that are created from now on. */
  static style = LARGE;

  isAnimating = false;
  readonly size = INDICATOR_SIZES[PortableUiActivityIndicatorView.style] ?? INDICATOR_SIZES[LARGE];

  override measureContent(): Size {
    return { width: this.size, height: this.size };
  }

  View_ActivityIndicatorStartAnimating(): void {
    this.isAnimating = true;
    this.looksChanged();
  }

  View_ActivityIndicatorStopAnimating(): void {
    this.isAnimating = false;
    this.looksChanged();
  }
}

/** A progress bar, in per cent. */
export class PortableUiProgressBarView extends NativeView implements NativeViewOf<ProgressBarMethods> {
  progress = 0;

  override measureContent(): Size {
    return BAR_SIZE;
  }

  View_ProgressBarSetProgress(progress: number): void {
    this.progress = Math.min(Math.max(0, progress), 100);
    this.looksChanged();
  }
}
