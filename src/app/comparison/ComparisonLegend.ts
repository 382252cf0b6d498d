import { ZoneState } from '../../pyxclientfx/configurableui/enums';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { ZonesContainer } from '../../pyxclientfx/configurableui/grid/ZonesContainer';
import { isMergedZone, isZone } from '../../pyxclientfx/configurableui/zones/guards';
import { LOGW } from '../../pyxclientfx/core/log';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { RightDrawer } from '../../yarrowui/drawers/activeDrawers';
import type { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { fitsBesideZones } from '../../yarrowui/drawers/PyxClientFxUiDrawerControl';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { LEGEND_HEIGHT, PyxComparerPane } from './PyxComparerPane';

/** How much of a narrow screen's height the legend may take. Its list scrolls. */
const LARGEST_SHARE = 0.5;
/** In a low window, half of the height would hold only the title and two rows. */
const LEAST_HEIGHT = 240;

/** Puts the legend's pane into the right drawer and takes it out again. At most one pane exists. */
export class ComparisonLegend {
  /** The drawer is remembered, because another frontstage may be active when the pane has to go. */
  private m_shown: { pane: PyxComparerPane; drawer: PyxClientFxUiDrawer } | null = null;

  Toggle(): void {
    if (this.m_shown) this.Remove();
    else this._Show();
  }

  Remove(): void {
    const shown = this.m_shown;
    this.m_shown = null;
    shown?.drawer.RemoveDrawerItem(shown.pane);
  }

  private _Show(): void {
    const drawer = RightDrawer();
    if (!drawer) {
      LOGW('Tessivane', 'The frontstage has no right drawer for the legend of the comparison');
      return;
    }
    const pane = new PyxComparerPane();
    this.m_shown = { pane, drawer };
    pane.Lifetime.Add(() => {
      if (this.m_shown?.pane === pane) this.m_shown = null;
    });
    drawer.AddDrawerItem(pane).OpenInFront().Show();
    leaveRoomAbove(drawer, pane);
  }
}

/**
 * On a narrow screen, an open drawer covers the panels' tabs, and on a phone nearly all of the model. The legend needs only
 * the lower half of the screen, and keeps clear of the tabs below it.
 */
function leaveRoomAbove(drawer: PyxClientFxUiDrawer, { Lifetime }: PyxComparerPane): void {
  const fillHeight = () => {
    drawer.UnsetHeight();
    drawer.UnsetTopOffset();
  };
  const place = () => {
    if (fitsBesideZones(drawer.GetWidth())) return fillHeight();
    const zones = getManager().Frontstage()?.GetZones();
    const room = screenContainer().GetHeight() - (zones?.GetBottomInset() ?? 0) - LayoutScheme.Current.WidgetTabHeight;
    const share = Math.min(LEGEND_HEIGHT, room, Math.max(room * LARGEST_SHARE, LEAST_HEIGHT));
    // It covers the tabs above it either not at all or completely.
    const height = room - share < getEndOfTabs(zones) ? room : share;
    drawer.SetHeight(height);
    // On a tablet, the drawer is bound to what lies below it.
    if (DeviceIsPhone()) drawer.SetTopOffset(room - height);
  };
  place();
  // The tabs follow the same change.
  Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', () => Lifetime.Delay(0, place));
  Lifetime.Add(fillHeight);
}

/** Returns where the tabs at the top right end, if their panels are closed. */
function getEndOfTabs(zones?: ZonesContainer | null): number {
  const zone = zones?.GetRightTopZone();
  if (!isZone(zone) && !isMergedZone(zone)) return 0;
  return zone.GetCurrentState() === ZoneState.Minimized ? (zone.GetWidgetStack()?.GetBottomPosition() ?? 0) : 0;
}
