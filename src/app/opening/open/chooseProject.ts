import { Analytics } from '../../../larkspur/Analytics';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import { presentLoadingView } from '../../../yarrowui/busy/presentLoadingView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { PyxClientFxUiHorizontalPicker } from '../../../yarrowui/pickers/PyxClientFxUiHorizontalPicker';
import { YarrowUiWeftlineProjectDialog } from '../../../yarrowui/projects/YarrowUiWeftlineProjectDialog';
import { BUSY_BACKING_COLOR } from '../pageLayout';

type SwitchProject = (project: ProjectRecord) => Promise<unknown> | undefined;

/** Lets the user pick a project, and covers the page until the switch to it has ended. */
export function chooseProject(container: ContainerView, current: ProjectRecord, switchProject: SwitchProject): void {
  Analytics.trackFeature('PROJECT_CHANGE');
  DismissKeyboard();
  const followKeyboard = uiContext().OnAvailableScreenSizeChangeAndroid;
  const dialog = new YarrowUiWeftlineProjectDialog(container, current, (project) => {
    const uncover = presentLoadingView({}, { container, backingColor: BUSY_BACKING_COLOR });
    // A rebuild of the page destroys both views first; dismissing them afterwards only runs their hooks.
    const finish = () => {
      uncover();
      dialog.Dismiss();
    };
    return new Promise<void>((resolve) => dialog.Lifetime.Delay(0, resolve))
      .Then(() => switchProject(project))
      .Then(finish, finish);
  });
  dialog.DidDismiss = () => getManager().Backstage().Update();
  // On narrow phones the mode picker is a drop-down, which has no such hooks.
  if (dialog.modePicker instanceof PyxClientFxUiHorizontalPicker) {
    dialog.modePicker.ShouldCheckForClipping = () => true;
    dialog.modePicker.KeepSymmetric = () => false;
  }
  if (uiContext().IsAndroidPlatform()) {
    // The dialog would otherwise resize itself whenever the keyboard comes or goes.
    uiContext().OnAvailableScreenSizeChangeAndroid = () => {};
    // The rest of the app relies on the earlier handler to keep a focused field above the keyboard.
    dialog.Lifetime.Add(() => {
      uiContext().OnAvailableScreenSizeChangeAndroid = followKeyboard;
    });
  }
  Analytics.log('CHANGE_PROJECT');
}
