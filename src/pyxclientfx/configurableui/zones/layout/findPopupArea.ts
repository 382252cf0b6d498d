import { uiContext } from '../../../core/shared';
import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { ZonesContainer } from '../../grid/ZonesContainer';
import { areaOf } from '../../room/ScreenRoom';
import type { Area } from '../../room/shareRoom';

/** On a screen that is narrower than this many widget cards, a popup would cover tools and tabs. */
const CARDS_ACROSS_WIDE_SCREEN = 3;

/**
 * Returns the area in which the panels of a screen pop up: between the status bar of iOS and the footer, without the room of
 * open drawers. On a narrow screen it leaves the tabs of other panels free, and the corner with the first tools, beside or
 * below which it lies. All other tools can fold.
 *
 * The area is in the coordinates of the zones' parent, from whose edges popups are inset.
 */
export function findPopupArea(zones: ZonesContainer): Area {
  const grid = zones.GetArea();
  // A stage may not have a screen yet.
  const screen = zones.GetParent() ? areaOf(zones.GetParent()!) : grid;
  const { SmallMargin, WidgetCardHeight, WidgetCardWidth, WidgetTabMinimizedWidth, ZoneMargin } = LayoutScheme.Current;
  const right = Math.min(screen.right, grid.right) - screen.left;
  const area = {
    left: ZoneMargin,
    top: uiContext().GetApplicationStatusBarHeightIos() + ZoneMargin,
    right: right - ZoneMargin,
    bottom: Math.min(screen.bottom - ZoneMargin, grid.bottom - zones.GetLongestCut()) - screen.top,
  };
  const toolsCorner = zones.ToolsCorner;
  if (right >= CARDS_ACROSS_WIDE_SCREEN * WidgetCardWidth || toolsCorner === 0) return area;
  const besideTabs = { ...area, right: right - WidgetTabMinimizedWidth };
  const distance = toolsCorner + SmallMargin;
  if (besideTabs.right - besideTabs.left - distance >= WidgetCardWidth) {
    return { ...besideTabs, left: besideTabs.left + distance };
  }
  const hasRoomBelow = area.bottom - area.top + ZoneMargin - distance >= WidgetCardHeight;
  return hasRoomBelow ? { ...besideTabs, top: besideTabs.top + distance } : besideTabs;
}
