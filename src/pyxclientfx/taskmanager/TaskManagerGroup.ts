import type { Promise } from '../core/Promise';
import type { IToolbarItem } from '../toolbars/items/IToolbarItem';
import { ToolbarGroupItem } from '../toolbars/items/ToolbarGroupItem';
import { LayoutPickerToolbarItem } from '../viewport/layoutpicker/LayoutPickerToolbarItem';
import { cloneItemData, requestForItem } from './itemData';
import type { ItemRequestId, ItemStartOptions, TaskManagerItemData, TaskManagerItemEntry } from './messages';
import type { TaskManager } from './TaskManager';
import type { AnyTaskManagerItem } from './TaskManagerItemMap';

/** A group of this id that has no items of its own shows the layout picker. */
const LAYOUT_PICKER_GROUP_ID = 'PyxClientFx.Group.Picklayout';

/** A group of the task manager's items. It finds its children in the task manager, by id. */
export class TaskManagerGroup extends ToolbarGroupItem {
  // Copied from the item data
  id: string;
  type?: string;
  iconPath?: string;
  imagePath?: string;
  platformIconPath?: string;
  _items?: TaskManagerItemEntry[];

  /** The ids from the task down to this group, set by the first group that lists it. */
  path: string[] = [];

  constructor(
    private readonly m_taskManager: TaskManager,
    groupItemData: TaskManagerItemData,
  ) {
    super();
    if (m_taskManager && groupItemData) this._CloneProperties(groupItemData);
  }

  GetItems(includeInvisible = false): IToolbarItem[] {
    if (!this._items?.length && this.id === LAYOUT_PICKER_GROUP_ID) return [new LayoutPickerToolbarItem()];
    const items = this._FindItems(this._items, includeInvisible);
    for (const item of items.filter(({ path }) => path.length === 0)) {
      item.path = [...this.path, item.id];
      item.parentId = this.id;
    }
    return items;
  }

  public _CloneProperties(other: TaskManagerItemData): void {
    cloneItemData(this, other);
    this.SetItemId(this.id);
  }

  _Request(requestId: ItemRequestId, options?: ItemStartOptions | null, abortUpdate?: boolean): Promise<unknown> {
    return requestForItem(this.m_taskManager, { ...options, itemId: this.id, itemRequestId: requestId }, abortUpdate);
  }

  protected _FindItems(
    entries: readonly TaskManagerItemEntry[] | undefined,
    includeInvisible: boolean,
  ): AnyTaskManagerItem[] {
    const items = (entries ?? []).flatMap(({ id, itemData }) => (itemData && this.m_taskManager.GetItem(id)) ?? []);
    return items.filter((item) => includeInvisible || item.IsVisible());
  }
}
