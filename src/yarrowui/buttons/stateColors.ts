import type { PackedColor } from '../../pyxclientfx/core/colors';
import { ButtonState } from '../../pyxclientfx/core/enums';

/** One colour for each button state. A state without a colour, and the focused state, leave the look unchanged. */
export interface StateColors {
  normal?: PackedColor | null;
  active?: PackedColor | null;
  pressed?: PackedColor | null;
  mouseOver?: PackedColor | null;
  disabled?: PackedColor | null;
}

const KEY_OF_STATE = new Map<ButtonState, keyof StateColors>([
  [ButtonState.Normal, 'normal'],
  [ButtonState.Active, 'active'],
  [ButtonState.Pressed, 'pressed'],
  [ButtonState.MouseOver, 'mouseOver'],
  [ButtonState.Disabled, 'disabled'],
]);

/** Calls `paint` with the colour of the state, if the state has one. */
export function paintState(colors: StateColors, state: ButtonState, paint: (color: PackedColor) => void): void {
  const key = KEY_OF_STATE.get(state);
  const color = key && colors[key];
  if (color != null) paint(color);
}

/** One colour at rest and another while the button is active, pressed or under the mouse. */
export function twoStateColors(normal: PackedColor, highlighted: PackedColor): StateColors {
  return { normal, active: highlighted, pressed: highlighted, mouseOver: highlighted };
}
