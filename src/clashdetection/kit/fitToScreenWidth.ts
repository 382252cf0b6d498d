import { screenContainer } from '../../yarrowui/core/uiContext';
import { LayoutScheme } from './LayoutScheme';

/** Returns the width of a dialog, reduced where the screen is too narrow for it. */
export function fitToScreenWidth(width: number): number {
  const room = screenContainer().GetWidth() - 2 * LayoutScheme.smallMargin;
  return room > 0 ? Math.min(width, room) : width;
}
