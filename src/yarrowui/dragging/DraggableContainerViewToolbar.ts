import { Corners } from '../../pyxclientfx/core/enums';
import { ColorScheme } from '../core/ColorScheme';
import { DragBar } from './DragBar';

export const DRAGGABLE_WIDTH = 415;
export const DRAGGABLE_CORNER_RADIUS = 12;
const HEIGHT = 30;

/** The dark strip by which the user moves a `DraggableContainerView`. */
export class DraggableContainerViewToolbar extends DragBar {
  constructor() {
    super();
    const background = ColorScheme.Light.DraggableContainerViewToolbar;
    this.Configure({ background, width: DRAGGABLE_WIDTH, height: HEIGHT });
    this.SetCornerRadius(DRAGGABLE_CORNER_RADIUS, Corners.Top);
    this.EnableDragHandlers();
  }
}
