import { reportHostMistake } from '../core/bridge/hostMistakes';
import { type PackedColor, packColor, toArgb } from '../core/colors';
import type { ViewContext } from '../core/contexts/ViewContext';
import {
  FontStyle,
  FontWeight,
  HorizontalAlignment,
  LineBreakMode,
  TextTransform,
  VerticalAlignment,
} from '../core/enums';
import { fetchTextFor } from '../core/facade/fetchTextFor';
import { setPadding } from '../core/platform/nativeMethod';
import { PlatformViewProxy } from '../core/platform/PlatformViewProxy';
import { shared } from '../core/shared';
import { textOf } from '../core/textOf';
import { ColorScheme } from '../theming/ColorScheme';
import type { TextStyle } from '../theming/platformStyles';
import type { ThemeListName } from '../theming/themes/themeState';
import { View } from '../views/View';
import { hasBits, IsSetFlag } from '../views/view/flags';
import { findFittingSize } from './fitText';
import * as native from './nativeText';

export interface TextViewMethods {
  SetText(text: string): void;
  SetTextSize(size: number): void;
  SetAdjustedTextSize(size: number): void;
  SetFontWeightAndStyle(weight: number, style: number): void;
  SetTextLineBreakMode(mode: number): void;
  MeasureText(text: string, size: number): number;
  Measure(maxWidth: number, maxHeight: number): string;
}

declare module '../core/platform/PlatformViewProxy' {
  interface ViewMethods extends TextViewMethods {}
}

/** The width that stays free beside a text that may shrink. */
const WIDTH_ADJUSTMENT = 24;
/** The starting size for shrinking to fit, if the label has no text size. */
const DEFAULT_FIT_SIZE = 64;
/** Passed as the adjusted size to restore the nominal one. */
const NOMINAL_SIZE = -1;

const TRANSFORMATION_CODES: Record<number, number> = {
  [TextTransform.Uppercase]: 1,
  [TextTransform.Lowercase]: 2,
  [TextTransform.Capitalize]: 3,
};

/** A text label. It can shrink its text until it fits the width on one line. */
export class TextView extends View {
  static override readonly ViewType: number = 4;
  /** The view type of a multiline label. */
  static readonly MultiTextViewType: number = 20;
  static override readonly PlatformViewClass: string = 'com.vantrel.android.pyx.PortableUiTextView';
  static override readonly PlatformViewProxyClass: string =
    'com.vantrel.android.pyx.PortableUiTextView$PortableUiTextViewProxy';
  private static readonly MultiTextViewPlatformViewClass: string = TextView.PlatformViewClass;
  public static readonly MultiTextViewPlatformViewProxyClass: string = TextView.PlatformViewProxyClass;
  public static readonly LegacyPlatformViewProxyClass: string = TextView.PlatformViewProxyClass;
  static override readonly ThemeList: ThemeListName = 's_textViewThemes';
  static override readonly PortableUiAdapter: string = 'TextView';

  m_text: string;
  m_textColor: PackedColor;
  /** The size that the caller set, or 0. */
  private m_textSize: number;
  private m_scaleFont: boolean;
  /** True while the host shows the text at a size other than the nominal one. */
  private m_isTextSizeAdjusted: boolean;
  /** Left, top, right, bottom. */
  private m_textPadding: [number, number, number, number];
  private m_textAlignment: HorizontalAlignment;
  private m_textVerticalAlignment: VerticalAlignment;
  private m_textWeight: FontWeight;
  private m_textStyle: FontStyle;
  private m_textTransform: TextTransform;
  private m_isMultiline: boolean;
  private m_isSelectionEnabled: boolean;
  m_lineBreakMode: LineBreakMode;

  public static ComputePlatformViewClass(viewType: number | null): string {
    return viewType === TextView.MultiTextViewType
      ? TextView.MultiTextViewPlatformViewClass
      : TextView.PlatformViewClass;
  }

