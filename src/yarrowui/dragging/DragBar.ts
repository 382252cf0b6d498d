import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { View } from '../../pyxclientfx/views/View';
import { screenContainer } from '../core/uiContext';
import { keepOnScreen, StripDrag } from './StripDrag';

/** A bar along the top of a panel, by which the user can move the panel. Its pointer events also reach the panel. */
export class DragBar extends ContainerView {
  private readonly m_drag = new StripDrag(this);

  /** The id of the dragging pointer; undefined between drags. */
  get pid(): number | undefined {
    return this.m_drag.PointerId;
  }

  /** Adds the bar along the top edge of a container. */
  Attach(container: ContainerView): void {
    this.AlignLeftToLeft(container);
    this.AlignRightToRight(container);
    this.AlignTopToTop(container);
    container.AddView(this);
  }

  /** From now on dragging the bar moves its parent. */
  EnableDragHandlers(): void {
    this.SetForceEnablePointerEvents();
    this.OnPointerDown = (...event) => this.HandlePointerDown(...event);
    this.OnPointerMove = (...event) => this.HandlePointerMove(...event);
    this.OnPointerLeave = (...event) => this.HandlePointerLeave(...event);
    this.OnPointerUp = (...event) => this.HandlePointerUp(...event);
    this.OnPointerCancel = (...event) => this.HandlePointerUp(...event);
  }

  HandlePointerDown(x: number, y: number, pointerId: number, _isTouch?: boolean): boolean {
    this.m_drag.Begin(x, y, pointerId);
    return false;
  }

  HandlePointerMove(x: number, y: number, pointerId: number, _isTouch?: boolean): boolean {
    if (pointerId !== this.pid) return false;
    this.m_drag.Move(x, y, pointerId);
    this._OnDragged();
    return false;
  }

  /** A quick pointer leaves the bar before the panel has followed, so leaving counts as a move. */
  HandlePointerLeave(x: number, y: number, pointerId: number, isTouch?: boolean): boolean {
    return this.HandlePointerMove(x, y, pointerId, isTouch);
  }

  HandlePointerUp(_x: number, _y: number, pointerId: number, _isTouch?: boolean): boolean {
    if (this.m_drag.End(pointerId)) this.HandleDialogRepositioning();
    return false;
  }

  /** Moves the panel back inside its bounds. */
  private HandleDialogRepositioning(): void {
    const panel = this.GetParent();
    if (panel) keepOnScreen(panel, this._GetDragBounds());
  }

  protected _GetDragBounds(): View {
    return screenContainer();
  }

  /** Called after each move of a drag. */
  protected _OnDragged(): void {}
}
