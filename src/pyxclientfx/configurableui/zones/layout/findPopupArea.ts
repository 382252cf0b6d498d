import { LayoutScheme } from '../../../theming/LayoutScheme';
import type { Area } from '../../room/shareRoom';

/** On a screen that is narrower than this many widget cards, a popup would cover tools and tabs. */
const CARDS_ACROSS_WIDE_SCREEN = 3;

/**
 * Returns the area in which the panels of a screen pop up. On a narrow one it leaves the tabs of other panels free, and
 * the corner with the first tools, beside or below which it lies. All other tools can fold.
 */
export function findPopupArea(screen: Area, toolsCorner: number): Area {
  const { SmallMargin, WidgetCardHeight, WidgetCardWidth, WidgetTabMinimizedWidth, ZoneMargin } = LayoutScheme.Current;
  const { left, top, right, bottom } = screen;
  const inner = { left: left + ZoneMargin, top: top + ZoneMargin, right: right - ZoneMargin, bottom };
  if (right - left >= CARDS_ACROSS_WIDE_SCREEN * WidgetCardWidth || toolsCorner === 0) return inner;
  const besideTabs = { ...inner, right: right - WidgetTabMinimizedWidth };
  const distance = toolsCorner + SmallMargin;
  if (besideTabs.right - besideTabs.left - distance >= WidgetCardWidth) {
    return { ...besideTabs, left: besideTabs.left + distance };
  }
  return bottom - top - distance >= WidgetCardHeight ? { ...besideTabs, top: besideTabs.top + distance } : besideTabs;
}
