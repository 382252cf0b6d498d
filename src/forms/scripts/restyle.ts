/*
 * Applies the settings of style actions that are more than showing, hiding, enabling or disabling.
 * A map leads from the setting's name to a setter that takes the value as text, and small wrappers
 * convert that text or check the kind of target first. A value or a target that does not fit
 * leaves the view unchanged.
 */
import { Borders, FontStyle, FontWeight } from '../../pyxclientfx/core/enums';
import { TextView } from '../../pyxclientfx/text/TextView';
import type { View } from '../../pyxclientfx/views/View';

type Setter<Target, Value> = (target: Target, value: Value) => void;

/**
 * Number('') is 0, so without the first check an empty value would set the colour 0.
 */
function withColor(set: Setter<View, number>): Setter<View, string> {
  return (target, text) => text !== '' && !Number.isNaN(Number(text)) && set(target, Number(text));
}

/**
 * parseInt reads leading digits, so "3px" sets 3, while "big" sets nothing.
 */
function withInteger(set: Setter<View, number>): Setter<View, string> {
  return (target, text) => !Number.isNaN(Number.parseInt(text, 10)) && set(target, Number.parseInt(text, 10));
}

function onText<Value>(set: Setter<TextView, Value>): Setter<View, Value> {
  return (target, value) => target instanceof TextView && set(target, value);
}

/** Unlike in a style group, a colour needs all eight digits here, and the sides 0 mean no side. */
const SETTERS = new Map<string, Setter<View, string>>([
  ['BackgroundColor', withColor((target, color) => target.SetBackgroundColor(color))],
  ['BorderColor', withColor((target, color) => target.SetBorderColor(color))],
  ['BorderSide', withInteger((target, sides) => target.SetBorderWidth(target.GetBorderWidth(), sides & Borders.All))],
  ['BorderWidth', withInteger((target, width) => target.SetBorderWidth(width))],
  ['FontColor', withColor(onText((target, color) => target.SetTextColor(color)))],
  ['FontSize', withInteger(onText((target, size) => target.SetTextSize(size)))],
  ['IsBold', onText((target, text) => target.SetTextWeight(text === '1' ? FontWeight.Bold : FontWeight.Normal))],
  ['IsItalic', onText((target, text) => target.SetTextStyle(text === '1' ? FontStyle.Italic : FontStyle.Normal))],
]);

/** Applies one setting of a style action. Does nothing if the target cannot take it. */
export function restyle(target: View, name: string, value: string): void {
  // Names must match exactly, including their case.
  SETTERS.get(name)?.(target, value);
}
