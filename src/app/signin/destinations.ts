import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { SignOutParams } from '../../yarrowui/signin/account';
import { isCurrentQuickStartVersion, readShownQuickStartVersion } from '../shell/quickStartVersion';

/** Every sign-out leads to the sign-in page. */
export const AFTER_SIGN_OUT: SignOutParams = { weftlineBackstage: 'weftline', weftlineFrontstage: 'weftline' };

/** Opens the quick-start guide for a new user, else the open page, with the popup if the guide has changed. */
export function openPageAfterSignIn(): void {
  readShownQuickStartVersion(
    (version) => {
      getManager().Frontstage('open')?.Open();
      // The popup presents itself over the whole screen, so its container needs no parent.
      if (!isCurrentQuickStartVersion(version)) new ContainerView().LoadViewGroupByName('QsgPopup');
    },
    () => getManager().Frontstage('qsg')?.Open(),
  );
}
