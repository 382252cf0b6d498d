/*
 * Shows a backstage page with one button per visible task and keeps that list in step with the
 * task manager of the model's frontstage. Loading builds the scroll view and fills it through
 * `_UpdateTasks`, which removes stale buttons, inserts missing ones and refreshes the enabled
 * state. `_taskControls` holds the visual order, and each button hangs from the one before it, so
 * every change of the list must be followed by realigning its neighbors.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { StringTable } from '../../pyxclientfx/core/facade/StringTable';
import { LOGE } from '../../pyxclientfx/core/log';
import { TaskManager } from '../../pyxclientfx/taskmanager/TaskManager';
import type { TaskManagerTask } from '../../pyxclientfx/taskmanager/TaskManagerTask';
import { VerticalScrollView } from '../../pyxclientfx/views/scrolling/VerticalScrollView';
import { BackstagePageViewGroup } from '../kit/pages/BackstagePageViewGroup';
import { MODEL_STAGE } from '../kit/stageIds';
import { MediumMargin, SmallMargin } from './PageButtonControl';
import { TaskButtonControl } from './TaskButtonControl';

const strings = new StringTable('Tessivane', { BSTAB_LABEL_Tasks: 'Tasks' });

/** Lists the tasks that the model's frontstage has when the page is loaded. */
export class SelectTaskPageViewGroup extends BackstagePageViewGroup {
  static readonly l10n = strings.Texts;

  /** From top to bottom. */
  _taskControls: TaskButtonControl[] = [];
  private _tasksContainer: VerticalScrollView | null = null;
  private _tasksUpdateInProgress = false;

  override GetName(): string {
    return 'SelectTask';
  }

  override OnLoad(): void {
    this._BuildPage(strings, 'BSTAB_LABEL_Tasks', () => {
      const container = new VerticalScrollView();
      // Must be set before the update below, because a button that is added without a container
      // enters the list but is neither aligned nor shown.
      this._tasksContainer = container;
      this._UpdateTasks();
      return container;
    });
  }

  override OnUnload(): void {
    super.OnUnload();
    this._tasksContainer = null;
    this._taskControls = [];
  }

  /** Gives each visible task a button, and removes the other buttons. */
  _UpdateTasks(onCompleted?: () => void): void {
    // A call made during a running update returns at once, and its `onCompleted` is not called.
    if (this._tasksUpdateInProgress) return;
    this._tasksUpdateInProgress = true;
    try {
      this._ShowTasks(findTasks().filter((task) => task.IsVisible()));
    } finally {
      // Released even if the update throws, or later updates would be ignored. The error still
      // reaches the caller, and `onCompleted` is then skipped.
      this._tasksUpdateInProgress = false;
    }
    onCompleted?.();
  }

  /**
   * A number is a position in the list, and a string is a task's id.
   */
  private _GetTaskControl(idOrPosition: string | number): TaskButtonControl | undefined {
    if (typeof idOrPosition === 'number') return this._taskControls[idOrPosition];
    return this._taskControls.find(({ _task }) => _task?.id === idOrPosition);
  }

  private _AddTaskControl(button: TaskButtonControl): void {
    this._taskControls.push(button);
    this._OnTaskControlAdded(button);
  }

  private _InsertTaskControl(button: TaskButtonControl, insertBefore?: TaskButtonControl | null): void {
    if (!insertBefore) {
      LOGE('Parameter insertBefore is not specified');
    } else if (!this._taskControls.includes(insertBefore)) {
      LOGE('The specified positioning task control is not found in the list');
    } else {
      // The list changes first, because `_OnTaskControlAdded` finds the neighbors by the button's
      // position in it.
      this._taskControls.splice(this._taskControls.indexOf(insertBefore), 0, button);
      this._OnTaskControlAdded(button);
    }
  }

  private _RemoveTaskControl(idOrPosition: string | number): void {
    const button = this._GetTaskControl(idOrPosition);
    if (!button) return;
    const position = this._taskControls.indexOf(button);
    this._tasksContainer?.RemoveView(button);
    this._taskControls.splice(position, 1);
    this._OnTaskControlRemoved(position);
  }

  private _OnTaskControlAdded(button: TaskButtonControl): void {
    const container = this._tasksContainer;
    if (!container) return;
    const position = this._taskControls.indexOf(button);
    this._AlignTop(position, MediumMargin + SmallMargin / 2);
    // The button that now follows was aligned to the previous neighbor or to the container, and
    // has to hang from the new one instead.
    this._taskControls[position + 1]?.AlignTopToBottom(button, SmallMargin);
    button.AlignLeftToLeft(container, MediumMargin);
    button.AlignRightToRight(container, MediumMargin);
    container.AddView(button);
  }

  private _OnTaskControlRemoved(oldPosition: number): void {
    // After the removal the follower has taken over the old position and must hang from what now
    // precedes it. If the last button was removed, there is nothing to align.
    this._AlignTop(oldPosition, MediumMargin);
  }

  private _ShowTasks(tasks: TaskManagerTask[]): void {
    // Iterates over a copy, since removing from the list during the loop would skip buttons.
    for (const button of [...this._taskControls]) {
      const isWanted = tasks.some(({ id }) => id === button._task?.id);
      if (!isWanted) this._RemoveTaskControl(this._taskControls.indexOf(button));
    }
    // Positions before the current one are already right, so a missing task goes in front of
    // whatever stands at its position. From D to C, D: C is inserted before D, and D is then
    // found. Existing buttons are never moved, so this relies on tasks keeping their relative
    // order between updates.
    for (const [position, task] of tasks.entries()) {
      const button = this._GetTaskControl(task.id) ?? this._CreateTaskControl(task, position);
      button.SetEnabled(task.IsEnabled());
    }
  }

  private _CreateTaskControl(task: TaskManagerTask, position: number): TaskButtonControl {
    const button = new TaskButtonControl(task);
    const next = this._GetTaskControl(position);
    if (next) this._InsertTaskControl(button, next);
    else this._AddTaskControl(button);
    return button;
  }

  private _AlignTop(position: number, insetOfFirst: number): void {
    const button = this._GetTaskControl(position);
    if (!button || !this._tasksContainer) return;
    if (position > 0) button.AlignTopToBottom(this._taskControls[position - 1], SmallMargin);
    else button.AlignTopToTop(this._tasksContainer, insetOfFirst);
  }
}

function findTasks(): TaskManagerTask[] {
  const taskManager = getManager().Frontstage(MODEL_STAGE)?.GetControl('taskManager');
  // A missing frontstage, another kind of control or an absent list all count as no tasks.
  return (taskManager instanceof TaskManager && taskManager.GetTasks()) || [];
}
