/*
 * Passes the scripts' state, texts and text size to a native switch and reads them back from that
 * view, so no copy is kept here. Colours take another path: paired functions write and read one
 * map per region, and the native view gets none of them.
 */
import { PortableUiSwitchView } from '../../../views/controls/PortableUiSwitchView';
import type { RegionHost } from '../../RegionHost';
import { NativeRegion } from '../NativeRegion';

/** The native switch has colours of its own, so those that the scripts set are only kept for them. */
export class SwitchRegion extends NativeRegion<PortableUiSwitchView> {
  #colors = new Map<string, number>();

  constructor(owner: RegionHost) {
    super(owner, PortableUiSwitchView);
  }

  SetIsOn(isOn: boolean): void {
    this.native.View_SetChecked(isOn);
  }
  IsOn(): boolean {
    return this.native.isChecked;
  }

  SetOnStateText(text: string): void {
    this.native.View_SetTextOn(text);
  }
  GetOnStateText(): string {
    return this.native.textOn;
  }

  SetOffStateText(text: string): void {
    this.native.View_SetTextOff(text);
  }
  GetOffStateText(): string {
    return this.native.textOff;
  }

  SetTextSize(size: number): void {
    this.native.View_SetTextSize(size);
  }
  GetTextSize(): number {
    return this.native.textSize;
  }

  /**
   * Both functions of a pair must name the same part: after `SetOnStateBackgroundColor(5)`, the
   * getter made with 'on' returns 5. Private methods exist before field initialisers run, so these
   * can call them.
   */
  SetOnStateBackgroundColor = this.#setter('on');
  GetOnStateBackgroundColor = this.#getter('on');
  SetOffStateBackgroundColor = this.#setter('off');
  GetOffStateBackgroundColor = this.#getter('off');
  SetOnStateTextColor = this.#setter('onText');
  GetOnStateTextColor = this.#getter('onText');
  SetOffStateTextColor = this.#setter('offText');
  GetOffStateTextColor = this.#getter('offText');
  SetThumbBackgroundColor = this.#setter('thumb');
  GetThumbBackgroundColor = this.#getter('thumb');

  #setter(part: string): (color: number) => void {
    return (color) => void this.#colors.set(part, color);
  }

  /**
   * Gives undefined until a colour has been set for the part.
   */
  #getter(part: string): () => number | undefined {
    return () => this.#colors.get(part);
  }
}
