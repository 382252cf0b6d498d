import { ZoneState } from '../enums';
import { areaOf, screenRoom, wantsToShow } from '../room/ScreenRoom';
import type { Claim } from '../room/shareRoom';
import type { TabbedStack } from './TabbedStack';
import type { TabbedWidgetHandle } from './TabbedWidgetHandle';

/**
 * Lets the panel and the tabs of a stack take part in sharing the screen. The zones decide where they lie, so the stack hides
 * while it is covered. If the active widget takes part by itself, only its tabs do so here, and they hide alone.
 */
export function joinScreenRoom(stack: TabbedStack, handle: TabbedWidgetHandle): void {
  const getState = () => stack.GetZone().GetCurrentState();
  const getClaims = (isForTabsAlone: boolean): Claim[] => {
    const widget = stack.GetActiveWidget();
    const hasTabsAlone = !!widget && screenRoom.Has(widget);
    // The stack is not a child of its zone, which hides with its stage.
    if (hasTabsAlone !== isForTabsAlone || !wantsToShow(stack) || !stack.GetZone().IsVisible()) return [];
    const isPanel = widget?.m_visible && !widget.IsFreeform() && !hasTabsAlone;
    // A closed zone's tabs are narrower than the handle that holds them.
    const parts = [...(isPanel ? [widget] : []), ...(handle.m_visible ? handle.m_views : [])];
    const hides = hasTabsAlone || getState() === ZoneState.Minimized;
    return parts.map((part) => ({ places: [areaOf(part)], hides }));
  };
  for (const view of [stack, handle]) {
    screenRoom.Join(view, {
      get role() {
        return getState() === ZoneState.Popup ? 'popup' : 'panel';
      },
      GetClaims: () => getClaims(view === handle),
    });
  }
  // A popup reaches its place only in the layout after it has opened.
  stack.RequestLayoutChangedCallback();
  stack.OnLayoutChanged = () => screenRoom.Rearrange();
}
