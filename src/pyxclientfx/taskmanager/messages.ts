/** How the host describes a task, a group, a command or a page. Any further field is copied to the item too. */
export interface TaskManagerItemData {
  id: string;
  /** Replaces `id` in the item's requests and as the id of its button. */
  commandName?: string;
  /** "Task", "Group", "Page", or anything else for a command. */
  type?: string;
  label?: string;
  tooltip?: string;
  iconPath?: string;
  platformIconPath?: string;
  imagePath?: string;
  collapsible?: boolean;
  /** The script file that registers a page's view group. */
  pageSourceFile?: string;
  /** Values for the item's button, which reads them with `GetOption`. */
  options?: Record<string, unknown>;
  _items?: TaskManagerItemEntry[];
  _commonItems?: TaskManagerItemEntry[];
  /** Read only from updates, where a missing flag counts as false. */
  isActive?: boolean;
  /** Read only from updates, where a missing flag counts as false. */
  isEnabled?: boolean;
  /** Read only from updates, where a missing flag counts as false. */
  isVisible?: boolean;
}

/** An item that is shown outside the toolbars, by a button class that is registered with the buttons factory. */
export interface TaskManagerButtonData extends TaskManagerItemData {
  buttonClass: string;
}

/** A child in a list of items. One without `itemData` is skipped. */
export interface TaskManagerItemEntry {
  id: string;
  itemData?: TaskManagerItemData;
}

export type ItemRequestId = 'start' | 'end' | 'update';

export interface ItemStartOptions {
  /** The ids from the task down to the item. */
  path?: string[];
  startedByTouch?: boolean;
}

declare module '../configurableui/messages' {
  interface ControlRequests {
    handleItemRequest: ItemStartOptions & { itemId: string; itemRequestId: ItemRequestId };
    /** `x` counts from the given edge of the screen, `y` from its top. */
    UpdateNavigationCubeLocation: { edge: 'left' | 'right'; x: number; y: number };
  }

  interface Notifications {
    itemStarted: string;
    itemEnded: string;
    updateItems: { id?: string; items?: TaskManagerItemEntry[] } | null;
    updateCommonItems: { id?: string; commonItems?: TaskManagerItemEntry[] } | null;
    suspended: boolean;
  }
}

declare module '../core/UiObject' {
  interface ListenerCodes {
    /** The task manager's zone was minimized, or opened again. */
    Minimized: [];
    Restored: [];
  }
}
