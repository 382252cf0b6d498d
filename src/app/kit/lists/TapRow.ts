import { ContainerView } from '../../../pyxclientfx/views/ContainerView';

/** A row of a widget's list that keeps its pointer events from the list, and recognizes taps by itself. */
export class TapRow extends ContainerView {
  /** A pointer that moves this far across or down is scrolling. */
  static readonly TapThreshold = 10;

  private m_tapStart: { x: number; y: number; pointerId: number } | null = null;

  /** Hook, called after a tap. The widgets select rows by their press gesture instead. */
  OnToggle(_row: TapRow): void {}

  override OnPointerDown(x: number, y: number, pointerId: number): boolean {
    this.m_tapStart = { x, y, pointerId };
    return true;
  }

  override OnPointerUp(x: number, y: number, pointerId: number): boolean {
    const down = this.m_tapStart;
    if (down?.pointerId !== pointerId) return true;
    if (Math.max(Math.abs(x - down.x), Math.abs(y - down.y)) >= TapRow.TapThreshold) return true;
    this.m_tapStart = null;
    this.OnToggle(this);
    return true;
  }
}
