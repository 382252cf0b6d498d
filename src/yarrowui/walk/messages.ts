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

interface ToolSettingChange {
  tool: string;
  setting: string;
  value: string;
}

declare module '../../pyxclientfx/core/bridge/messageTypes' {
  interface Requests {
    'Yarrow.Message.ClearSelection': { request: NoData; reply: unknown };
    /** The walk pane has switched between walking and selecting. */
    'Yarrow.Message.OnChangeWalkMode': { request: NoData; reply: unknown };
    'Yarrow.Message.SelectElementsStart': { request: NoData; reply: unknown };
    'Yarrow.Message.CompassItemTap': { request: NoData; reply: unknown };
  }

  interface Events {
    'Yarrow.Message.StartWalkTool': NoData;
    'Yarrow.Message.WalkMode': NoData;
    'Yarrow.Message.SelectMode': NoData;
    'Yarrow.Message.HideOutputPrompt': { message: string };
    'Yarrow.Tool.Settings.Change': ToolSettingChange;
    /** A saved view has been opened. */
    'Tessivane.Message.DidOpenView': NoData;
    'MVC.Command.TrackEvent': { type: string };
    'Yarrow.Message.CompassChangeVisibility': { Visible: boolean };
    'Yarrow.Message.CompassChangeAlwaysVisible': { alwaysVisible: boolean };
    'Yarrow.Message.WalkInfo': WalkInfo;
    /** The degrees by which an upright arrow is turned clockwise to point north. */
    'Yarrow.Message.CompassAngle': { angle: number };
  }
}
