import { LOGW } from '../core/log';
import type { TaskManager } from './TaskManager';
import type { TaskManagerItem } from './TaskManagerItem';
import type { TaskManagerItemButtonControl } from './TaskManagerItemButtonControl';

type ButtonClass = new (taskManager: TaskManager, item: TaskManagerItem) => TaskManagerItemButtonControl;

/** Creates the task manager's buttons by the class names that its configuration gives. */
export class TaskManagerButtonsFactory {
  private static s_instance?: TaskManagerButtonsFactory;
  private readonly m_classes = new Map<string, ButtonClass>();

  static GetInstance(): TaskManagerButtonsFactory {
    TaskManagerButtonsFactory.s_instance ??= new TaskManagerButtonsFactory();
    return TaskManagerButtonsFactory.s_instance;
  }

  Register(name: string, buttonClass: ButtonClass): void {
    this.m_classes.set(name, buttonClass);
  }

  /** Returns null if no class is registered under the name. */
  Create(name: string, taskManager: TaskManager, item: TaskManagerItem): TaskManagerItemButtonControl | null {
    const buttonClass = this.m_classes.get(name);
    if (!buttonClass) LOGW('PyxClientFx.ConfigurableUi.TaskManager', `There is no button class '${name}'`);
    return buttonClass ? new buttonClass(taskManager, item) : null;
  }
}
