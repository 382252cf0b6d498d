import { LOGW } from '../../pyxclientfx/core/log';
import { RightDrawer } from '../../yarrowui/drawers/activeDrawers';
import type { PyxClientFxUiDrawer } from '../../yarrowui/drawers/PyxClientFxUiDrawer';
import { PyxComparerPane } from './PyxComparerPane';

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
  }
}
