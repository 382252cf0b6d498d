import type { Lifetime, Release } from '../../core/lifetime/Lifetime';
import type { ToolbarGroupItemButtonControl } from '../buttons/ToolbarGroupItemButtonControl';
import type { ToolbarHistoryTray } from './ToolbarHistoryTray';
import type { TrayDirection } from './TrayDirection';

const HOVER_DELAY = 50;

/** Expands a history tray while the pointer is over its group button. */
export class TrayHover {
  private readonly m_lifetime: Lifetime;
  /** Stays set after the tray has expanded, so that one hover expands it once. */
  private m_cancelExpand: Release | null = null;
  private m_cancelCollapse: Release | null = null;

  constructor(
    private readonly m_button: ToolbarGroupItemButtonControl,
    private readonly m_tray: ToolbarHistoryTray,
    private readonly m_direction: TrayDirection,
  ) {
    this.m_lifetime = m_button.Lifetime.CreateChild();
    m_tray.Lifetime.Add(() => this.Release());
    this.m_lifetime.Listen(m_button, 'EPL', (x, y) => this._OnPointerLeave(x, y));
    m_button.OnPointerMove = () => this._OnPointerMove();
  }

  /** Stops following the pointer, and cancels what is pending. */
  Release(): void {
    this.m_lifetime.End();
  }

  CollapseNow(): void {
    this._ForgetExpand();
    if (!this.m_lifetime.IsEnded) this.m_tray.Collapse();
  }

  private _OnPointerMove(): boolean {
    if (this.m_button.m_toolbar.HasOpenedPanel() || this.m_cancelExpand) return false;
    this.m_cancelCollapse?.();
    this.m_cancelExpand = this.m_lifetime.Delay(HOVER_DELAY, () => this.m_tray.Expand());
    return false;
  }

  /** A pointer that moves on into the tray leaves it expanded; the tray collapses when the pointer leaves that too. */
  private _OnPointerLeave(x: number, y: number): boolean {
    if (this.m_button.m_toolbar.HasOpenedPanel()) return false;
    this._ForgetExpand();
    if (this._IsTowardsTray(x, y)) return false;
    this.m_cancelCollapse = this.m_lifetime.Delay(HOVER_DELAY, () => this.m_tray.Collapse());
    return false;
  }

  private _ForgetExpand(): void {
    this.m_cancelExpand?.();
    this.m_cancelExpand = null;
  }

  private _IsTowardsTray(x: number, y: number): boolean {
    const { isHorizontal, toRightOrDown } = this.m_direction;
    const width = this.m_button.GetWidth();
    const height = this.m_button.GetHeight();
    const [along, length, across, thickness] = isHorizontal ? [x, width, y, height] : [y, height, x, width];
    const isAtTraySide = toRightOrDown ? along >= length - 1 : along <= 0;
    return isAtTraySide && across >= 0 && across <= thickness;
  }
}
