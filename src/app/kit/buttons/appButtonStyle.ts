import type { PressedHandler } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import type { IconButtonLook } from '../../../yarrowui/buttons/IconButtonBase';
import {
  type StateColoredButton,
  setToolButtonStyle,
  type ToolButtonColors,
  type ToolButtonPalette,
} from '../../../yarrowui/buttons/toolButtonStyle';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

export const appPalette: ToolButtonPalette = {
  foreground: Theme.foregroundColor,
  activeForeground: Theme.activeForegroundColor,
  disabledForeground: Theme.disabledForegroundColor,
};

/** What tells the icon buttons of the app's kit and of its features apart. */
export interface AppIconButtonLook extends IconButtonLook {
  /** The background of the buttons in toolbar rows. */
  toolbarColor: PackedColor;
}

export const appIconButtonLook: AppIconButtonLook = {
  width: LayoutScheme.iconButtonSize,
  height: LayoutScheme.iconButtonSize,
  iconSize: LayoutScheme.iconButtonIconSize,
  palette: appPalette,
  toolbarColor: Theme.toolbarBackgroundColor,
};

/** For icon buttons that are dimmed while they are disabled, instead of taking another colour. */
export const dimmingIconButtonLook: AppIconButtonLook = {
  ...appIconButtonLook,
  palette: { ...appPalette, disabledForeground: undefined },
  dimsWhenDisabled: true,
};

export type IconToolButtonArguments = [
  onPressedFunction?: PressedHandler | null,
  iconName?: string | null,
  tooltip?: string | null,
  secondaryToolButton?: boolean | null,
];

/** Colours the content of a button by its state, with the app's theme for the defaults and the disabled state. */
export function _TessivaneToolButtonSetApplyStyle(button: StateColoredButton, ...colors: ToolButtonColors): void {
  setToolButtonStyle(appPalette, button, ...colors);
}
