import type { NativeViewOf } from '../../../src/pyxclientfx/core/platform/PlatformViewProxy';
import type { FormattedTextViewMethods } from '../../../src/pyxclientfx/text/FormattedTextView';
import type { TextViewMethods } from '../../../src/pyxclientfx/text/TextView';
import type { Size, TextStyle } from '../Face';
import { NativeView, type PointerMoment } from '../NativeView';

/** How a native text shows letters; what `createTransformationMethod` hands to the scripts. */
export type TextTransformation = 'uppercase' | 'lowercase' | 'capitalize';

/** A part of a text and what it looks like, as the scripts describe it. */
export interface TextRun {
  startpos: number;
  endpos: number;
  transforms: { type?: string; value?: string; uri?: string }[];
}

const BreakMode = { WordWrap: 0, CharWrap: 1, Clip: 2, TruncateHead: 3, TruncateTail: 4, TruncateMiddle: 5 };

const DEFAULT_SIZE = 14;
const BOLD = 2;
const ITALIC = 1;
const ELLIPSIS = '...';
/** As a share of a line's height. */
const ROOM_BELOW_LETTERS = 0.2;

/** A text, plain or with formatted and linked parts. */
export class PortableUiTextView extends NativeView implements NativeViewOf<TextViewMethods & FormattedTextViewMethods> {
  text = '';
  runs: TextRun[] = [];
  size = DEFAULT_SIZE;
  /** Replaces the nominal size for a text that is shrunk to fit. */
  adjustedSize: number | null = null;
  /** 0 normal, 1 light, 2 bold. */
  weight = 0;
  isItalic = false;
  /** Unsigned 0xAARRGGBB, like the colour of links. */
  color = 0xff000000;
  linkColor: number | null = null;
  areLinksUnderlined = true;
  transformation: TextTransformation | null = null;
  isSingleLine = false;
  breakMode = BreakMode.TruncateTail;
  isSelectable = false;
  horizontalAlignment: 'left' | 'center' | 'right' = 'left';
  verticalAlignment: 'top' | 'center' | 'bottom' = 'top';
  padding = { left: 0, top: 0, right: 0, bottom: 0 };
  /** Set by the page that shows the text. */
  linkAt: ((x: number, y: number) => string | null) | null = null;

  get style(): TextStyle {
    return { size: this.adjustedSize ?? this.size, isBold: this.weight === BOLD, isItalic: this.isItalic };
  }

  /** The text as it shows when there is room for all of it. */
  get shownText(): string {
    const text = this.isSingleLine ? this.text.replaceAll('\n', ' ') : this.text;
    return transform(text, this.transformation);
  }

  /** The text as it shows: one that is too long for its lines is cut where the break mode says. */
  get fittingText(): string {
    const text = this.shownText;
    // No text needs no room.
    if (!text || this.breakMode < BreakMode.TruncateHead) return text;
    const fits = this.isSingleLine ? this.fitsLine : this.fitsLines;
    return fits(text) ? text : shorten(text, this.breakMode, fits);
  }

  get hasLinks(): boolean {
    return this.runs.some(({ transforms }) => transforms.some(({ type }) => type === 'hyperlink'));
  }

  /** The link that the keyboard has reached. */
  get markedRun(): TextRun | undefined {
    return undefined;
  }

  /** A text with links receives pointer events even without a background. */
  override get takesPointers(): boolean {
    return super.takesPointers || (this.takesTouches && this.hasLinks);
  }

  override pointed(moment: PointerMoment, x: number, y: number): void {
    const uri = moment === 'tap' ? this.findLink(x, y) : null;
    if (uri !== null) this.pressLink(uri);
  }

  /** Returns the link at a point of the view. Only a page knows the letter positions; without one, the first link. */
  findLink(x: number, y: number): string | null {
    return this.linkAt ? this.linkAt(x, y) : this.firstLink;
  }

  protected get firstLink(): string | null {
    const links = this.runs.flatMap(({ transforms }) => transforms.filter(({ type }) => type === 'hyperlink'));
    return links[0]?.uri ?? null;
  }

  override measureContent(maxWidth: number): Size {
    const { left, top, right, bottom } = this.padding;
    const room = this.isSingleLine ? Number.POSITIVE_INFINITY : maxWidth - left - right;
    const { width, height } = this.host.face.measureText(this.shownText, this.style, room);
    return { width: Math.ceil(width) + left + right, height: Math.ceil(height) + top + bottom };
  }

  /** The user pressed a link of the text. */
  pressLink(uri: string): void {
    this.tell('_onHyperlinkPressed', uri);
  }

  View_SetText(text: string): void {
    this.setContent(text, []);
  }

  View_SetRichText(text: string | null): void {
    this.setContent(text ?? '', []);
  }

