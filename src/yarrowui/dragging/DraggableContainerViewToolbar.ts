import { Corners } from '../../pyxclientfx/core/enums';
import type { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { View } from '../../pyxclientfx/views/View';
import { ColorScheme } from '../core/ColorScheme';
import { keepOnScreen, StripDrag } from './StripDrag';

export const DRAGGABLE_WIDTH = 415;
export const DRAGGABLE_CORNER_RADIUS = 12;
const HEIGHT = 30;

/** The dark strip by which the user moves a `DraggableContainerView`. Its pointer events also reach the container. */
export class DraggableContainerViewToolbar extends View {
  private readonly m_drag = new StripDrag(this);

  constructor() {
    super();
    const background = ColorScheme.Light.DraggableContainerViewToolbar;
    this.Configure({ background, width: DRAGGABLE_WIDTH, height: HEIGHT });
    this.SetCornerRadius(DRAGGABLE_CORNER_RADIUS, Corners.Top);
    this.EnableDragHandlers();
  }

  /** The id of the dragging pointer; undefined between drags. */
  get pid(): number | undefined {
    return this.m_drag.PointerId;
  }

  Attach(container: ContainerView): void {
    this.AlignLeftToLeft(container);
    this.AlignRightToRight(container);
    this.AlignTopToTop(container);
    container.AddView(this);
  }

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
    this.m_drag.Move(x, y, pointerId);
    return false;
  }

  /** A quick pointer leaves the strip before the container has followed, so leaving counts as a move. */
  HandlePointerLeave(x: number, y: number, pointerId: number, isTouch?: boolean): boolean {
    return this.HandlePointerMove(x, y, pointerId, isTouch);
  }

  HandlePointerUp(_x: number, _y: number, pointerId: number, _isTouch?: boolean): boolean {
    if (this.m_drag.End(pointerId)) this.HandleDialogRepositioning();
    return false;
  }

  HandleDialogRepositioning(): void {
    const container = this.GetParent();
    if (container) keepOnScreen(container);
  }
}
