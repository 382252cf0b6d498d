import { VaAssert } from '../../../core/log';
import { setShown } from '../../../views/helpers/setShown';
import type { View } from '../../../views/View';

export interface SubPanel extends View {
  /** Shown below this sub-panel, one after the other. */
  attachedPanels?: View[];
  /** Called when the sub-panel is closed, but not when another one replaces the whole stack. */
  OnClose?(): void;
}

/** The sub-panels of the compass panel. Only the topmost one shows, and the back button while it covers another. */
export class PanelStack {
  private readonly m_panels: SubPanel[] = [];

  constructor(private readonly m_backButton: View) {}

  get Top(): SubPanel | undefined {
    return this.m_panels.at(-1);
  }

  private get _HasModalPanel(): boolean {
    return this.m_panels.length > 1;
  }

  /** A modal sub-panel covers the topmost one; any other replaces the whole stack. */
  showPanel(panel: SubPanel, isModal: boolean): void {
    VaAssert(!isModal || !!this.Top, 'There must be at least one panel in the stack to push a modal panel');
    const covered = isModal ? this.m_panels.slice(-1) : this.m_panels.splice(0).reverse();
    for (const former of covered) hide(former);
    this.m_panels.push(panel);
    this._Reveal(panel);
  }

  /** Does nothing while only the base is there. */
  hideTopmostPanel(): void {
    if (!this._HasModalPanel) return;
    const [below, top] = this.m_panels.slice(-2);
    this.m_panels.pop();
    top.OnClose?.();
    hide(top);
    this._Reveal(below);
  }

  private _Reveal(panel: SubPanel): void {
    panel.Show();
    showHideAttachedPanels(panel, true);
    setShown(this.m_backButton, this._HasModalPanel);
  }
}

function hide(panel: SubPanel): void {
  panel.Hide();
  showHideAttachedPanels(panel, false);
}

/** Sub-panels can share an attached one, so it is placed each time it is shown. */
function showHideAttachedPanels(owner: SubPanel, show: boolean): void {
  let previous: View = owner;
  for (const attached of owner.attachedPanels ?? []) {
    if (show) {
      attached.LeftTopCorner().Align(previous.LeftBottomCorner());
      attached.AlignRightToRight(owner);
      attached.Show();
    } else {
      attached.Hide();
    }
    previous = attached;
  }
}
