import { getManager } from '../../pyxclientfx/configurableui/getManager';
import type { TaskManagerTask } from '../../pyxclientfx/taskmanager/TaskManagerTask';
import { MODEL_STAGE } from '../kit/stageIds';
import { PageButtonControl } from './PageButtonControl';

/** Opens the model's frontstage and starts a task there. */
export class TaskButtonControl extends PageButtonControl {
  _task: TaskManagerTask | null;

  constructor(task: TaskManagerTask) {
    super(task.iconPath || task.imagePath, Boolean(task.iconPath), task.label, task.tooltip);
    this._task = task;
    if (task.IsActive()) this.SetActive(true);
    this.OnPressed(() => startTask(task));
  }

  override OnDestroy(): void {
    this._task = null;
    super.OnDestroy();
  }
}

/** The page and its buttons are gone by the time the task starts. */
function startTask(task: TaskManagerTask): void {
  if (!task.IsEnabled()) return;
  getManager()
    .Frontstage(MODEL_STAGE)
    ?.Open(null, true)
    .Then(() => task.Start());
}
