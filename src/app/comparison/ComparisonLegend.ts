import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { LOGW } from '../../pyxclientfx/core/log';
import { LayoutScheme } from '../../pyxclientfx/theming/LayoutScheme';
import { screenContainer, uiContext } from '../../yarrowui/core/uiContext';
import { RightDrawer } from '../../yarrowui/drawers/activeDrawers';
import type { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { DeviceIsPhone } from '../../yarrowui/helpers/device';
import { LEGEND_HEIGHT, PyxComparerPane } from './PyxComparerPane';

/** How much of a phone's screen the legend may take. Its list scrolls. */
const LARGEST_SHARE = 0.5;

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
    if (DeviceIsPhone()) leaveRoomAbove(drawer, pane);
  }
}

/**
 * On a phone, an open drawer covers nearly all of the model. The legend needs only the lower half of the screen, and
 * keeps clear of the panels' tabs below it.
 */
function leaveRoomAbove(drawer: PyxClientFxUiDrawer, { Lifetime }: PyxComparerPane): void {
  const place = () => {
    const footer = getManager().Frontstage()?.GetZones()?.GetBottomInset() ?? 0;
    const room = screenContainer().GetHeight() - footer - LayoutScheme.Current.WidgetTabMinimizedWidth;
    const height = Math.min(LEGEND_HEIGHT, room * LARGEST_SHARE);
    drawer.SetHeight(height);
    drawer.SetTopOffset(room - height);
  };
  place();
  Lifetime.Listen(uiContext().GetDefaultViewContext(), 'VLC', place);
  Lifetime.Add(() => {
    drawer.UnsetHeight();
    drawer.UnsetTopOffset();
  });
}
