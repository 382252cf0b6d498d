import type { NoData } from '../core/bridge/messageTypes';

/** The data of the host's messages about configured items. */
export interface ConfigurableMessage {
  uniqueId?: string;
  message?: string;
  classId?: string;
  options?: Record<string, unknown>;
  isFrontstageControl?: boolean;
  id?: string;
  type?: string;
  notification?: string;
  notificationArgs?: unknown;
}

/** A change of state of a zone or a widget. Only a popup zone has a position. */
export interface StateChange {
  NewState?: string;
  /** Makes the item apply the state even if it is in that state already. */
  Force?: boolean;
  PositionX?: number | null;
  PositionY?: number | null;
}

export interface OpenStageOptions {
  params?: unknown;
  closeBackstage?: boolean;
  /** The name of a `ModalStageOpenMode`. */
  openMode?: string;
}

/** What the host says about a stage that closes. */
export interface ClosedInfo {
  replacedByFrontstage?: { id: string; controls?: string[] | null } | null;
  replaceMode?: string;
}

export interface AddZoneNotification {
  zoneLocation: string;
  currentState: string;
}

/** The options of what configured items ask of the host, by request id. Higher layers add theirs with `declare module`. */
export interface ControlRequests {
  openFrontstage: OpenStageOptions & { frontstageId: string };
  /** Only stages pass options. */
  open: OpenStageOptions;
  close: NoData;
  minimize: NoData;
  restore: NoData;
  setActiveContent: { newContentId: string };
  ChangeState: StateChange;
  mergeZones: { zoneA: string; zoneB: string };
  addZoneToMerge: { zone: string; merge: string };
  removeZoneFromMerge: { zone: string; merge: string };
  unmergeZones: { merge: string };
  initializeBackstage: NoData;
  uiDestroyed: NoData;
}

export type ControlRequestId = keyof ControlRequests;

/** A control request as the host receives it: its own options, and which item asks for what. */
export type ControlRequest<Id extends ControlRequestId = ControlRequestId> = {
  [Each in Id]: { requestId: Each; uniqueId?: string; abortUpdate?: boolean } & OptionsOf<Each>;
}[Id];

type OptionsOf<Id extends ControlRequestId> = ControlRequests[Id] extends NoData ? unknown : ControlRequests[Id];

/**
 * The data of the host's notifications to configured items, by name. Each is broadcast on its item, so each is also a
 * listener code. Higher layers add theirs with `declare module`.
 */
export interface Notifications {
  /** The parameters with which the stage is opened. */
  opening: unknown;
  opened: undefined;
  closed: ClosedInfo | null | undefined;
  activated: undefined;
  activeContentChanged: { activeContentId: string };
  open: undefined;
  close: undefined;
  ChangeState: StateChange;
  AddZone: AddZoneNotification;
  Unmerge: undefined;
}

type NotificationArguments = { [Name in keyof Notifications]: [data: Notifications[Name]] };

declare module '../core/UiObject' {
  interface NotificationCodes extends NotificationArguments {}
}

declare module '../core/bridge/messageTypes' {
  interface Events {
    'PyxClientFx.Message.IConfigurable': ConfigurableMessage | null;
  }

  interface PluginActions {
    handleUiControlRequest: { request: ControlRequest; reply: unknown };
  }
}
