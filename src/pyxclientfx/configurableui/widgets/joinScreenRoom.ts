import { ZoneState } from '../enums';
import { areaOf, screenRoom, setHasRoom, wantsToShow } from '../room/ScreenRoom';
import type { TabbedStack } from './TabbedStack';
import type { TabbedWidgetHandle } from './TabbedWidgetHandle';

/**
 * Lets the panel and the tabs of a stack take part in sharing the screen. The zones decide where they lie, so the stack hides
 * while it is covered. Free-form widgets and those that have joined take part by themselves.
 */
export function joinScreenRoom(stack: TabbedStack, handle: TabbedWidgetHandle): void {
  screenRoom.Join(stack, {
    get role() {
      return stack.GetZone().GetCurrentState() === ZoneState.Popup ? 'popup' : 'panel';
    },
    GetClaims: () => {
      // The stack is not a child of its zone, which hides with its stage.
      if (!wantsToShow(stack) || !stack.GetZone().IsVisible()) return [];
      const widget = stack.GetActiveWidget();
      const panels = widget?.m_visible && !widget.IsFreeform() && !screenRoom.Has(widget) ? [widget] : [];
      // A closed zone's tabs are narrower than the handle that holds them.
      const parts = [...panels, ...(handle.m_visible ? handle.m_views : [])];
      const hides = stack.GetZone().GetCurrentState() === ZoneState.Minimized;
      return parts.map((part) => ({ places: [areaOf(part)], hides }));
    },
    TakePlaces: (places) => setHasRoom(stack, places.every(Boolean)),
  });
  // A popup reaches its place only in the layout after it has opened.
  stack.RequestLayoutChangedCallback();
  stack.OnLayoutChanged = () => screenRoom.Rearrange();
}
