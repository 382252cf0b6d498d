import type { PortableUiTextView } from '../../views/text/PortableUiTextView';
import { toArgb } from '../colors';
import { ViewDelegate } from './ViewDelegate';

// By the scripts' numbers
const HORIZONTAL = ['left', 'left', 'center', 'right', 'left'] as const;
const VERTICAL = ['top', 'top', 'center', 'bottom'] as const;
const ITALIC = 1;

/** What the delegates of all texts have, also those of texts that the user edits. */
export class TextDelegate<Native extends PortableUiTextView = PortableUiTextView> extends ViewDelegate<Native> {
  SetText(text: string | null): void {
    this.native.View_SetText(text ?? '');
  }

  SetTextColor(color: number): void {
    this.native.setTextColor(toArgb(color));
  }

  SetTextSize(size: number): void {
    this.native.View_SetTextSize(size);
  }

  SetTextWeight(weight: number): void {
    this.native.weight = weight;
    this.native.contentChanged();
  }

  SetTextStyle(style: number): void {
    this.native.isItalic = style === ITALIC;
    this.native.contentChanged();
  }

  SetTextAlignment(alignment: number): void {
    this.native.horizontalAlignment = HORIZONTAL[alignment];
    this.native.looksChanged();
  }

  SetTextVerticalAlignment(alignment: number): void {
    this.native.verticalAlignment = VERTICAL[alignment];
    this.native.looksChanged();
  }

  SetIsMultiline(isMultiline: boolean): void {
    this.native.isSingleLine = !isMultiline;
    this.native.contentChanged();
  }

  /** Negative values are meant to cancel a padding of the control's own, which this one hasn't got. */
  SetTextPadding(...padding: [left: number, top: number, right: number, bottom: number]): void {
    const [left, top, right, bottom] = padding.map((side) => Math.max(0, side));
    this.native.padding = { left, top, right, bottom };
    this.native.contentChanged();
  }
}
