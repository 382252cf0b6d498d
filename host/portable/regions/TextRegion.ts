import type { Bounds } from '../../../src/pyxclientfx/portableui/objectModel';
import type { PortableUiTextView } from '../../views/text/PortableUiTextView';
import { NativeRegion } from './NativeRegion';

/** A text that can shrink until it fits the region's width. */
export class TextRegion extends NativeRegion<PortableUiTextView> {
  #shrinks = false;

  setShrinks(shrinks: boolean): void {
    this.#shrinks = shrinks;
    this.fit();
  }

  /** Call this when the text or its size has changed. */
  fit(): void {
    const { native } = this;
    const { left, right } = native.padding;
    const room = native.frame.width - left - right;
    const width = this.#shrinks ? native.View_MeasureText(native.shownText, native.size) : 0;
    native.View_SetAdjustedTextSize(width > room && room > 0 ? Math.floor((native.size * room) / width) : 0);
  }

  override boundsChanged(bounds: Bounds): void {
    if (this.#shrinks) this.fit();
    super.boundsChanged(bounds);
  }
}
