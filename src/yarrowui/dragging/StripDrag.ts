import type { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../core/uiContext';

/** Moves the parent of a strip with the pointer that pressed the strip. Coordinates are the strip's own. */
export class StripDrag {
  private m_grab: { x: number; y: number; pointerId: number } | null = null;

  constructor(private readonly m_strip: View) {}

  /** The pointer that drags; undefined between drags. */
  get PointerId(): number | undefined {
    return this.m_grab?.pointerId;
  }

  /** A press of any pointer starts the drag afresh. */
  Begin(x: number, y: number, pointerId: number): void {
    this.m_grab = { x, y, pointerId };
  }

  /** Keeps the grabbed point under the pointer. Other pointers are ignored. */
  Move(x: number, y: number, pointerId: number): void {
    const panel = this.m_strip.GetParent();
    if (!panel || this.m_grab?.pointerId !== pointerId) return;
    const left = x + this.m_strip.GetLeftPosition() - this.m_grab.x;
    const top = y + this.m_strip.GetTopPosition() - this.m_grab.y;
    panel.SetLeftPosition(left);
    panel.SetTopPosition(top);
  }

  /** Returns true if this pointer was dragging. */
  End(pointerId: number): boolean {
    if (this.m_grab?.pointerId !== pointerId) return false;
    this.m_grab = null;
    return true;
  }
}

/** Moves a panel back inside the screen. A panel that is too large keeps its right and its top edge visible. */
export function keepOnScreen(panel: View, screen: View = screenContainer()): void {
  if (panel.GetLeftPosition() < 0) panel.SetLeftPosition(0);
  if (panel.GetTopPosition() < 0) panel.SetTopPosition(0);
  if (panel.GetRightPosition() > screen.GetRightPosition()) {
    panel.SetLeftPosition(screen.GetRightPosition() - panel.GetWidth());
  }
  if (panel.GetBottomPosition() > screen.GetBottomPosition()) {
    panel.SetTopPosition(Math.max(0, screen.GetBottomPosition() - panel.GetHeight()));
  }
}