  override _InitFields(): void {
    super._InitFields();
    this._ResetTextFields();
  }

  constructor(
    viewType: number | null = TextView.ViewType,
    platformTarget: View | null = null,
    platformViewClass = TextView.ComputePlatformViewClass(viewType),
    viewContext: ViewContext | null = null,
  ) {
    super(viewType, platformTarget, platformViewClass, viewContext);
    this._ResetTextFields();
    this.SetIsMultiline(false);
    this.SetTextColor(0, 0, 0, 255);
    this.SetTextVerticalAlignment(VerticalAlignment.Middle);
  }

  /** Every label starts with these values, even if a theme set others during construction. */
  private _ResetTextFields(): void {
    this.m_text = '';
    this.m_textColor = packColor(0, 0, 0);
    this.m_textSize = 0;
    this.m_scaleFont = false;
    this.m_isTextSizeAdjusted = false;
    this.m_textPadding = [0, 0, 0, 0];
    this.m_textAlignment = HorizontalAlignment.Left;
    this.m_textVerticalAlignment = VerticalAlignment.Top;
    this.m_textWeight = FontWeight.Normal;
    this.m_textStyle = FontStyle.Normal;
    this.m_textTransform = TextTransform.None;
    this.m_isMultiline = false;
    this.m_isSelectionEnabled = false;
    this.m_lineBreakMode = LineBreakMode.TruncateTail;
  }

  SetText(text?: string | null): void {
    this.m_text = textOf(text);
    this._MarkSet(IsSetFlag.Text);
    this._SetPlatformText(this.m_text);
    this._PlatformScaleTextToFit();
  }

  protected _SetPlatformText(text: string): void {
    PlatformViewProxy.SetText(this, text);
  }

  /** Shows a localized text as soon as the host delivers it, then calls back. */
  SetLocalizedText(stringId: string, namespaceId: string, callback?: (() => void) | null): void {
    fetchTextFor(this, namespaceId, stringId, (text) => {
      this.SetText(text);
      callback?.();
    });
  }

  /** Returns the text as it was set, also while it is shown transformed or cut off. */
  GetText(): string {
    return this.m_text;
  }

  /** Takes red, green, blue and alpha (255 when left out), or one packed colour. */
  SetTextColor(redOrPacked: number, green?: number, blue?: number, alpha?: number): void {
    this.m_textColor = packColor(redOrPacked, green, blue, alpha);
    this._MarkSet(IsSetFlag.TextColor);
    this._SetPlatformTextColor(this.m_textColor);
  }

  _SetPlatformTextColor(color: PackedColor): void {
    native.setTextColor(this, toArgb(color));
  }

  GetTextColor(): PackedColor {
    return this.m_textColor;
  }

  SetTextSize(size: number): void {
    this.m_textSize = size;
    this._MarkSet(IsSetFlag.TextSize);
    this._SetPlatformTextSize(size);
  }

  _SetPlatformTextSize(size: number): void {
    PlatformViewProxy.SetTextSize(this, size);
  }

  /** The size that was set, or 0. It doesn't change while the text is shrunk to fit. */
  GetTextSize(): number {
    return this.m_textSize;
  }

  protected _GetAndroidTextGravity(): number {
    return native.textGravity(this.m_textAlignment, this.m_textVerticalAlignment);
  }

  /** A link in the text was pressed; a plain label ignores it. */
  _onHyperlinkPressed(_uri: string): boolean {
    return true;
  }

  SetTextAlignment(alignment: HorizontalAlignment): void {
    this.m_textAlignment = alignment;
    native.setGravity(this, this._GetAndroidTextGravity());
  }

  GetTextAlignment(): HorizontalAlignment {
    return this.m_textAlignment;
  }

  SetTextVerticalAlignment(alignment: VerticalAlignment): void {
    this.m_textVerticalAlignment = alignment;
    native.setGravity(this, this._GetAndroidTextGravity());
  }

  public GetTextVerticalAlignment(): VerticalAlignment {
    return this.m_textVerticalAlignment;
  }

