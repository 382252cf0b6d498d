/*
 * Holds an on/off state that taps, press keys and scripts all change through `View_SetChecked`, so
 * each real change is repainted and reported in the same way. The text and font setters instead
 * announce changed content, because `measureContent` depends on them.
 */
import type { SwitchMethods } from '../../../src/pyxclientfx/controls/native/SwitchControl';
import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { Size } from '../Face';
import type { PointerMoment } from '../NativeView';
import { isPressKey, NativeControl } from './NativeControl';

const DEFAULT_TEXT_SIZE = 14;

/** A switch with a text for each of its states. As on the platform, it reports each change within the call that makes it. */
export class PortableUiSwitchView extends NativeControl implements NativeViewOf<SwitchMethods> {
  /** The track without a text on it. */
  static readonly TrackSize = { width: 44, height: 24 };

  isChecked = false;
  textOn = '';
  textOff = '';
  textSize = DEFAULT_TEXT_SIZE;
  fontFamily = '';

  override measureContent(): Size {
    const { width, height } = PortableUiSwitchView.TrackSize;
    const style = { size: this.textSize, family: this.fontFamily || undefined };
    // Both texts are measured, not just the visible one, so that switching doesn't change the
    // size. Text widths of 17.2 and 22.6 give 44 + 23 = 67.
    const texts = [this.textOn, this.textOff].map((text) => this.host.face.measureText(text, style));
    return {
      width: width + Math.ceil(Math.max(...texts.map((text) => text.width))),
      height: Math.max(height, ...texts.map((text) => Math.ceil(text.height))),
    };
  }

  override pointed(moment: PointerMoment): void {
    if (moment === 'tap') this.View_SetChecked(!this.isChecked);
  }

  override keyPressed(key: string): boolean {
    if (!this.isUsable || !isPressKey(key)) return false;
    this.View_SetChecked(!this.isChecked);
    return true;
  }

  View_SetChecked(isChecked: boolean): void {
    // Setting the present state does nothing, so a handler that sets the state it was just told
    // about doesn't cause another report.
    if (isChecked === this.isChecked) return;
    // Stored before the call below, so that scripts see the new state while they handle the event.
    this.isChecked = isChecked;
    this.looksChanged();
    this.call(isChecked ? '_OnChecked' : '_OnUnchecked');
  }

  View_SetTextOn(text: string | null): void {
    this.textOn = text ?? '';
    this.contentChanged();
  }

  View_SetTextOff(text: string | null): void {
    this.textOff = text ?? '';
    this.contentChanged();
  }

  View_SetTextSize(size: number): void {
    this.textSize = size;
    this.contentChanged();
  }

  View_SetFontFamily(family: string | null): void {
    this.fontFamily = family ?? '';
    this.contentChanged();
  }
}
