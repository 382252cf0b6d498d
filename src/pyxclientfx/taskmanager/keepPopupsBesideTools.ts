import type { PopupInsets, ZonesContainer } from '../configurableui/grid/ZonesContainer';
import { LayoutScheme } from '../theming/LayoutScheme';
import { cornerSize } from './layoutHandlers';

/** On a screen that is narrower than this many widget cards, a popup would cover tools and tabs. */
const CARDS_ACROSS_WIDE_SCREEN = 3;

/**
 * Keeps the popups of narrow screens clear of the task manager's corner at the top left, with one button beside or
 * below it, into which the other tools can fold, and clear of the tabs at the right.
 */
export function keepPopupsBesideTools(zones: ZonesContainer): void {
  zones.GetPopupInsets = () => getPopupInsets(zones.GetWidth(), zones.GetHeight());
}

function getPopupInsets(width: number, height: number): PopupInsets {
  const { Toolbar, SmallMargin, WidgetCardHeight, WidgetCardWidth, WidgetTabMinimizedWidth, ZoneMargin } =
    LayoutScheme.Current;
  if (width >= CARDS_ACROSS_WIDE_SCREEN * WidgetCardWidth) return { left: 0, top: 0, right: 0 };
  const right = WidgetTabMinimizedWidth - ZoneMargin;
  const tools = cornerSize() + Toolbar.ButtonSize + SmallMargin;
  if (width - tools - right - 2 * ZoneMargin >= WidgetCardWidth) return { left: tools, top: 0, right };
  return { left: 0, top: height - tools >= WidgetCardHeight ? tools : 0, right };
}
