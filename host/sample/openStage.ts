import { ConfigurableUiEvent, StageType } from '../../src/pyxclientfx/configurableui/enums';
import { ConfigurableUiManager } from '../../src/pyxclientfx/configurableui/manager/ConfigurableUiManager';
import { shared } from '../../src/pyxclientfx/core/shared';
import { findPlantStage, PLANT_STAGES } from './uiConfiguration';

/** Goes to one of the stages of the UI configuration. */
export function openStage(id: string): void {
  ConfigurableUiManager.GetManager().Frontstage(id)?.Open();
}

export function openPlant(): void {
  openStage(findStageForWindow());
}

/** Has the plant arranged anew whenever the window takes another shape, also behind another stage. */
export function keepPlantFitting(): void {
  const manager = ConfigurableUiManager.GetManager();
  const ids: string[] = Object.values(PLANT_STAGES);
  const fit = () => {
    const id = manager.Frontstage()?.GetFrontstageId() ?? '';
    if (ids.includes(id) && id !== findStageForWindow()) openPlant();
    return false;
  };
  shared.s_context?.RegisterScreenChangeAndroidMessageListener(fit);
  manager.RegisterMessageListener(ConfigurableUiEvent.FrontstageOpened, fit);
  manager.RegisterMessageListener(ConfigurableUiEvent.FrontstageActivated, fit);
}

/** Has the back button, and Escape, lead out of the screens that stand before others. */
export function leaveStagesByBackButton(): void {
  shared.s_context?.RegisterBackButtonPressedAndroidMessageListener(() => {
    const stage = ConfigurableUiManager.GetManager().Frontstage();
    const isPrimary = !stage || stage.Type === StageType.Primary;
    if (!isPrimary) stage.Close();
    return !isPrimary;
  });
}

function findStageForWindow(): string {
  const context = shared.s_context!;
  return findPlantStage(context.GetDeviceScreenWidth(), context.GetDeviceScreenHeight());
}
