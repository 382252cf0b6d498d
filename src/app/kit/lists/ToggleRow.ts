import { ContainerView } from '../../../pyxclientfx/views/ContainerView';

/** A row that reports a tap. A pointer that travels, as when the user scrolls the list, does not count. */
export class ToggleRow extends ContainerView {
  private static readonly TapThreshold = 10;
  private readonly TapThreshold = ToggleRow.TapThreshold;
  private m_tapStart: { x: number; y: number; pointerId: number } | null = null;

  /** Hook, called with the row after a tap. */
  OnToggle(_row: ToggleRow): void {}

  override OnPointerDown(x: number, y: number, pointerId: number): boolean {
    this.m_tapStart = { x, y, pointerId };
    return true;
  }

  override OnPointerUp(x: number, y: number, pointerId: number): boolean {
    const down = this.m_tapStart;
    if (down?.pointerId !== pointerId) return true;
    this.m_tapStart = null;
    if (Math.max(Math.abs(x - down.x), Math.abs(y - down.y)) < this.TapThreshold) this.OnToggle(this);
    return true;
  }
}
