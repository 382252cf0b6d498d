/*
 * Sets up the configurable screens at start-up. It first loads the strings and fills the slots
 * through which other modules receive their hub, settings and focus behaviour, then creates the
 * manager and registers the built-in control classes with it. After that it publishes the public
 * names under the ui namespace and installs the component manager.
 */
import { publish, ui } from '../core/publishing/namespaces';
import { focusSlot } from '../views/events/focusSlot';
import { installComponentManager } from './componentmgr/install';
import { ContentLayout } from './contentlayouts/ContentLayout';
import {
  ConfigurableUiControlType,
  ConfigurableUiEvent,
  ExternalPanelEdge,
  FrontstageState,
  ModalStageOpenMode,
  StageType,
  WidgetState,
  ZoneState,
} from './enums';
import { AdjacentZoneHelper } from './grid/AdjacentZoneHelper';
import { ZoneHelper } from './grid/ZoneHelper';
import { ZonesContainer } from './grid/ZonesContainer';
import { HubOverlay } from './hub/HubOverlay';
import { ConfigurableUiContentControl } from './items/ConfigurableUiContentControl';
import { ConfigurableUiControl } from './items/ConfigurableUiControl';
import { ConfigurableUiCustomContentControl } from './items/ConfigurableUiCustomContentControl';
import { ConfigurableUiExternalPanelControl } from './items/ConfigurableUiExternalPanelControl';
import { IConfigurable, IConfigurableCreateInfo } from './items/IConfigurable';
import { IStageConfigurable } from './items/IStageConfigurable';
import { NamedCommand } from './items/NamedCommand';
import { ConfigurableUiLayoutView, declareDrawerLayoutFunctions } from './manager/ConfigurableUiLayoutView';
import { ConfigurableUiManager } from './manager/ConfigurableUiManager';
import { screenRoom } from './room/ScreenRoom';
import { ZoneSettingsButton } from './settings/ZoneSettingsButton';
import { ZoneSettingsPage } from './settings/ZoneSettingsPage';
import { ModalStage } from './stages/ModalStage';
import { PrimaryStage } from './stages/PrimaryStage';
import { stageOverlayClasses } from './stages/StageOverlays';
import { TemporaryStage } from './stages/TemporaryStage';
import { zoneStrings } from './strings';
import { ConfigurableUiWidgetControl, zoneSettingsClasses } from './widgets/ConfigurableUiWidgetControl';
import { TabbedWidgetHandle } from './widgets/TabbedWidgetHandle';
import { TabbedWidgetStack } from './widgets/TabbedWidgetStack';
import { TabLayoutControllers } from './widgets/tabs/TabLayoutControllers';
import { WidgetTabButton } from './widgets/WidgetTabButton';
import { WidgetTabState } from './widgets/WidgetTabState';
import { ZoneStateChangeEventArgs } from './widgets/ZoneStateChangeEventArgs';
import { ConfigurableUiMergedZone } from './zones/ConfigurableUiMergedZone';
import { ConfigurableUiZone } from './zones/ConfigurableUiZone';
import { ConfigurableUiZonesContainer } from './zones/ConfigurableUiZonesContainer';
import { IConfigurableUiZone } from './zones/IConfigurableUiZone';

/** Creates the manager of the configured screens. Higher layers then register their controls with it. */
export function installConfigurableUi(): void {
  zoneStrings.Load();
  declareDrawerLayoutFunctions();
  // The overlay and settings classes are handed over through mutable objects instead of being
  // imported where they are used. Code that reads a slot before this function has run won't find
  // the class set here.
  stageOverlayClasses.Hub = HubOverlay;
  // The slot holds a single function, so this assignment replaces an earlier handler. The arrow
  // function keeps screenRoom as the receiver of the call.
  focusSlot.onMoved = () => screenRoom.Rearrange();
  zoneSettingsClasses.Button = ZoneSettingsButton;
  zoneSettingsClasses.Page = ZoneSettingsPage;
  // The manager has to exist before any class can be registered, and the built-in classes are in
  // place before anything below runs.
  registerControls(new ConfigurableUiManager());
  publishNames();
  installComponentManager();
}

function registerControls(manager: ConfigurableUiManager): void {
  const stages = [PrimaryStage, TemporaryStage, ModalStage];
  // Each class supplies its own id through the static ClassId, and the create info of a configured
  // item names its class by such an id. A built-in class missing from this list would not be
  // registered here. Content controls and widgets are absent, as higher layers register their own.
  for (const control of [ContentLayout, ...stages, ConfigurableUiZone, ConfigurableUiMergedZone, NamedCommand]) {
    manager.RegisterControl(control.ClassId, control);
  }
}

function publishNames(): void {
  // These three go directly into ui, whereas the names below go one level deeper, into
  // ui.configurableui.
  publish(ui, { AdjacentZoneHelper, ZoneHelper, ZonesContainer });
  // Assigns a whole new object, so names put into ui.configurableui earlier are lost; additions
  // must come afterwards. The shorthand properties make each local name the public one, so
  // renaming an import here also renames what outside callers see. Entries need a value at run
  // time, which is why IConfigurable and the others with that prefix are imported without "type".
  ui.configurableui = {
    ConfigurableUiContentControl,
    ConfigurableUiControl,
    ConfigurableUiControlType,
    ConfigurableUiCustomContentControl,
    ConfigurableUiEvent,
    ConfigurableUiExternalPanelControl,
    ConfigurableUiLayoutView,
    ConfigurableUiManager,
    ConfigurableUiWidgetControl,
    ConfigurableUiZone,
    ConfigurableUiZonesContainer,
    ContentLayout,
    ExternalPanelEdge,
    FrontstageState,
    HubOverlay,
    IConfigurable,
    IConfigurableCreateInfo,
    IConfigurableUiZone,
    IStageConfigurable,
    ModalStageOpenMode,
    NamedCommand,
    StageType,
    TabbedWidgetHandle,
    TabbedWidgetStack,
    TabLayoutControllers,
    WidgetState,
    WidgetTabButton,
    WidgetTabState,
    ZoneSettingsButton,
    ZoneSettingsPage,
    ZoneState,
    ZoneStateChangeEventArgs,
  };
}
