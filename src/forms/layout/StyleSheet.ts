/*
 * Resolves style names to styles and puts them on views. Groups are collected from each form
 * first, `GetStyle` then lays a named group over the parent's style, and `applyStyle` passes the
 * result to the view's setters. Colours are normalised inside the style object itself, so views
 * that share a style see the rewritten values.
 */
import { Borders, FontStyle, FontWeight, HorizontalAlignment } from '../../pyxclientfx/core/enums';
import { LOGW } from '../../pyxclientfx/core/log';
import { TextView } from '../../pyxclientfx/text/TextView';
import { Button } from '../controls/Button';
import type { FormColor, FormRecord, Style, StyleGroup } from '../definitions';
import { isSet, readNumber } from '../values';
import type { PlacedView } from './layoutTypes';

const STYLE_KEYS = [
  'BackgroundColor',
  'BorderColor',
  'BorderSide',
  'BorderWidth',
  'FontColor',
  'FontFamily',
  'FontSize',
  'IsBold',
  'IsItalic',
  'IsUnderlined',
  'TextAlignment',
] as const;

const ALIGNMENTS = [HorizontalAlignment.Left, HorizontalAlignment.Center, HorizontalAlignment.Right];
/** The length of "0xRRGGBB", a colour that lacks its alpha. */
const OPAQUE_COLOR_LENGTH = 8;

/** The named styles of the forms that a builder has built. */
export class StyleSheet {
  private readonly m_styleGroups = new Map<string, StyleGroup>();

  BuildStyleGroups(form: FormRecord): void {
    // The groups of all forms share one map, so a later group replaces an earlier one of the same
    // name.
    for (const { StyleGroup: group } of form.StyleGroups ?? []) if (group) this.m_styleGroups.set(group.Name, group);
  }

  GetStyle(styleName: string | null | undefined, parentStyle?: Style): Style | undefined {
    // The parent's own object is returned here, not a copy. An unknown name ends the same way,
    // after a warning.
    if (!styleName) return parentStyle;
    const group = this.m_styleGroups.get(styleName);
    if (!group) LOGW(`Control asked for ${styleName} but it isn't defined`);
    return group ? mergeStyles(parentStyle, group) : parentStyle;
  }
}

export function mergeStyles(parentStyle: Style | undefined, childStyle: Style): Style {
  // A key that is present in the child wins even if its value is false or undefined. The group's
  // `Name` is not among the keys and is left behind.
  return Object.fromEntries(STYLE_KEYS.map((key) => [key, key in childStyle ? childStyle[key] : parentStyle?.[key]]));
}

/** Applies what the view can take of a style. A style without a border width removes the view's border. */
export function applyStyle(view: PlacedView, style: Style): void {
  view.Style = style;
  applyColor(style, 'BackgroundColor', (color) => view.SetBackgroundColor(color));
  applyColor(style, 'BorderColor', (color) => view.SetBorderColor(color));
  // `||` makes a side of 0 fall back to all sides, as an absent one does. A side of 5 stays 5,
  // which is left and right (1 + 4).
  view.SetBorderWidth(readNumber(style.BorderWidth) ?? 0, (readNumber(style.BorderSide) || Borders.All) & Borders.All);
  if (style.FontFamily) LOGW('FontFamily is not supported');
  if (isSet(style.IsUnderlined)) LOGW('Underline is not supported');
  const text = view instanceof Button ? view.GetLabelView() : view;
  if (text instanceof TextView) applyTextStyle(text, style);
}

function applyTextStyle(text: TextView, style: Style): void {
  applyColor(style, 'FontColor', (color) => text.SetTextColor(color));
  const size = readNumber(style.FontSize);
  if (size) text.SetTextSize(size);
  // Only null and undefined leave the weight alone. An explicit false sets it back to normal,
  // which lets a child undo its parent's bold.
  if (style.IsBold != null) text.SetTextWeight(isSet(style.IsBold) ? FontWeight.Bold : FontWeight.Normal);
  if (style.IsItalic != null) text.SetTextStyle(isSet(style.IsItalic) ? FontStyle.Italic : FontStyle.Normal);
  const alignment = ALIGNMENTS.find((candidate) => candidate === readNumber(style.TextAlignment));
  if (alignment) text.SetTextAlignment(alignment);
}

/** Writes the normalised colour back, so that controls can compare the colours of two styles. */
function applyColor(style: Style, key: `${'Background' | 'Border' | 'Font'}Color`, set: (color: number) => void): void {
  const color = style[key];
  if (!color) return;
  style[key] = normalizeColor(color);
  // "#112233" has become "0x112233ff" by now, which `Number` reads as hexadecimal. A text it
  // cannot read is logged and the view's colour is not set.
  const packed = Number(style[key]);
  if (Number.isNaN(packed)) LOGW(`${key} ${color} is not a colour`);
  else set(packed);
}

function normalizeColor(color: FormColor): FormColor {
  if (typeof color !== 'string') return color;
  const text = color.replace(/^#/, '0x');
  // "0x44556680" has ten characters, so it already carries its alpha and stays as it is.
  return text.length === OPAQUE_COLOR_LENGTH ? `${text}ff` : text;
}
