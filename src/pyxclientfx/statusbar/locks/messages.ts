import type { NoData } from '../../core/bridge/messageTypes';

/** Describes one lock or one snap. */
export interface ButtonEntry {
  /** The class of its button. An entry of another kind gets no button, but keeps its room in the popup. */
  itemType: string;
  propertyName: string;
  iconPath: string;
  isPlatformIcon?: boolean;
  label?: string;
  toolTip: string;
  value: boolean;
}

/** Each element maps instance names to the values of their properties. */
export type InstanceValues = Record<string, Record<string, unknown>>[];

export interface ValuesData {
  instances?: InstanceValues;
}

interface ValueChange {
  instanceName: string;
  propertyName: string;
  propertyValue: boolean;
}

declare module '../../core/bridge/messageTypes' {
  interface Requests {
    'PyxClientFx.Locks.QueryControlData': { request: NoData; reply: { lockProperties?: ButtonEntry[] } | null };
    'PyxClientFx.Locks.QueryValues': { request: { instanceName: string }; reply: ValuesData | null };
    'PyxClientFx.Locks.OnValueChange': { request: ValueChange; reply: unknown };

    'PyxClientFx.Snaps.QueryControlData': { request: NoData; reply: { snapProperties?: ButtonEntry[] } | null };
    'PyxClientFx.Snaps.QueryValues': {
      request: { instanceName: string; buttonType: string | null };
      reply: ValuesData | null;
    };
    /** Radio buttons send `allowMultiSelect`, and lockable ones `locked`. */
    'PyxClientFx.Snaps.OnValueChange': {
      request: ValueChange & { buttonType: string; allowMultiSelect?: boolean; locked?: boolean };
      reply: unknown;
    };
  }

  interface Events {
    'PyxClientFx.Locks.SyncValues': ValuesData | null;
    'PyxClientFx.Snaps.SyncValues': ValuesData | null;
  }
}
