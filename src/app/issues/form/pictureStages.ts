import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import type { FrontstageImpl } from '../../../pyxclientfx/configurableui/stages/FrontstageImpl';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import type { Lifetime } from '../../../pyxclientfx/core/lifetime/Lifetime';
import { ScreenshotControlPane } from '../pictures/ScreenshotControlPane';

const PICTURE_STAGES = ['screenshot', 'redline'];

export interface FormOwner {
  /** The frontstage on which the form is filled in. */
  homeStage: string;
  /** The key of the UI state that is true while the redline frontstage takes over from the screenshot. */
  redlineFollowsKey: string;
  /** Shows or hides the open form with its cover. It is also called when there is no form. */
  setFormShown(isShown: boolean): void;
}

// A form hides while the user takes a screenshot or draws on a picture for it, and shows again afterwards.

/** Call it when a frontstage has opened. */
export function showOrHideForm(stage: FrontstageImpl, owner: FormOwner): void {
  const id = stage.GetFrontstageId();
  if (id === owner.homeStage) owner.setFormShown(true);
  else if (PICTURE_STAGES.includes(id)) owner.setFormShown(false);
}

/** Call it when a frontstage has closed. */
export function restoreFormAfterScreenshot(stage: FrontstageImpl, owner: FormOwner, lifetime: Lifetime): void {
  if (stage.GetFrontstageId() !== 'screenshot') return;
  const { redlineFollowsKey, setFormShown } = owner;
  const pane = getManager().Frontstage('screenshot')?.GetControl('screenshotControlPane');
  if (pane instanceof ScreenshotControlPane) pane.loadingView?.Dismiss();
  lifetime.Guard(PyxClientFx.AbstractUiState.GetValue(redlineFollowsKey, false)).Then((redlineFollows) => {
    if (redlineFollows) PyxClientFx.AbstractUiState.SetValue(redlineFollowsKey, false);
    else if (getManager().Frontstage()?.GetFrontstageId() !== 'redline') setFormShown(true);
  });
}
