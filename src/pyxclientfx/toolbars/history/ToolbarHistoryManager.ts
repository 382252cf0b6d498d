import type { IToolbarDataProvider } from '../items/IToolbarDataProvider';
import type { IToolbarItem } from '../items/IToolbarItem';
import { ToolbarGroupItem } from '../items/ToolbarGroupItem';

/** How many items the history of a group holds. */
export const MAX_HISTORY_NUM = 4;

/** Remembers which items were started, newest first: overall, and for each group including its subgroups. */
export class ToolbarHistoryManager {
  private readonly m_overallHistory: IToolbarItem[] = [];
  private readonly m_historyItems = new Map<string, IToolbarItem[]>();

  constructor(private readonly m_dataProvider: IToolbarDataProvider) {}

  /** Records the item in a group and in all its ancestors. */
  private AddItemToGroupHistory(item: IToolbarItem, groupId?: string | null): void {
    if (!groupId) return;
    const history = this.m_historyItems.get(groupId) ?? [];
    this.m_historyItems.set(groupId, history);
    moveToFront(history, item);
    history.splice(MAX_HISTORY_NUM);
    this.AddItemToGroupHistory(item, this.m_dataProvider.GetGroupItem(groupId)?.parentId);
  }

  AddHistory(item: IToolbarItem): void {
    moveToFront(this.m_overallHistory, item);
    this.AddItemToGroupHistory(item, item.parentId);
  }

  /** Returns null for an item that is no group, and undefined for a group without a history. */
  GetHistory(item: IToolbarItem): IToolbarItem[] | null | undefined {
    return item instanceof ToolbarGroupItem ? this.m_historyItems.get(item.GetItemId()) : null;
  }

  GetOverallHistory(): IToolbarItem[] {
    return this.m_overallHistory;
  }
}

function moveToFront(items: IToolbarItem[], item: IToolbarItem): void {
  const index = items.indexOf(item);
  if (index >= 0) items.splice(index, 1);
  items.unshift(item);
}
