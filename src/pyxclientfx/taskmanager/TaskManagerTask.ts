import type { Promise } from '../core/Promise';
import type { TaskManagerItemData, TaskManagerItemEntry } from './messages';
import type { TaskManager } from './TaskManager';
import { TaskManagerGroup } from './TaskManagerGroup';
import type { AnyTaskManagerItem } from './TaskManagerItemMap';

/** The root of both toolbars while it is the active task: its items fill the vertical one, its common items the other. */
export class TaskManagerTask extends TaskManagerGroup {
  /** Copied from the item data. */
  _commonItems?: TaskManagerItemEntry[];

  constructor(taskManager: TaskManager, taskItemData: TaskManagerItemData) {
    super(taskManager, taskItemData);
    if (!taskManager || !taskItemData) return;
    this.path.push(this.id);
    this.collapsible = true;
  }

  /** Common items may belong to several tasks, so they get no path and no parent from this one. */
  GetCommonItems(includeInvisible = false): AnyTaskManagerItem[] {
    return this._FindItems(this._commonItems, includeInvisible);
  }

  Start(byTouch = false): Promise<unknown> {
    return this._Request('start', { path: this.path, startedByTouch: byTouch }, true);
  }

  /** Asks the host to report the current state of the task's items. */
  Update(): void {
    this._Request('update').Catch(() => {});
  }
}
