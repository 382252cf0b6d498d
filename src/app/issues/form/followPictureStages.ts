import { ConfigurableUiEvent } from '../../../pyxclientfx/configurableui/enums';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../../pyxclientfx/core/bridge/PyxClientFx';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { ScreenshotControlPane } from '../pictures/ScreenshotControlPane';

const PICTURE_STAGES = ['screenshot', 'redline'];

interface FormOwner {
  /** The frontstage on which the form is filled in. */
  homeStage: string;
  /** The key of the UI state that is true while the redline frontstage takes over from the screenshot. */
  redlineFollowsKey: string;
  /** Shows or hides the open form with its cover. It is also called when there is no form. */
  setFormShown(isShown: boolean): void;
}

/** Hides a form while the user takes a screenshot or draws on a picture for it, and shows it again afterwards. */
export function followPictureStages(lifetime: Lifetime, owner: FormOwner): void {
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageOpened, (stage) => {
    const id = stage.GetFrontstageId();
    if (id === owner.homeStage) owner.setFormShown(true);
    else if (PICTURE_STAGES.includes(id)) owner.setFormShown(false);
    return false;
  });
  lifetime.Listen(getManager(), ConfigurableUiEvent.FrontstageClosed, (stage) => {
    if (stage.GetFrontstageId() === 'screenshot') onScreenshotClosed(lifetime, owner);
    return false;
  });
}

function onScreenshotClosed(lifetime: Lifetime, { redlineFollowsKey, setFormShown }: FormOwner): void {
  const pane = getManager().Frontstage('screenshot')?.GetControl('screenshotControlPane');
  if (pane instanceof ScreenshotControlPane) pane.loadingView?.Dismiss();
  lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(redlineFollowsKey, false)).Then((redlineFollows) => {
    if (redlineFollows) PyxClientFx.AbstractUiState.SetValue(redlineFollowsKey, false);
    else if (getManager().Frontstage()?.GetFrontstageId() !== 'redline') setFormShown(true);
  });
}
