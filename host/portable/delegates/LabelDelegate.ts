/*
 * Connects the scripts to a native text that is only read. Changes of the text or its size are
 * followed by a new fit of the region, which must come after the change to use the new value.
 * Colours and transformations are converted from the scripts' numbers on the way.
 */
import type { Size } from '../../views/Face';
import type { TextTransformation } from '../../views/text/PortableUiTextView';
import { toArgb } from '../colors';
import type { TextRegion } from '../regions/TextRegion';
import { TextDelegate } from './TextDelegate';

/** By the scripts' numbers. */
const TRANSFORMATIONS: (TextTransformation | null)[] = [null, 'uppercase', 'lowercase', 'capitalize'];

/** The delegate of a text that the user only reads. */
export class LabelDelegate extends TextDelegate {
  /**
   * Narrows the inherited field to `TextRegion`, whose `fit` and `setShrinks` are needed below.
   */
  constructor(protected override readonly region: TextRegion) {
    super(region);
  }

  override SetText(text: string | null): void {
    super.SetText(text);
    this.region.fit();
  }

  /** `runs` describes the styles and links of parts of the text, as JSON text; it may be empty. */
  SetFormattedText(text: string, runs: string): void {
    // An empty `runs` is not valid JSON, so it takes the path for plain text.
    if (runs) this.native.View_SetFormattedText(text, runs);
    else this.native.View_SetText(text);
  }

  override SetTextSize(size: number): void {
    super.SetTextSize(size);
    this.region.fit();
  }

  SetTextTransform(transform: number): void {
    // 2 gives 'lowercase'; 0 or a number beyond the table gives null, which removes the
    // transformation.
    this.native.transformation = TRANSFORMATIONS[transform] ?? null;
    this.native.contentChanged();
  }

  SetTextLineBreakMode(mode: number): void {
    this.native.View_SetTextLineBreakMode(mode);
  }

  SetAutoFontScaling(isOn: boolean): void {
    this.region.setShrinks(isOn);
  }

  DisableTextSelection(): void {
    this.native.setTextIsSelectable(false);
  }

  EnableTextSelection(): void {
    this.native.setTextIsSelectable(true);
  }

  SetIsHyperlinkUnderlined(isUnderlined: boolean): void {
    this.native.View_SetIsHyperlinkUnderlined(isUnderlined);
  }

  SetHyperlinkTextColor(color: number): void {
    // Moves the alpha byte from the end to the front: 0x11223344 becomes 0x44112233.
    this.native.View_SetHyperlinkTextColor(toArgb(color));
  }

  MeasureTextWidth(text: string, size: number): number {
    return this.native.View_MeasureText(text, size);
  }

  /** 0 sets no limit. */
  Measure(maxWidth: number, maxHeight: number): Size {
    // The native method answers with JSON text, which becomes a size object here.
    return JSON.parse(this.native.View_Measure(maxWidth, maxHeight));
  }
}
