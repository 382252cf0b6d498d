import { reportHostMistake } from '../core/bridge/hostMistakes';
import type { TaskManagerItemData, TaskManagerItemEntry } from './messages';
import { TaskManagerGroup } from './TaskManagerGroup';
import type { TaskManagerItem } from './TaskManagerItem';
import { TaskManagerTask } from './TaskManagerTask';

export type AnyTaskManagerItem = TaskManagerItem | TaskManagerGroup;

/** All items of all tasks, by id. */
export class TaskManagerItemMap {
  private readonly m_items = new Map<string, AnyTaskManagerItem>();
  private readonly m_availableTaskIds: string[] = [];

  constructor(private readonly m_createItem: (itemData: TaskManagerItemData) => AnyTaskManagerItem) {}

  /** Creates the top-level items and their descendants. A later item replaces an earlier one of the same id. */
  LoadItemsMap(items: Record<string, TaskManagerItemData>): void {
    for (const [id, itemData] of Object.entries(items)) {
      if (this._Load(id, itemData) instanceof TaskManagerTask) this.m_availableTaskIds.push(id);
    }
  }

  private loadToolbarItemsIntoMap(entries?: readonly TaskManagerItemEntry[]): void {
    for (const { id, itemData } of entries ?? []) {
      if (itemData) this._Load(id, itemData);
      else reportHostMistake(`The tool "${id}" has no "itemData", and is left out`);
    }
  }

  Get(id?: string | null): AnyTaskManagerItem | null {
    return id == null ? null : (this.m_items.get(id) ?? null);
  }

  GetTasks(): TaskManagerTask[] {
    return this.m_availableTaskIds.map((id) => this.Get(id)).filter((item) => item instanceof TaskManagerTask);
  }

  /** Takes the flags of the entries and of their descendants, without notifying any view. Returns whether one changed. */
  ApplyStates(entries?: readonly TaskManagerItemEntry[] | null): boolean {
    let hasChanged = false;
    for (const { id, itemData } of entries ?? []) {
      if (!id || !itemData) continue;
      const item = this.Get(id);
      if (item && applyState(item, itemData)) hasChanged = true;
      if (this.ApplyStates(itemData._items)) hasChanged = true;
    }
    return hasChanged;
  }

  Clear(): void {
    this.m_items.clear();
  }

  private _Load(id: string, itemData: TaskManagerItemData): AnyTaskManagerItem {
    const item = this.m_createItem(itemData);
    for (const name of ['items', 'commonItems']) {
      if (name in itemData) reportHostMistake(`The tools of "${id}" have to be in "_${name}", not in "${name}"`);
    }
    this.m_items.set(id, item);
    if (item instanceof TaskManagerTask) this.loadToolbarItemsIntoMap(item._commonItems);
    if (item instanceof TaskManagerGroup) this.loadToolbarItemsIntoMap(item._items);
    return item;
  }
}

function applyState(item: AnyTaskManagerItem, state: TaskManagerItemData): boolean {
  const [isEnabled, isVisible, isActive] = [!!state.isEnabled, !!state.isVisible, !!state.isActive];
  const hasChanged = isEnabled !== item.IsEnabled() || isVisible !== item.IsVisible() || isActive !== item.IsActive();
  item.SetEnabledInternal(isEnabled);
  item.SetVisibleInternal(isVisible);
  item.SetActiveInternal(isActive);
  return hasChanged;
}
