import { appToolbarLook } from '../../app/kit/bars/appToolbarLook';
import { MaskedTitleToolbar } from '../../yarrowui/bars/MaskedTitleToolbar';
import type { ToolbarArguments } from '../../yarrowui/bars/ToolbarBase';

type PointerEvent = [x: number, y: number, pointerId: number, isTouch?: boolean];

/** The title bar of the clash screens. Unlike the other toolbars it keeps the events of a drag from its parent. */
export class ClashDetectionToolbar extends MaskedTitleToolbar {
  constructor(...args: ToolbarArguments) {
    super(appToolbarLook, ...args);
  }

  override HandlePointerDown(...event: PointerEvent): boolean {
    super.HandlePointerDown(...event);
    return true;
  }

  override HandlePointerMove(...event: PointerEvent): boolean {
    super.HandlePointerMove(...event);
    return true;
  }

  override HandlePointerUp(...event: PointerEvent): boolean {
    super.HandlePointerUp(...event);
    return true;
  }
}
