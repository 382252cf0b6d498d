import { WidgetState } from '../../pyxclientfx/configurableui/enums';
import { ZoneHelper } from '../../pyxclientfx/configurableui/grid/ZoneHelper';
import type { FrontstageImpl } from '../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import { uiContext } from '../../yarrowui/core/uiContext';

/**
 * Lets the task manager in the top left zone use the room of the other zones too. A zone borrows room along one axis only,
 * and only from the next cell. On iOS and the desktop it does so only while its zone is too small for it.
 */
export function moveTaskManagerOutOfItsZone(stage: FrontstageImpl, controlId: string): void {
  const taskManager = stage.GetWidgets().get(controlId);
  const zone = taskManager instanceof TaskManager && taskManager.GetZone();
  if (!zone || !ZoneHelper.IsLeftTopZone(zone) || taskManager.GetCurrentState() !== WidgetState.Open) return;
  taskManager.LeaveZone(uiContext().IsAndroidPlatform());
}
