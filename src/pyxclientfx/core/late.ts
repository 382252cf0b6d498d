import type { HubOverlay } from '../configurableui/hub/HubOverlay';
import type { RightPressToolbarLike } from '../configurableui/stages/StageControls';
import type { InWidgetPage, ZoneSettingsButtonLike } from '../configurableui/widgets/ConfigurableUiWidgetControl';
import type { ConnectionManager } from '../presentation/ConnectionManager';
import type { SelectionManager } from '../presentation/selection/SelectionManager';
import type { ThemedButton } from '../theming/themes/configurable/ConfigurableButtonTheme';
import type { Theme } from '../theming/themes/Theme';
import type { ContainerView, createContextContainerView } from '../views/ContainerView';
import type { View } from '../views/View';
import type { VirtualView } from '../views/VirtualView';
import type { ConstructorOf } from './shared';

/**
 * Classes of higher layers that a lower layer must build. Each class enters itself as its module ends
 * (`late.ContainerView = ContainerView`), so that imports only ever point down.
 */
interface LateClasses {
  ConnectionManager: typeof ConnectionManager;
  ContainerView: typeof ContainerView;
  createContextContainerView: typeof createContextContainerView;
  SelectionManager: typeof SelectionManager;
  VirtualView: typeof VirtualView;
  View: typeof View;
  Button: ConstructorOf<ThemedButton>;
  HubOverlay: typeof HubOverlay;
  RightPressToolbar: ConstructorOf<RightPressToolbarLike>;
  SwitchControl: ConstructorOf<View>;
  VantrelStandardLightTheme: new () => Theme;
  VantrelStandardDarkTheme: new () => Theme;
  ZoneSettingsButton: ConstructorOf<ZoneSettingsButtonLike>;
  ZoneSettingsPage: ConstructorOf<InWidgetPage>;
}

export const late = {} as LateClasses;
