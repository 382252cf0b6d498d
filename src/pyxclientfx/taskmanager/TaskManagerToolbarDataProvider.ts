import type { IToolbarDataProvider } from '../toolbars/items/IToolbarDataProvider';
import type { IToolbarItem } from '../toolbars/items/IToolbarItem';
import type { Toolbar } from '../toolbars/Toolbar';
import type { TaskManager } from './TaskManager';
import { TaskManagerGroup } from './TaskManagerGroup';
import type { TaskManagerTask } from './TaskManagerTask';

/** Feeds a toolbar with the active task's visible items, or its common items. The task manager refreshes the toolbar. */
export class TaskManagerToolbarDataProvider implements IToolbarDataProvider {
  private m_toolbar: Toolbar | null = null;

  constructor(
    private readonly m_taskManager: TaskManager,
    private readonly m_isCommonItems: boolean,
  ) {}

  RegisterToolbar(toolbar: Toolbar): void {
    this.m_toolbar = toolbar;
  }
  UnregisterToolbar(toolbar: Toolbar): void {
    if (this.m_toolbar === toolbar) this.m_toolbar = null;
  }

  GetRootGroup(): TaskManagerTask | null {
    return this.m_taskManager.GetActiveTask();
  }

  GetGroupItem(groupId: string): IToolbarItem | null {
    return this.m_taskManager.GetItem(groupId);
  }

  GetChildItems(parentId: string): IToolbarItem[] {
    const parent = this.GetGroupItem(parentId);
    const task = this.GetRootGroup();
    if (this.m_isCommonItems && task && parent === task) return task.GetCommonItems();
    return parent instanceof TaskManagerGroup ? parent.GetItems() : [];
  }

  GetChildItemsCount(parentId: string): number {
    return this.GetChildItems(parentId).length;
  }
}
