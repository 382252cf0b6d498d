import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import { ColorScheme } from '../core/ColorScheme';
import {
  DRAGGABLE_CORNER_RADIUS,
  DRAGGABLE_WIDTH,
  DraggableContainerViewToolbar,
} from './DraggableContainerViewToolbar';

const HEIGHT = 360;

/** A translucent panel that the user moves by the strip along its top. On release it returns inside the screen. */
export class DraggableContainerView extends ContainerView {
  constructor() {
    super();
    this.Configure({
      background: ColorScheme.Light.DraggableContainerView,
      corner: { radius: DRAGGABLE_CORNER_RADIUS },
      width: DRAGGABLE_WIDTH,
      height: HEIGHT,
    });
    this.EnableDragHandlers();
    new DraggableContainerViewToolbar().Attach(this);
  }

  public EnableDragHandlers(): void {
    this.SetForceEnablePointerEvents();
    this.OnPointerUp = (...event) => this.HandlePointerUp(...event);
  }

  /** Calls the parent's hook with this panel's coordinates; the event then goes up the tree as usual. */
  HandlePointerUp(x: number, y: number, pointerId: number, isTouch: boolean): boolean {
    this.GetParent()?.OnPointerUp(x, y, pointerId, isTouch);
    return false;
  }
}
