/*
 * Collects the colors and measures of a tree's header from the current color and layout schemes.
 * Both are read at each call, so looks fetched after a scheme change have the new scheme's values.
 */
import type { HeaderLooks } from '../../tables/header/headerViews';
import { ColorScheme } from '../../theming/ColorScheme';
import { LayoutScheme } from '../../theming/LayoutScheme';

export function treeHeaderLooks(): HeaderLooks {
  const colors = ColorScheme.Current;
  const layout = LayoutScheme.Current;
  return {
    BackgroundColor: colors.TreeHeaderBackgroundColor,
    ForegroundColor: colors.TreeHeaderForegroundColor,
    BorderColor: colors.TreeBorderColor,
    ResizeDynamicsColor: colors.TreeResizeDynamicsColor,
    BorderWidth: layout.TreeBorderWidth,
    TextSize: layout.TreeHeaderTextSize,
    IconSize: layout.TreeCellIconViewDimension,
    IsMultiline: layout.TreeMultilineText,
  };
}
