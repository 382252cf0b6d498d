import { PortableUiActivityIndicatorView } from '../../views/controls/progress';
import type { Size } from '../../views/Face';

const SIZE = 48;

/** The busy spinner of the iOS and Windows hosts. */
export class SpinnerView extends PortableUiActivityIndicatorView {
  override readonly size: number = SIZE;
  #isDark = false;

  override measureContent(): Size {
    return { width: SIZE, height: SIZE };
  }

  View_SpinnerStartAnimating(): void {
    this.View_ActivityIndicatorStartAnimating();
  }

  View_SpinnerStopAnimating(): void {
    this.View_ActivityIndicatorStopAnimating();
  }

  /** The browser's spinner has one colour, which shows on light and on dark views. */
  View_SpinnerSetDark(isDark: boolean): void {
    this.#isDark = isDark;
  }

  View_SpinnerIsDark(): boolean {
    return this.#isDark;
  }

  /** The page paints a spinner only once the scripts are idle, so a short wait never shows one. */
  View_SpinnerSetDelay(_seconds: number): void {}
}
