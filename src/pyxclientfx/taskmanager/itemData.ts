import { Promise } from '../core/Promise';
import { PlatformResourcePath } from '../images/paths/PlatformResourcePath';
import { ResourcePath } from '../images/paths/ResourcePath';
import type { ToolbarButtonItem } from '../toolbars/items/ToolbarButtonItem';
import type { ItemRequestId, ItemStartOptions, TaskManagerItemData } from './messages';
import type { TaskManager } from './TaskManager';

// What items and groups have in common. They derive from different toolbar items, so they share no base class.

/** Fields that belong to the item itself, besides its methods and `m_` fields. */
const RESERVED_FIELDS = new Set(['path', 'parentId', 'groupId', '__destroyed']);

/** Copies the host's fields to an item, except for those that would break it, and derives its icon paths. */
export function cloneItemData(item: ToolbarButtonItem & TaskManagerItemData, data: TaskManagerItemData): void {
  const isReserved = (name: string) =>
    RESERVED_FIELDS.has(name) || name.startsWith('m_') || name in Object.getPrototypeOf(item);
  Object.assign(item, Object.fromEntries(Object.entries(data).filter(([name]) => !isReserved(name))));
  item.desktopIconPath = iconOf(item);
  item.touchIconPath = iconOf(item);
}

function iconOf({ imagePath, platformIconPath, iconPath }: TaskManagerItemData): ResourcePath | undefined {
  if (imagePath) return new ResourcePath(imagePath);
  if (platformIconPath) return new PlatformResourcePath(platformIconPath);
  return iconPath ? new ResourcePath(iconPath) : undefined;
}

/** The promise never settles when the host replies that it has nothing to return. */
export function requestForItem(
  taskManager: TaskManager,
  request: ItemStartOptions & { itemId: string; itemRequestId: ItemRequestId },
  abortUpdate?: boolean,
): Promise<unknown> {
  return new Promise<unknown>((resolve, reject) => {
    taskManager.Request('handleItemRequest', request, resolve, () => reject(), abortUpdate);
  });
}
