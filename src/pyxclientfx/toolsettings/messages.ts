export type SettingValue = boolean | number | string;

export interface ToolSettingsColumn {
  /** The kind of editor. Only the editor column has one. */
  itemType?: string;
  /** The label's text, or the name of the edited property. */
  controlData: string;
  heightInRows?: number;
}

export interface ToolSettingsRow {
  /** Rows with a higher priority come first. */
  priority: number;
  columns: ToolSettingsColumn[];
}

/** Describes the generic settings strip of a tool. */
export interface ToolSettingsLayout {
  instanceName: string;
  title: string;
  /** The full names of the properties whose choices come as pick lists. */
  picklistProperties?: string[];
  rows: ToolSettingsRow[];
  /** The editor column follows the label column. */
  labelColumnIndex: number;
  /** With 3 columns, column 0 names the property of a leading check box. */
  numColumns: number;
}

export interface PickListEntry {
  label: string;
  value: SettingValue;
}

/** Holds the choices, or names the request that returns them. */
export interface PickListDescriptor {
  list?: { entries?: PickListEntry[] | null; selectedIndex?: number };
  msg?: { msgId: string };
}

export interface ToolSettingsValues {
  /** Each element maps full property names to pick lists. */
  pickLists?: Record<string, PickListDescriptor>[];
  /** Each element maps instance names to the values of their properties, which may be nested. */
  instances?: Record<string, Record<string, unknown>>[];
}

/** The reply to the request that a pick-list descriptor names. */
export interface PickListReply {
  /** The full name of the property. */
  propertyName: string;
  entries?: PickListEntry[];
  selectedIndex?: number;
}

/** Both map instance names to the new state of one property. */
export type EnableStateChanges = Record<string, { propertyName: string; enabled: boolean }>;
export type VisibilityChanges = Record<string, { propertyName: string; visible: boolean }>;

export interface ToolEnded {
  PyxToolId: { Namespace: string; Id: string };
}

export interface ToolStarted extends ToolEnded {
  /** The script file that registers the view group, if that is not registered yet. */
  SettingsViewgroupFilePath?: string;
  SettingsViewgroupName: string;
  /** The load parameters of the view group. */
  ToolSettingsLayout?: { toolSettings?: ToolSettingsLayout };
}

declare module '../configurableui/messages' {
  interface Notifications {
    ToolStarted: ToolStarted;
    ToolEnded: ToolEnded;
    widget_state_changed: undefined;
  }
}

declare module '../core/bridge/messageTypes' {
  interface Requests {
    'PyxClientFxTools.Messages.QueryInitialValues': {
      request: { instanceNames: string[]; pickListPropertyNames: string[] };
      reply: ToolSettingsValues;
    };
    'PyxClientFxTools.Messages.OnValueChange': {
      request: { instanceName: string; propertyName: string; propertyValue: SettingValue | null };
      reply: unknown;
    };
  }

  interface Events {
    'PyxClientFxTools.Messages.SyncValues': ToolSettingsValues;
    'PyxClientFxTools.Messages.EnableStateChanged': EnableStateChanges;
    'PyxClientFxTools.Messages.VisibilityChanged': VisibilityChanges;
    'PyxClientFxTools.Messages.ToolExiting': { ToolExit?: { toolId: string } };
  }
}
