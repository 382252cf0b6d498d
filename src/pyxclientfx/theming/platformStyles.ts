/*
 * Builds the text tables: sizes, colours, and styles that join a font weight to a size.
 * `textStyles` defines the set of style names and `TextStyleName` derives from its result, so
 * `textColors` stops compiling if a style has no colour. The tables are built once, when the
 * module loads, and `Current` starts as the very object in `Mobile`, not as a copy.
 */
import type { PackedColor } from '../core/colors';
import { FontStyle, FontWeight } from '../core/enums';
import { PlatformColors } from './PlatformColors';

const { Dark, Light } = PlatformColors.Text;

const mobileSizes = { Display2: 36, Display1: 32, Headline: 24, Title: 16, Body: 14, Caption: 12 };
/**
 * Only Title and Body differ from the touch sizes, each by one: 15 and 13 instead of 16 and 14.
 */
const desktopSizes = { Display2: 36, Display1: 32, Headline: 24, Title: 15, Body: 13, Caption: 12 };

export type TextSizes = typeof mobileSizes;

/** Text sizes for touch devices and for desktops. `Current` is chosen at start-up. */
export const PlatformTextSizes = { Mobile: mobileSizes, Desktop: desktopSizes, Current: mobileSizes };

/** The text colour of each text style: `Light` is white text for dark backgrounds, `Dark` black text for light ones. */
export const PlatformTextColors = { Light: textColors(Light), Dark: textColors(Dark) };

/**
 * As a function declaration it is hoisted, so the colour table above can call it. The parameter
 * has the type of the light shades, so the dark ones need the same entries.
 */
function textColors(shades: typeof Light): Record<TextStyleName, PackedColor> {
  return {
    Display2: shades._88,
    Display1: shades._88,
    Headline: shades._100,
    Title: shades._100,
    TitleInactive: shades._100,
    Body: shades._88,
    Body1: shades._88,
    Body2: shades._88,
    BodyDisabled: shades._66,
    Caption: shades._88,
    Caption1: shades._88,
  };
}

interface FontStyleWeight {
  FontStyle: FontStyle;
  FontWeight: FontWeight;
}

/**
 * Must stay above the first call of `textStyles`, which reads it while the module loads: reading a
 * `const` before its declaration has run throws.
 */
export const PlatformFontStyleWeights = {
  Regular: { FontStyle: FontStyle.Normal, FontWeight: FontWeight.Normal } as FontStyleWeight,
  Light: { FontStyle: FontStyle.Normal, FontWeight: FontWeight.Light } as FontStyleWeight,
  Bold: { FontStyle: FontStyle.Normal, FontWeight: FontWeight.Bold } as FontStyleWeight,
  LightItalic: { FontStyle: FontStyle.Italic, FontWeight: FontWeight.Light } as FontStyleWeight,
};

/** The argument of a text view's `SetStyle`. */
export interface TextStyle {
  FontStyleAndWeight: FontStyleWeight;
  TextSize: number;
}

type TextStyles = ReturnType<typeof textStyles>;
type TextStyleName = keyof TextStyles;

const mobileStyles = textStyles(mobileSizes);

/** Text styles for touch devices and for desktops. `Current` is chosen at start-up. */
export const PlatformTextStyles = {
  Desktop: textStyles(desktopSizes),
  Mobile: mobileStyles,
  Current: mobileStyles,
};

/**
 * Copies the numbers, so changing an entry of `PlatformTextSizes` later leaves the styles as they
 * were.
 */
function textStyles(sizes: TextSizes) {
  const { Regular, Light, Bold, LightItalic } = PlatformFontStyleWeights;
  // Styles of equal weight refer to one weight object, as Title and Body1 do, so changing it in
  // place changes them all.
  const style = (FontStyleAndWeight: FontStyleWeight, TextSize: number): TextStyle => ({
    FontStyleAndWeight,
    TextSize,
  });
  return {
    Display2: style(Regular, sizes.Display2),
    Display1: style(Regular, sizes.Display1),
    Headline: style(Regular, sizes.Headline),
    Title: style(Regular, sizes.Title),
    TitleInactive: style(Light, sizes.Title),
    Body: style(Light, sizes.Body),
    Body1: style(Regular, sizes.Body),
    Body2: style(Bold, sizes.Body),
    BodyDisabled: style(LightItalic, sizes.Body),
    Caption: style(Light, sizes.Caption),
    Caption1: style(LightItalic, sizes.Caption),
  };
}