  View_SetFormattedText(text: string, format: string): void {
    this.setContent(text, JSON.parse(format).indices);
  }

  View_SetTextSize(size: number): void {
    this.size = size;
    this.contentChanged();
  }

  View_SetAdjustedTextSize(size: number): void {
    const adjustedSize = size > 0 ? size : null;
    if (adjustedSize === this.adjustedSize) return;
    this.adjustedSize = adjustedSize;
    this.contentChanged();
  }

  View_SetFontWeightAndStyle(weight: number, style: number): void {
    this.weight = weight;
    this.isItalic = style === ITALIC;
    this.contentChanged();
  }

  View_SetTextLineBreakMode(mode: number): void {
    this.breakMode = mode;
    this.looksChanged();
  }

  View_SetIsHyperlinkUnderlined(isUnderlined: boolean): void {
    this.areLinksUnderlined = isUnderlined;
    this.looksChanged();
  }

  View_SetHyperlinkTextColor(color: number): void {
    this.linkColor = color >>> 0;
    this.looksChanged();
  }

  View_MeasureText(text: string, size: number): number {
    return this.host.face.measureText(text.replaceAll('\n', ' '), { ...this.style, size }).width;
  }

  /** Measures the content within the limits; 0 means no limit. */
  View_Measure(maxWidth: number, maxHeight: number): string {
    const content = this.measureContent(maxWidth || Number.POSITIVE_INFINITY);
    return JSON.stringify({
      width: maxWidth ? Math.min(content.width, maxWidth) : content.width,
      height: maxHeight ? Math.min(content.height, maxHeight) : content.height,
    });
  }

  setTextColor(color: number): void {
    this.color = color >>> 0;
    this.looksChanged();
  }

  /** The platform's gravity bits: 3 left, 1 centre, 5 right; 48 top, 16 middle, 80 bottom. */
  setGravity(gravity: number): void {
    const horizontal = gravity & 7;
    const vertical = gravity & 112;
    this.horizontalAlignment = horizontal === 1 ? 'center' : horizontal === 5 ? 'right' : 'left';
    this.verticalAlignment = vertical === 16 ? 'center' : vertical === 80 ? 'bottom' : 'top';
    this.looksChanged();
  }

  setSingleLine(isSingleLine: boolean): void {
    this.isSingleLine = isSingleLine;
    this.transformation = null;
    this.contentChanged();
  }

  setTransformationMethod(transformation: { name: TextTransformation } | null): void {
    this.transformation = transformation?.name ?? null;
    this.contentChanged();
  }

  setTextIsSelectable(isSelectable: boolean): void {
    this.isSelectable = isSelectable;
    this.looksChanged();
  }

  /** In device pixels. */
  setPadding(left: number, top: number, right: number, bottom: number): void {
    const { density } = this.host.screen;
    this.padding = { left: left / density, top: top / density, right: right / density, bottom: bottom / density };
    this.contentChanged();
  }

  private fitsLine = (text: string): boolean => {
    const { left, right } = this.padding;
    return this.host.face.measureText(text, this.style).width <= this.frame.width - left - right;
  };

  /** At least one line shows, and the last line may lack the room below its letters. */
  private fitsLines = (text: string): boolean => {
    const { left, top, right, bottom } = this.padding;
    const { height } = this.host.face.measureText(text, this.style, this.frame.width - left - right);
    const lineHeight = this.host.face.measureText(ELLIPSIS, this.style).height;
    return height <= Math.max(this.frame.height - top - bottom, lineHeight) + lineHeight * ROOM_BELOW_LETTERS;
  };

  protected setContent(text: string, runs: TextRun[]): void {
    this.text = text;
    this.runs = runs;
    this.contentChanged();
  }
}

/** Removes as little as possible from the end, the beginning or the middle. */
function shorten(text: string, breakMode: number, fits: (candidate: string) => boolean): string {
  const keep = (count: number) => {
    const head = { [BreakMode.TruncateHead]: 0, [BreakMode.TruncateMiddle]: Math.ceil(count / 2) }[breakMode] ?? count;
    return text.slice(0, head) + ELLIPSIS + text.slice(text.length - (count - head));
  };
  let count = 0;
  for (let step = 2 ** Math.floor(Math.log2(text.length)); step >= 1; step /= 2) {
    if (count + step < text.length && fits(keep(count + step))) count += step;
  }
  return keep(count);
}

function transform(text: string, transformation: TextTransformation | null): string {
  switch (transformation) {
    case 'uppercase':
      return text.toUpperCase();
    case 'lowercase':
      return text.toLowerCase();
    case 'capitalize':
      return text.replace(/(^|\s)\S/g, (start) => start.toUpperCase());
    default:
      return text;
  }
}
