/*
 * Binds the theme's toolbar colours and the layout's sizes to one shared constant, in which titles
 * and item texts take the same font size.
 */
import type { ToolbarLook } from '../../../yarrowui/bars/ToolbarBase';
import { LayoutScheme } from '../theme/LayoutScheme';
import { Theme } from '../theme/Theme';

/** What the app's toolbars have in common. */
export const appToolbarLook: ToolbarLook = {
  background: Theme.toolbarBackgroundColor,
  foreground: Theme.toolbarForegroundColor,
  size: LayoutScheme.toolbarSize,
  itemTextSize: LayoutScheme.titleFontSize,
  styleTitle: (title) => title.SetTextSize(LayoutScheme.titleFontSize),
};
