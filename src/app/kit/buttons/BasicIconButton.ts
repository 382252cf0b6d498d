/*
 * Turns optional sizes and colours into a complete look for the base class, with the app's layout
 * and theme as defaults.
 */
import type { PressedHandler } from '../../../pyxclientfx/controls/buttons/Button';
import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { IconButtonBase } from '../../../yarrowui/buttons/IconButtonBase';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

/** A button that its icon fills completely. It looks the same while it is disabled. */
export class BasicIconButton extends IconButtonBase {
  public readonly m_iconColor: PackedColor;

  /** A colour of 0 counts as missing. */
  constructor(
    onPressedFunction: PressedHandler | null | undefined,
    iconName: string,
    height?: number | null,
    width?: number | null,
    iconColor?: PackedColor | null,
    iconAltColor?: PackedColor | null,
  ) {
    // Null and undefined take the default, but a size of 0 is kept.
    const size = { width: width ?? LayoutScheme.iconButtonSize, height: height ?? LayoutScheme.iconButtonSize };
    const palette = {
      foreground: iconColor || Theme.foregroundColor,
      activeForeground: iconAltColor || Theme.activeForegroundColor,
    };
    super({ ...size, iconSize: size.width, palette }, onPressedFunction, iconName);
    // The look has a single icon size, which takes the width. For a button 50 wide and 30 high,
    // this line brings the icon's height to 30.
    this.GetIconView()?.SetHeight(size.height);
    this.m_iconColor = palette.foreground;
  }
}
