import { getManager } from '../configurableui/getManager';
import { publish, ui } from '../core/publishing/namespaces';
import { TaskManager } from './TaskManager';
import { TaskManagerButtonsFactory } from './TaskManagerButtonsFactory';
import { TaskManagerGroup } from './TaskManagerGroup';
import { TaskManagerItem } from './TaskManagerItem';
import { TaskManagerItemButtonControl } from './TaskManagerItemButtonControl';
import { TaskManagerMainButtonControl } from './TaskManagerMainButtonControl';
import { TaskManagerTask } from './TaskManagerTask';

export function installTaskManager(): void {
  publish(ui.configurableui as object, {
    TaskManager,
    TaskManagerButtonsFactory,
    TaskManagerGroup,
    TaskManagerItem,
    TaskManagerItemButtonControl,
    TaskManagerMainButtonControl,
    TaskManagerTask,
  });
  getManager().RegisterControl('TaskManager', TaskManager);
}
