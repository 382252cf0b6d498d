/*
 * Holds the colour tables that the button styles look up by state. Two base sets, one for tools on
 * the strip and one for buttons on a dark background, are varied by spreading them and replacing
 * single states. The tables are built once, when the module loads, and are shared by all buttons
 * that use them.
 */
import type { PackedColor } from '../../core/colors';
import { ButtonState } from '../../core/enums';
import { PlatformColors } from '../../theming/PlatformColors';

/** The colours of a button in one state. A background of two colours is a gradient from top to bottom. */
interface Look {
  background: PackedColor | readonly PackedColor[];
  foreground: PackedColor;
  shadow: PackedColor;
}

/**
 * The record demands a look for each state, so a lookup by state needs no fallback.
 */
export type Looks = Readonly<Record<ButtonState, Look>>;

const { Background, Primary } = PlatformColors;
const { Dark, Light } = PlatformColors.Text;
const NONE = 0;
const GRADIENT = [0xf9f9f9ff, 0xc2c2c2ff];

export const TOOL_LOOKS: Looks = {
  [ButtonState.Normal]: { background: GRADIENT, foreground: Dark._88, shadow: Light._88 },
  [ButtonState.Active]: { background: Background._1, foreground: Primary.Base, shadow: NONE },
  [ButtonState.Focused]: { background: GRADIENT, foreground: Primary.Base, shadow: Light._100 },
  [ButtonState.MouseOver]: { background: GRADIENT, foreground: Primary.Base, shadow: Light._100 },
  [ButtonState.Pressed]: { background: Primary.Base, foreground: Light._88, shadow: NONE },
  [ButtonState.Disabled]: { background: GRADIENT, foreground: Dark._22, shadow: Light._22 },
};

/**
 * An open group looks exactly like a pressed tool, because both states share one look object.
 */
export const GROUP_LOOKS: Looks = { ...TOOL_LOOKS, [ButtonState.Active]: TOOL_LOOKS[ButtonState.Pressed] };

/**
 * The function below is hoisted and can be called here, but `NONE` and the palette constants have
 * to be initialised above this line.
 */
export const PANEL_ROW_LOOKS = looksOnDark(NONE);

export const HISTORY_LOOKS: Looks = {
  ...looksOnDark(Background._5),
  [ButtonState.Focused]: { background: Background._5, foreground: Primary.Tint, shadow: NONE },
};

function looksOnDark(background: PackedColor): Looks {
  return {
    [ButtonState.Normal]: { background, foreground: Light._88, shadow: Dark._88 },
    [ButtonState.Active]: { background, foreground: Primary.Tint, shadow: NONE },
    [ButtonState.Focused]: { background, foreground: Primary.Tint, shadow: Dark._100 },
    [ButtonState.MouseOver]: { background, foreground: Primary.Tint, shadow: Dark._100 },
    [ButtonState.Pressed]: { background: Primary.Tone, foreground: Light._88, shadow: NONE },
    [ButtonState.Disabled]: { background, foreground: Light._22, shadow: Dark._22 },
  };
}
