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
export { IConfigurable, IConfigurableCreateInfo } from './IConfigurable';
export * from './IStageConfigurable';
export * from './manager/ConfigurableUiLayoutView';
export { ConfigurableUiManager } from './manager/ConfigurableUiManager';
export * from './NamedCommand';
export * from './zones/ConfigurableUiZonesContainer';
export * from './zones/IConfigurableUiZone';
