import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** A member that is absent counts as off, or as 0. */
export interface AppSettings {
  /** Lengths are shown and typed in the units below instead of the model's own. */
  OverrideUnitSystem?: boolean;
  /** Unit codes of the host's engine. */
  MasterUnits?: number;
  SubUnits?: number;
  /** The model views have the colour below as their background. */
  OverrideBackgroundColor?: boolean;
  /** From 0 to 255. */
  red?: number;
  green?: number;
  blue?: number;
  HideEmptyProperties?: boolean;
  /** From 0 to 10: the cache holds 128 MB times 2 to this power. When it is absent, it counts as 5. */
  CacheSize?: number;
  /** Opening a model goes straight to its first view. */
  DirectFileOpen?: boolean;
  XmppServerName?: string;
  XmppServerPort?: string | number;
  BoshPort?: string | number;
  /** The host spells it so. */
  TCPHttpPrioriy?: string;
}

export interface ElementFactor {
  OverrideMaxElementFactor?: boolean;
  /** From -100 to 100. */
  MaxElementFactor?: number;
}

interface FrameRate {
  OverrideDynamicStopInterval?: boolean;
  /** The milliseconds between frames while a view moves. */
  DynamicStopInterval?: number;
}

/** A change whose only member has the name of the message. */
type Change<Name extends string, Value> = { request: Record<Name, Value>; reply: unknown };

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'AppSettings.Message.LoadAppSettings': { request: NoData; reply: AppSettings | null };
    'AppSettings.Message.OverrideUnitSystem': {
      request: {
        'AppSettings.Message.OverrideUnitSystem': boolean;
        'AppSettings.Message.MasterUnits': number;
        'AppSettings.Message.SubUnits': number;
      };
      reply: unknown;
    };
    'AppSettings.Message.OverrideBackgroundColor': {
      request: {
        'AppSettings.Message.OverrideBackgroundColor': boolean;
        'AppSettings.Message.BackgroundColor.Red': number;
        'AppSettings.Message.BackgroundColor.Green': number;
        'AppSettings.Message.BackgroundColor.Blue': number;
      };
      reply: unknown;
    };
    'AppSettings.Message.SetCacheSize': { request: { CacheSize: number }; reply: unknown };
    'AppSettings.Message.ClearKelvraCache': { request: NoData; reply: unknown };
    /** Refused while no model is open. */
    'Tessivane.Messages.RequestProjectInfo': { request: NoData; reply: unknown };
    'AppSettings.Message.DirectFileOpen': Change<'AppSettings.Message.DirectFileOpen', boolean>;
    /** These two change the members that are present, and reply with the current values. */
    'AppSettings.Message.MaxElementFactor': { request: ElementFactor; reply: ElementFactor | null };
    'AppSettings.Message.DynamicStopInterval': { request: FrameRate; reply: FrameRate | null };
    /** The value goes from 0 to 100. */
    'BwView.Command.SetSmartTransparency': { request: { enabled?: boolean; value?: number }; reply: unknown };
    'AppSettings.Message.XmppServerName': Change<'AppSettings.Message.XmppServerName', string>;
    'AppSettings.Message.XmppPort': Change<'AppSettings.Message.XmppPort', string>;
    'AppSettings.Message.XmppBoshPort': Change<'AppSettings.Message.XmppBoshPort', string>;
    'AppSettings.Message.TcpHttpPriority': Change<'AppSettings.Message.TcpHttpPriority', string>;
  }
}
