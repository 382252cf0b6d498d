export * from './ConfigurableUiContentControl';
export * from './ConfigurableUiControl';
export * from './ConfigurableUiCustomContentControl';
export * from './ConfigurableUiExternalPanelControl';
export * from './contentlayouts/ContentLayout';
export {
  ConfigurableUiControlType,
  ConfigurableUiEvent,
  ExternalPanelEdge,
  FrontstageState,
  ModalStageOpenMode,
  StageType,
  WidgetState,
  ZoneState,
} from './enums';
export { HubOverlay } from './hub/HubOverlay';
export { IConfigurable, IConfigurableCreateInfo } from './IConfigurable';
export * from './IStageConfigurable';
export * from './manager/ConfigurableUiLayoutView';
export { ConfigurableUiManager } from './manager/ConfigurableUiManager';
export * from './NamedCommand';
export * from './settings/ZoneSettingsButton';
export * from './settings/ZoneSettingsPage';
export * from './widgets/ConfigurableUiWidgetControl';
export * from './widgets/TabbedWidgetHandle';
export * from './widgets/TabbedWidgetStack';
export * from './widgets/tabs/TabLayoutControllers';
export * from './widgets/WidgetTabButton';
export * from './widgets/WidgetTabState';
export * from './widgets/ZoneStateChangeEventArgs';
export * from './zones/ConfigurableUiZone';
export * from './zones/ConfigurableUiZonesContainer';
export * from './zones/IConfigurableUiZone';
