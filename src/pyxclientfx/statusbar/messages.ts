export interface StatusFieldItem {
  /** Passed to the field as its parameter `fieldId`. */
  StatusFieldId?: string;
  /** The name under which the field's class is registered. */
  StatusFieldName?: string;
  /** A script file that registers the name. */
  StatusFieldSourcePath?: string;
  StatusFieldParams?: object;
}

export interface StatusBarContent {
  /** The ids of the fields, from left to right. An id without an item is taken as a registered name. */
  fields?: string[];
  items?: Record<string, StatusFieldItem | undefined>;
}

export interface FieldVisibility {
  StatusFieldId: string;
  isVisible: boolean;
}

export interface MessageEntry {
  /** 10 is an error, 11 a warning, 12 information, 13 debug information and 17 a fatal error. */
  priority: number;
  /** Tag markup if it contains a closing tag. */
  briefMsg?: string | null;
  /** Always tag markup. */
  detailedMsg?: string;
}

/** Members that are left out keep the icon and its tint, but clear the text. */
export interface IconData {
  info?: string;
  iconPath?: string;
  /** 1 if `iconColor` is a packed colour, and more than 1 if it is the id of a standard colour. */
  iconColorType?: number;
  iconColor?: number;
}

interface FieldQuery {
  fieldId: string | null;
}

declare module '../core/bridge/messageTypes' {
  interface Requests {
    'ClientNotificationsManager.Messages.QueryTextForStatusField': {
      request: FieldQuery;
      reply: { prompt?: string | null } | null;
    };
    'ClientNotificationsManager.Messages.QueryDataForIconStatusField': { request: FieldQuery; reply: IconData | null };
    /** The oldest message comes first. */
    'ClientNotificationsManager.Messages.QueryMessageDetails': {
      request: { maxMessages: number };
      reply: MessageEntry[] | null;
    };
  }

  interface Events {
    'ClientNotificationsManager.Messages.SetIconStatusField': IconData & FieldQuery;
    'ClientNotificationsManager.Messages.SyncMessages': unknown;
  }
}

declare module '../configurableui/messages' {
  interface Notifications {
    refreshItemDisplay: FieldVisibility[];
    /** New parameters for the widths and labels of the loaded fields. A host need not send it. */
    refreshItemLayout: StatusBarContent;
  }
}
