import type { NoData } from '../core/bridge/messageTypes';

/** How the host describes an entry of the backstage. Any further field is stored on the item too. */
export interface BackstageItemData {
  id: string;
  /** "Tab" or "Command". */
  type?: string;
  label?: string;
  tooltip?: string;
  /** "large", or anything else for a small entry. */
  size?: string;
  /** Only the empty text means no second line; without the field, the line is there but empty. */
  subtitle?: string;
  iconPath?: string;
  imagePath?: string;
  platformIconPath?: string;
  /** The frontstage that a tab opens. */
  frontstageId?: string;
}

export interface BackstageOptions {
  items?: BackstageItemData[];
}

export interface BackstageListEntry {
  id: string;
  isVisible?: boolean;
  isEnabled?: boolean;
}

/** The reply to "getItemsList". */
export interface BackstageList {
  items?: BackstageListEntry[];
  /** Each is the index in `items` of the entry below a separator. */
  separators?: number[];
}

/** The reply to "getItem". */
export interface BackstageItemReply {
  item?: BackstageItemData | null;
}

export interface ItemsListChange {
  action?: 'removed' | 'fullUpdate';
  itemId?: string;
}

declare module '../configurableui/messages' {
  interface ControlRequests {
    getItemsList: NoData;
    getItem: { id: string };
    isVisible: { id: string };
    isEnabled: { id: string };
    updateItem: { id: string };
  }

  interface Notifications {
    itemsListChanged: ItemsListChange | null | undefined;
    /** The backstage gets the item's data, a task manager only the item's id. */
    itemChanged: BackstageItemData | string;
  }
}

declare module '../core/UiObject' {
  interface ListenerCodes {
    /** The data of a backstage item changed. */
    Changed: [];
  }
}
