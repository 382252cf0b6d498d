import type { Button } from '../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../pyxclientfx/core/colors';
import type { ButtonState } from '../../pyxclientfx/core/enums';
import { ColorScheme as FrameworkColors } from '../../pyxclientfx/theming/ColorScheme';
import { PlatformColors } from '../../pyxclientfx/theming/PlatformColors';
import { ColorScheme } from '../core/ColorScheme';
import { paintState, twoStateColors } from './stateColors';

/** The colours that a widget kit gives the content of its tool buttons. */
export interface ToolButtonPalette {
  foreground: PackedColor;
  activeForeground: PackedColor;
  /** Without it a disabled button keeps its colour. */
  disabledForeground?: PackedColor;
}

/** A button whose content takes one colour for each state. */
export interface StateColoredButton extends Button {
  SetApplyStyleStateColor(color: PackedColor): void;
}

/** Without any colour the palette's apply. The mouse-over colour defaults to the active one. */
export type ToolButtonColors = [
  normalColor?: PackedColor | null,
  activeColor?: PackedColor | null,
  mouseOverColor?: PackedColor | null,
];

/** Colours the content of a button by its state. The framework's dimming of disabled buttons no longer applies. */
export function setToolButtonStyle(
  palette: ToolButtonPalette,
  button: StateColoredButton,
  ...[normal, active, mouseOver]: ToolButtonColors
): void {
  const enabledColors =
    (normal ?? active ?? mouseOver) == null
      ? twoStateColors(palette.foreground, palette.activeForeground)
      : { normal, active, pressed: active, mouseOver: mouseOver ?? active };
  const colors = { ...enabledColors, disabled: palette.disabledForeground };
  button.OnApplyStyle((state) => {
    paintState(colors, state, (color) => button.SetApplyStyleStateColor(color));
    return false;
  });
}

/** A primary tool button rests in the active colour, a secondary one in the plain colour. */
export function colorsOfKind(
  { foreground, activeForeground }: ToolButtonPalette,
  isSecondary?: boolean | null,
): [normal: PackedColor, highlighted: PackedColor] {
  return isSecondary ? [foreground, activeForeground] : [activeForeground, foreground];
}

export function libraryPalette(): ToolButtonPalette {
  const { ForegroundColor, ActiveForegroundColor } = FrameworkColors.Current;
  return { foreground: ForegroundColor, activeForeground: ActiveForegroundColor };
}

export function _ToolButtonSetApplyStyle(button: StateColoredButton, ...colors: ToolButtonColors): void {
  setToolButtonStyle(libraryPalette(), button, ...colors);
}

/** The look of a task's icon button, for its apply-style handler. */
export function ApplyTaskIconButtonStyle(button: Button, state: ButtonState): undefined {
  const { TaskIconForegroundColor, TaskIconBackgroundColor } = ColorScheme.current;
  const icons = twoStateColors(TaskIconForegroundColor, PlatformColors.Text.Light._100);
  const backgrounds = twoStateColors(TaskIconBackgroundColor, PlatformColors.Primary.Base);
  paintState(icons, state, (color) => button.GetIconView()?.SetIconColor(color));
  paintState(backgrounds, state, (color) => button.SetBackgroundColor(color));
}
