import { TextInputView } from '../../pyxclientfx/text/TextInputView';
import type { View } from '../../pyxclientfx/views/View';

const WIDTH_OF_LONG_TEXT = 80;
/** Keeps the digits clear of the border. */
export const DISTANCE_INSET = 2;

/** An input that is as wide as the view above it, and wider only while its text has no room there. */
export class DistanceInput extends TextInputView {
  private m_isWidened = false;
  private m_usualWidth = 0;

  constructor(private readonly m_viewAbove: View) {
    super();
    this.AlignLeftToLeft(m_viewAbove);
    this.AlignRightToRight(m_viewAbove);
    this.RequestLayoutChangedCallback();
  }

  override SetText(text?: string | null): void {
    super.SetText(text);
    this._FitToText();
  }

  override _OnChange(): boolean {
    this._FitToText();
    return super._OnChange();
  }

  override OnLayoutChanged(_left: number, _top: number, width: number): void {
    if (this.m_isWidened) return;
    this.m_usualWidth = width;
    this._FitToText();
  }

  private _FitToText(): void {
    if (!this.m_usualWidth) return;
    const textWidth = this.MeasureText(this.GetText(), this.GetTextSize()) + 2 * DISTANCE_INSET;
    const isTooLong = textWidth > this.m_usualWidth;
    if (isTooLong === this.m_isWidened) return;
    this.m_isWidened = isTooLong;
    if (isTooLong) {
      this._UnsetRightDependency();
      this.SetWidth(WIDTH_OF_LONG_TEXT);
    } else {
      this.AlignRightToRight(this.m_viewAbove);
    }
  }
}
