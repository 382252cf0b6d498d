import type { NoData } from '../../pyxclientfx/core/bridge/messageTypes';

/** Where the walker is. */
export interface WalkInfo {
  /** The heading in degrees, clockwise from north. */
  XYAngle: number;
  /** Degrees above the horizon. */
  ZAngle: number;
  MaxElevation: number;
  MinElevation: number;
  CurrentElevation: number;
  /** The unit of the elevations. */
  ElevationLabel: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Yarrow.Message.ClearSelection': { request: NoData; reply: unknown };
    'Yarrow.Message.CompassItemTap': { request: NoData; reply: unknown };
  }

  interface Events {
    'Yarrow.Message.WalkInfo': WalkInfo;
    /** The degrees by which an upright arrow is turned clockwise to point north. */
    'Yarrow.Message.CompassAngle': { angle: number };
  }
}
