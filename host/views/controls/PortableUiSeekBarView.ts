/*
 * Turns pointer positions and keys into a whole number between 0 and `maximum`, and tells the
 * scripts about it. User input ends in `#pick`, which clamps, stores and reports a changed value,
 * or in `#commit`, which also reports that the interaction is complete. Values set by the scripts
 * are clamped and repainted but not reported back.
 */
import type { SliderMethods } from '../../../src/pyxclientfx/controls/native/SliderControl';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { Size } from '../Face';
import type { PointerMoment } from '../NativeView';
import { NativeControl } from './NativeControl';

const NATURAL_SIZE = { width: 160, height: 32 };
/** How far the pointer moves before the thumb follows, because a finger may be about to scroll the screen instead. */
const SLOP = 8;
const STEPS_BY_KEY = 20;

/** A bar on which the user picks a whole number from 0 to the maximum. */
export class PortableUiSeekBarView extends NativeControl implements NativeViewOf<SliderMethods> {
  /** The thumb keeps half its size away from both ends. */
  static readonly ThumbSize = 20;

  maximum = 100;
  value = 0;
  isDragged = false;
  #start = 0;
  #hasMoved = false;

  override measureContent(): Size {
    return NATURAL_SIZE;
  }

  override ownsDrag(x: number, y: number): boolean {
    return this.isDragged || Math.abs(x) > Math.abs(y);
  }

  override pointed(moment: PointerMoment, x: number): void {
    if (moment === 'down') {
      this.#start = x;
      this.#hasMoved = false;
    } else if (moment === 'move') {
      this.isDragged ||= Math.abs(x - this.#start) >= SLOP;
      if (this.isDragged) this.#pick(this.#valueAt(x));
    } else if (moment === 'tap') {
      // A tap that follows a drag is ignored, since the end of the drag has already committed the
      // value.
      if (!this.#hasMoved) this.#commit(this.#valueAt(x));
    } else if (this.isDragged) {
      this.#hasMoved = true;
      this.isDragged = false;
      this.#commit(this.value);
    }
  }

  override keyPressed(key: string): boolean {
    // A twentieth of the range, but at least 1: a maximum of 100 gives steps of 5, and a maximum
    // of 5 gives 1 instead of 0.
    const step = Math.max(1, Math.round(this.maximum / STEPS_BY_KEY));
    const values: Record<string, number> = {
      Left: this.value - step,
      Down: this.value - step,
      Right: this.value + step,
      Up: this.value + step,
      Home: 0,
      End: this.maximum,
    };
    if (!this.isUsable || !Object.hasOwn(values, key)) return false;
    this.#commit(values[key]);
    return true;
  }

  View_SetMaximumValue(maximum: number): void {
    this.maximum = Math.max(0, maximum);
    // The new maximum must be stored first, because `#clamp` reads it.
    this.value = this.#clamp(this.value);
    this.looksChanged();
  }

  View_SetCurrentValue(value: number): void {
    this.value = this.#clamp(value);
    this.looksChanged();
  }

  #valueAt(x: number): number {
    const { ThumbSize } = PortableUiSeekBarView;
    const room = Math.max(1, this.frame.width - ThumbSize);
    // May lie outside the range; `#pick` clamps it. With a width of 160 and a maximum of 100, x =
    // 80 gives 70 / 140 * 100 = 50, and x = 0 gives -7, which becomes 0.
    return Math.round(((x - ThumbSize / 2) / room) * this.maximum);
  }

  #pick(wanted: number): void {
    const value = this.#clamp(wanted);
    if (value === this.value) return;
    this.value = value;
    this.looksChanged();
    this.call('_OnValueChanged', 'Integer', value);
  }

  #commit(wanted: number): void {
    this.#pick(wanted);
    this.looksChanged();
    // Reported even if the value is unchanged. The check comes after `#pick`, whose call to the
    // scripts may have led to the view's destruction.
    if (!this.isDestroyed) this.call('_OnDragCompleted', 'Integer', this.value);
  }

  #clamp(value: number): number {
    return Math.min(Math.max(0, value), this.maximum);
  }
}
