// These enums are sent by name, so each maps both from value to name and from name to value.

/** The kinds of control in a frontstage. */
export enum ConfigurableUiControlType {
  Content = 0,
  Widget = 1,
  ExternalPanel = 2,
  ControlHost = 3,
}

export enum ZoneState {
  Off = 0,
  Minimized = 1,
  Open = 2,
  Popup = 3,
  Floating = 4,
}

export enum WidgetState {
  Off = 0,
  Open = 1,
  Hidden = 2,
  Footer = 3,
}

/** The side of the screen that an external panel is attached to. */
export enum ExternalPanelEdge {
  Left = 0,
  Right = 1,
  Top = 2,
  Bottom = 3,
}

export enum FrontstageState {
  Initialized = 0,
  Closed = 1,
  Opening = 2,
  Opened = 3,
}

export enum StageType {
  Primary = 0,
  Temporary = 1,
  Modal = 2,
}

/** How a stage opens over the one that is open. */
export enum ModalStageOpenMode {
  Push = 0,
  Replace = 1,
}

/** The events that the manager broadcasts. A listener that returns true stops the event from reaching later ones. */
export const ConfigurableUiEvent = {
  FrontstageInitialized: 'frontstage_initialized',
  FrontstageOpened: 'frontstage_opened',
  FrontstageClosing: 'frontstage_closing',
  FrontstageClosed: 'frontstage_closed',
  FrontstageActivated: 'frontstage_activated',
  BackstageInitialized: 'backstage_initialized',
  BackstageOpening: 'backstage_opening',
  BackstageOpened: 'backstage_opened',
  BackstageClosed: 'backstage_closed',
  ZoneUnmerging: 'zone_unmerging',
  ZoneUnmerged: 'zone_unmerged',
  ZoneMerged: 'zones_merged',
  ZoneStateChanged: 'zone_state_changed',
  StackActiveWidgetChanged: 'stack_activewidget_changed',
  ZoneSettingsOpened: 'zone_settings_opened',
  ZoneSettingsClosed: 'zone_settings_closed',
  ActiveLayoutChanged: 'active_layout_changed',
} as const;

/** The log namespace of the configurable UI. */
export const LOG_NAMESPACE = 'PyxClientFx.ConfigurableUi';
