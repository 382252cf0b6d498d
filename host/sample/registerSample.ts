import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import { DeviceIdiom } from '../../src/pyxclientfx/core/enums';
import { shared } from '../../src/pyxclientfx/core/shared';
import { LayoutScheme } from '../../src/pyxclientfx/theming/LayoutScheme';
import { PlantPane } from './Drawing';
import { keepPlantFitting, leaveStagesByBackButton } from './openStage';
import { ProgressPanel } from './ProgressPanel';
import { NotesWidget, PartsWidget, PropertiesWidget, ReviewedWidget } from './partWidgets';
import { review } from './review';
import { StartScreen } from './StartScreen';
import { FindScreen, ReportScreen } from './sideScreens';
import { ScreensWidget, ViewWidget, WidgetsWidget } from './viewWidgets';

const PHONE_TAB_LENGTH = 40;

/** A small app over the configurable UI: names the classes from which its configuration has the stages built. */
export function registerSample(): void {
  const manager = ConfigurableUiManager.GetManager();
  const screens = { StartScreen, PlantPane, FindScreen, ReportScreen, ProgressPanel };
  const widgets = { PartsWidget, ReviewedWidget, PropertiesWidget, NotesWidget };
  const tools = { ScreensWidget, ViewWidget, WidgetsWidget };
  for (const [classId, controlClass] of Object.entries({ ...screens, ...widgets, ...tools })) {
    manager.RegisterControl(classId, controlClass);
  }
  // So that the tabs of three widgets fit side by side into a third of the screen.
  if (shared.s_context?.GetDeviceIdiom() === DeviceIdiom.Phone) LayoutScheme.Current.WidgetTabHeight = PHONE_TAB_LENGTH;
  keepPlantFitting();
  leaveStagesByBackButton();
  review.Load();
}
