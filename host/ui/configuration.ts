import type { SplitDescription } from '../../src/pyxclientfx/configurableui/contentlayouts/createSplit';
import type { BackstageConfiguration } from './backstage/configuration';

export type ZoneStateName = 'off' | 'minimized' | 'open' | 'popup' | 'floating';
export type WidgetStateName = 'off' | 'open' | 'hidden' | 'footer';
export type ZoneLocation =
  'topLeft' | 'topCenter' | 'topRight' | 'centerLeft' | 'centerRight' | 'bottomLeft' | 'bottomCenter' | 'bottomRight';

/** A control of a stage. The scripts receive all its other members as options. */
export interface ControlConfiguration {
  id: string;
  classId: string;
  [option: string]: unknown;
}

export interface ZoneConfiguration {
  location: ZoneLocation;
  label?: string;
  iconPath?: string;
  platformIconPath?: string;
  allowsMerging?: boolean;
  defaultState?: ZoneStateName;
  /** While all zones together have less width than this, the zone starts minimized, and opens as a popup. */
  popsUpBelow?: number;
  /** In a column that is lower than this, only one of the zones with this option is open. The others keep their tabs. */
  opensAloneBelow?: number;
}

export interface WidgetConfiguration extends ControlConfiguration {
  /** The zone that the widget is in. */
  position: ZoneLocation;
  defaultState?: WidgetStateName;
  /** Before the scripts close the widget, they minimize its zone. The host opens it again if it was open before. */
  minimizesZone?: boolean;
}

export interface ContentConfiguration extends ControlConfiguration {
  defaultLayoutIndex: number;
}

interface PanelConfiguration extends ControlConfiguration {
  position: 'left' | 'right' | 'top' | 'bottom';
}

export interface StageConfiguration {
  id: string;
  type?: 'primary' | 'temporary' | 'modal';
  /** Without an open model, the stage is refused before the present one closes. */
  needsModel?: boolean;
  hubEnabled?: boolean;
  rightPressToolbarEnabled?: boolean;
  defaultLayout?: string;
  activeContent?: string;
  zones?: ZoneConfiguration[];
  widgets?: WidgetConfiguration[];
  contents?: ContentConfiguration[];
  panels?: PanelConfiguration[];
}

export interface LayoutConfiguration {
  id: string;
  label?: string;
  priority?: number;
  rootSplit?: SplitDescription;
}

/** The configuration of all the app's screens. The first layout is active at the start. */
export interface UiConfiguration {
  layouts: LayoutConfiguration[];
  stages: StageConfiguration[];
  /** Ids of commands that the scripts can listen to. */
  commands?: string[];
  backstage?: BackstageConfiguration;
}
