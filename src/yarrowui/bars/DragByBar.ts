import { defaultContainer } from '../../pyxclientfx/core/contexts/defaultContainer';
import type { View } from '../../pyxclientfx/views/View';

export interface DragOptions {
  /** The view inside which the dragged view ends up. The default is the screen's container. */
  bounds?(): View | null | undefined;
  onMoved?(dragged: View): void;
}

/** Moves the parent of a bar while the bar is dragged. Coordinates are relative to the bar. */
export class DragByBar {
  pointerDownX = 0;
  pointerDownY = 0;
  /** The id of the dragging pointer; undefined while no drag is under way. */
  pid: number | undefined;

  constructor(
    private readonly m_bar: View,
    private readonly m_options: DragOptions = {},
  ) {}

  /** Starts a drag. A second pointer takes over from the first. */
  Down(x: number, y: number, pointerId: number): void {
    this.pointerDownX = x;
    this.pointerDownY = y;
    this.pid = pointerId;
  }

  /** Keeps the point that was pressed under the dragging pointer. */
  Move(x: number, y: number, pointerId: number): void {
    const dragged = this.m_bar.GetParent();
    if (pointerId !== this.pid || !dragged) return;
    const left = x + this.m_bar.GetLeftPosition() - this.pointerDownX;
    const top = y + this.m_bar.GetTopPosition() - this.pointerDownY;
    dragged.SetLeftPosition(left);
    dragged.SetTopPosition(top);
    this.m_options.onMoved?.(dragged);
  }

  /** Ends the drag of this pointer, after `reposition` has brought the dragged view back into its bounds. */
  Up(pointerId: number, reposition = () => this.Reposition()): void {
    if (pointerId !== this.pid) return;
    reposition();
    this.pid = undefined;
  }

  /** A view that is too wide keeps its right edge inside, and one that is too high its top, where the bar is. */
  Reposition(): void {
    const dragged = this.m_bar.GetParent();
    const bounds = this.m_options.bounds?.() ?? defaultContainer();
    if (!dragged || !bounds) return;
    if (dragged.GetLeftPosition() < 0) dragged.SetLeftPosition(0);
    if (dragged.GetTopPosition() < 0) dragged.SetTopPosition(0);
    if (dragged.GetRightPosition() > bounds.GetRightPosition()) {
      dragged.SetLeftPosition(bounds.GetRightPosition() - dragged.GetWidth());
    }
    if (dragged.GetBottomPosition() > bounds.GetBottomPosition()) {
      dragged.SetTopPosition(Math.max(0, bounds.GetBottomPosition() - dragged.GetHeight()));
    }
  }
}