  SetTextWeight(weight: FontWeight): void {
    this.m_textWeight = weight;
    this._SetPlatformTextWeight(weight);
  }

  _SetPlatformTextWeight(weight: FontWeight): void {
    PlatformViewProxy.SetFontWeightAndStyle(this, weight, this.m_textStyle);
  }

  GetTextWeight(): FontWeight {
    return this.m_textWeight;
  }

  SetTextStyle(style: FontStyle): void {
    this.m_textStyle = style;
    this._SetPlatformTextStyle(style);
  }

  _SetPlatformTextStyle(style: FontStyle): void {
    PlatformViewProxy.SetFontWeightAndStyle(this, this.m_textWeight, style);
  }

  GetTextStyle(): FontStyle {
    return this.m_textStyle;
  }

  /** Applies the font style, weight and size of a named text style. */
  SetStyle(textStyle: TextStyle): void {
    this.SetTextStyle(textStyle.FontStyleAndWeight.FontStyle);
    this.SetTextWeight(textStyle.FontStyleAndWeight.FontWeight);
    this.SetTextSize(textStyle.TextSize);
  }

  /** Changes only how the text is drawn. */
  SetTextTransform(transform: TextTransform): void {
    this.m_textTransform = transform;
    native.transformText(this, TRANSFORMATION_CODES[transform] ?? null);
  }

  public GetTextTransform(): TextTransform {
    return this.m_textTransform;
  }

  /** The native view loses its text transformation when this setting changes, so the transformation is set again. */
  SetIsMultiline(isMultiline: boolean): void {
    this.m_isMultiline = isMultiline;
    native.setSingleLine(this, !isMultiline);
    if (this.m_textTransform !== TextTransform.None) this.SetTextTransform(this.m_textTransform);
  }

  IsMultiline(): boolean {
    return this.m_isMultiline;
  }

  GetTextPaddingLeft(): number {
    return this.m_textPadding[0];
  }

  GetTextPaddingTop(): number {
    return this.m_textPadding[1];
  }

  GetTextPaddingRight(): number {
    return this.m_textPadding[2];
  }

  GetTextPaddingBottom(): number {
    return this.m_textPadding[3];
  }

  IsTextSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.Text);
  }

  IsTextColorSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.TextColor);
  }

  IsTextSizeSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.TextSize);
  }

  IsTextPaddingSet(): boolean {
    return hasBits(this.m_isSetFlags, IsSetFlag.TextPadding);
  }

  /** Takes layout units. */
  SetTextPadding(left: number, top: number, right: number, bottom: number): void {
    this.m_textPadding = [left, top, right, bottom];
    this._MarkSet(IsSetFlag.TextPadding);
    this._SetPlatformTextPadding(left, top, right, bottom);
  }

  /** Sets how the text wraps or is truncated. Only plain labels pass the mode to the host. */
  SetTextLineBreakMode(mode: LineBreakMode): void {
    this.m_lineBreakMode = mode;
    if (this.m_platformTargetType === TextView.ViewType) PlatformViewProxy.SetTextLineBreakMode(this, mode);
  }

  _SetPlatformTextPadding(left: number, top: number, right: number, bottom: number): void {
    const pixels = (length: number) => Math.round(length * shared.s_displayDensity);
    setPadding(this, pixels(left), pixels(top), pixels(right), pixels(bottom));
  }

  DisableTextSelection(): void {
    this.m_isSelectionEnabled = false;
    native.setTextIsSelectable(this, false);
  }

  EnableTextSelection(): void {
    this.m_isSelectionEnabled = true;
    native.setTextIsSelectable(this, true);
  }

  public IsTextSelectionEnabled(): boolean {
    return this.m_isSelectionEnabled;
  }

  // Callbacks from the native view. Inputs handle them; a label ignores them.

  _OnBlur(): boolean {
    return false;
  }

  _OnFocus(): boolean {
    return false;
  }

  _OnChange(): boolean {
    return false;
  }

  public _OnSelectionChange(_selectedText: string): boolean {
    return false;
  }

  public _onPlaceholderStateChanged(_isActive: boolean): void {}

  _OnReturnKeyPress(): boolean {
    return false;
  }

  override _OnLayoutChanged(left: number, top: number, width: number, height: number): void {
    this._PlatformScaleTextToFit();
    super._OnLayoutChanged(left, top, width, height);
  }

  /** Lets the text shrink until it fits the view's width on one line. */
  SetAutoFontScaling(isOn: boolean): void {
    this.m_scaleFont = isOn;
    if (isOn) this.RequestLayoutChangedCallback();
    this._PlatformScaleTextToFit();
  }

  public _PlatformScaleTextToFit(): void {
    if (this.m_scaleFont) this._ScaleTextToFit();
    else this._PlatformSetAdjustedTextSize(NOMINAL_SIZE);
  }

  protected _ScaleTextToFit(): void {
    const text = this.GetText();
    const size = this.GetTextSize() || DEFAULT_FIT_SIZE;
    const availableWidth = this.GetWidth() - this._PlatformMeasureStringAdjustment();
    if (this.MeasureText(text, size) <= availableWidth) {
      if (this.m_isTextSizeAdjusted) this._PlatformSetAdjustedTextSize(NOMINAL_SIZE);
      return;
    }
    const fittingSize = findFittingSize(size, (probe) => this.MeasureText(text, probe) < availableWidth);
    if (fittingSize > 0) this._PlatformSetAdjustedTextSize(fittingSize);
  }

  protected _PlatformSetAdjustedTextSize(size: number): void {
    this.m_isTextSizeAdjusted = size !== NOMINAL_SIZE;
    PlatformViewProxy.SetAdjustedTextSize(this, size);
  }

  /** See `shrinkWhereCut`, which sets this to 0 for one label. */
  _PlatformMeasureStringAdjustment(): number {
    return WIDTH_ADJUSTMENT;
  }

  /**
   * Returns the single-line width of a text at a size, in this view's font; -1 if the view is destroyed, or the host
   * can't measure texts.
   */
  MeasureText(text: string, size: number): number {
    const width = PlatformViewProxy.MeasureText(this, text, size) ?? -1;
    if (width === 0 && size > 0 && /\w/.test(text)) reportHostMistake('The host measures texts as 0 wide');
    return width;
  }

  /** Always -1: native views cannot measure the height of a text. */
  public MeasureTextHeight(_text: string, _size: number): number {
    return -1;
  }

  /** The size of the view's text, laid out within the given width and height; 0 sets no limit. */
  Measure(widthConstraint: number, heightConstraint: number): { width: number; height: number } {
    const size = PlatformViewProxy.Measure(this, widthConstraint, heightConstraint);
    return size ? JSON.parse(size) : { width: 0, height: 0 };
  }

  override _RefreshStyle(): void {
    const { ForegroundColor, DisabledForegroundColor } = ColorScheme.Current;
    this.SetTextColor(this.IsEnabled() ? ForegroundColor : DisabledForegroundColor);
  }
}

export function declareTextViewFunctions(): void {
  PlatformViewProxy.DeclareFunction(TextView, 'SetText', 'java.lang.String');
  PlatformViewProxy.DeclareFunction(TextView, 'SetTextSize', 'float');
  PlatformViewProxy.DeclareFunction(TextView, 'SetAdjustedTextSize', 'float');
  PlatformViewProxy.DeclareFunction(TextView, 'SetFontWeightAndStyle', 'int, int');
  PlatformViewProxy.DeclareFunction(TextView, 'SetTextLineBreakMode', 'int');
  PlatformViewProxy.DeclareFunction(TextView, 'MeasureText', 'java.lang.String, float', null, 'float');
  PlatformViewProxy.DeclareFunction(TextView, 'Measure', 'double, double', null, 'java.lang.String');
}
