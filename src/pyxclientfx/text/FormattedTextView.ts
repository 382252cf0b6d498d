import { packColor, toArgb } from '../core/colors';
import type { ViewContext } from '../core/contexts/ViewContext';
import { HorizontalAlignment, LineBreakMode, VerticalAlignment } from '../core/enums';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { ColorScheme } from '../theming/ColorScheme';
import { View } from '../views/View';
import * as native from './nativeText';
import {
  type FormatEntry,
  type FormattedText,
  findTagEnd,
  parseTaggedText,
  type Transform,
  toArgbText,
  toTransform,
} from './taggedText';

export interface FormattedTextViewMethods {
  SetTextSize(size: number): void;
  SetRichText(text: string | null): void;
  SetFormattedText(text: string, format: string): void;
  SetTextLineBreakMode(mode: number): void;
  SetIsHyperlinkUnderlined(isUnderlined: boolean): void;
  SetHyperlinkTextColor(color: number): void;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends FormattedTextViewMethods {}
}

/** Shows text with italic, bold, coloured and linked parts. */
export class FormattedTextView extends View {
  static override readonly ViewType: number = 29;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiTextView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiTextView$PortableUiTextViewProxy';
  static override readonly PortableUiAdapter: string = 'FormattedTextView';

  public m_textSize: number;
  private m_textAlignment: HorizontalAlignment;
  private m_textVerticalAlignment: VerticalAlignment;
  public m_lineBreakMode: LineBreakMode;
  public m_isMultiline: boolean;

  override _InitFields(): void {
    super._InitFields();
    this.m_textSize = 0;
    this.m_textAlignment = HorizontalAlignment.Left;
    this.m_textVerticalAlignment = VerticalAlignment.Top;
    this.m_lineBreakMode = LineBreakMode.TruncateTail;
    this.m_isMultiline = true;
  }

  constructor(
    viewType: number | null = FormattedTextView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = FormattedTextView.PlatformViewClass,
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    native.setTextColor(this, toArgb(ColorScheme.Current.ForegroundColor));
  }

  /**
   * Shows a text with tags such as `<b>bold</b>`, `<fg=#D30A0A>red</fg>` or `<uri="…">link</uri>`. Pass untrusted text
   * through `escapeTaggedText` first.
   */
  SetTaggedText(markup?: string | null): void {
    const { displayString, displayFormat } = this.BuildJsonFormat(markup ?? '');
    PlatformViewProxy.SetFormattedText(this, displayString, displayFormat);
  }

  /** Shows a text with a list of runs, given as JSON: `{"indices":[{"startpos":0,"endpos":4,"transforms":[…]}]}`. */
  SetFormattedText(text: string, format: string): void {
    PlatformViewProxy.SetFormattedText(this, text, format);
  }

  /** Shows text in the host's own rich-text form. */
  SetText(text?: string | null): void {
    PlatformViewProxy.SetRichText(this, text ?? null);
  }

  SetTextSize(size: number): void {
    this.m_textSize = size;
    PlatformViewProxy.SetTextSize(this, size);
  }

  SetTextAlignment(alignment: HorizontalAlignment): void {
    this.m_textAlignment = alignment;
    this._UpdateGravity();
  }

  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_textVerticalAlignment = alignment;
    this._UpdateGravity();
  }

  private _UpdateGravity(): void {
    native.setGravity(this, native.textGravity(this.m_textAlignment, this.m_textVerticalAlignment));
  }

  SetIsMultiline(isMultiline: boolean): void {
    this.m_isMultiline = isMultiline;
    native.setSingleLine(this, !isMultiline);
  }

  /** Sets how the text wraps or is truncated. Subclasses store the mode but don't pass it to the host. */
  SetTextLineBreakMode(mode: LineBreakMode): void {
    this.m_lineBreakMode = mode;
    if (this.m_platformTargetType === FormattedTextView.ViewType) PlatformViewProxy.SetTextLineBreakMode(this, mode);
  }

  SetIsHyperlinkUnderlined(isUnderlined: boolean): void {
    PlatformViewProxy.SetIsHyperlinkUnderlined(this, isUnderlined);
  }

  SetHyperlinkTextColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    PlatformViewProxy.SetHyperlinkTextColor(this, toArgb(packColor(redOrPacked, green, blue, alpha)));
  }

  /** Called with the link that was pressed. Code that opens it must allow only the expected URI schemes. */
  OnHyperlinkPressed(_uri: string): void {}

  _onHyperlinkPressed(uri: string): boolean {
    this.OnHyperlinkPressed(uri);
    return true;
  }

  /** Returns the markup's plain text and its formatting runs in the host's format. */
  BuildJsonFormat(markup: string): FormattedText {
    return parseTaggedText(markup, (entry) => this.GetTransformEntry(entry));
  }

  private GetTransformEntry(entry: FormatEntry): Transform | null {
    return toTransform(entry);
  }

  public GetColorStringInArgb(color: string): string | null {
    return toArgbText(color);
  }

  public GetClosingTagPosition(text: string, startIndex: number): number {
    return findTagEnd(text, startIndex);
  }
}

export function declareFormattedTextViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetTextSize', 'float');
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetRichText', 'java.lang.String');
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetFormattedText', 'java.lang.String, java.lang.String');
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetTextLineBreakMode', 'int');
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetIsHyperlinkUnderlined', 'boolean');
  PlatformViewProxy.DeclareFunction(FormattedTextView, 'SetHyperlinkTextColor', 'int');
}
