import { VerticalAlignment } from '../../../core/enums';
import type { TextView } from '../../../text/TextView';
import { ColorScheme } from '../../../theming/ColorScheme';

const PADDING = 6;

/** Shows a value in a text view, or a hint while the value is empty. */
export class HintedText {
  constructor(
    readonly View: TextView,
    private readonly m_hint: string,
    textSize: number,
  ) {
    View.SetTextSize(textSize);
    View.SetTextVerticalAlignment(VerticalAlignment.Middle);
    View.SetTextPadding(PADDING, 0, PADDING, 0);
    this.Set('');
  }

  /** A text that equals the hint counts as empty. */
  Get(): string {
    const text = this.View.GetText();
    return text === this.m_hint ? '' : text;
  }

  Set(text: string): void {
    const colors = ColorScheme.Current;
    this.View.SetText(text || this.m_hint);
    this.View.SetTextColor(text ? colors.VirtualMouseTextViewForeground : colors.VirtualMouseTextViewHint);
  }
}
