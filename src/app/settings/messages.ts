import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** A member that is absent counts as off, or as 0. */
export interface AppSettings {
  /** Lengths are shown and typed in the units below instead of the model's own. */
  OverrideUnitSystem?: boolean;
  /** Unit codes of the host's engine. */
  MasterUnits?: number;
  SubUnits?: number;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'AppSettings.Message.LoadAppSettings': { request: NoData; reply: AppSettings | null };
  }
}
