import type { PackedColor } from '../../../pyxclientfx/core/colors';
import { ColorScheme } from '../../../pyxclientfx/theming/ColorScheme';

/** Returns the colours of a list row and of its texts. */
export function rowColors(isSelected: boolean): { background: PackedColor; foreground: PackedColor } {
  const colors = ColorScheme.Current;
  return isSelected
    ? { background: colors.ListRowSelectedBackgroundColor, foreground: colors.ListRowSelectedForegroundColor }
    : { background: colors.ListRowBackgroundColor, foreground: colors.ListRowForegroundColor };
}
