import { Analytics } from '../../../larkspur/Analytics';
import type { ProjectRecord } from '../../../larkspur/projects/records';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { ContainerView } from '../../../pyxclientfx/views/ContainerView';
import type { View } from '../../../pyxclientfx/views/View';
import { presentLoadingView } from '../../../yarrowui/busy/presentLoadingView';
import { uiContext } from '../../../yarrowui/core/uiContext';
import { DismissKeyboard } from '../../../yarrowui/helpers/device';
import { BUSY_BACKING_COLOR } from '../pageLayout';

type SwitchProject = (project: ProjectRecord) => Promise<unknown> | undefined;

/** The dialog that lists the user's cloud projects. It presents itself. */
interface ProjectDialog extends View {
  modePicker: object;
}

export const projectChooser: {
  Dialog?: new (container: ContainerView, current: ProjectRecord, onSelected: SwitchProject) => ProjectDialog;
} = {};

/** Lets the user pick a project, and covers the page until the switch to it has ended. */
export function chooseProject(container: ContainerView, current: ProjectRecord, switchProject: SwitchProject): void {
  if (!projectChooser.Dialog) return;
  Analytics.trackFeature('PROJECT_CHANGE');
  DismissKeyboard();
  const dialog = new projectChooser.Dialog(container, current, (project) => {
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
  Object.assign(dialog.modePicker, { ShouldCheckForClipping: () => true, KeepSymmetric: () => false });
  // The dialog would otherwise resize itself whenever the keyboard comes or goes.
  if (uiContext().IsAndroidPlatform()) uiContext().OnAvailableScreenSizeChangeAndroid = () => {};
  Analytics.log('CHANGE_PROJECT');
}
