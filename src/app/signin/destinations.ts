import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { ContainerView } from '../../pyxclientfx/views/ContainerView';
import type { SignOutParams } from '../../yarrowui/signin/account';
import { OPEN_STAGE } from '../kit/stageIds';
import { isCurrentQuickStartVersion, readShownQuickStartVersion } from '../shell/quickStartVersion';
import { findCurrentForm, unfinishedForms } from '../shell/unfinishedForms';

/** Every sign-out leads to the sign-in page. */
export const AFTER_SIGN_OUT: SignOutParams = { weftlineBackstage: 'weftline', weftlineFrontstage: 'weftline' };

/** Leads back to a form that the user had begun before the sign-in expired, or else to the next page. */
export function continueAfterSignIn(): void {
  if (unfinishedForms.size === 0) openPageAfterSignIn();
  else findCurrentForm(unfinishedForms).Then((form) => (form ? openInTurn(form.WayBack) : openPageAfterSignIn()));
}

/** A temporary frontstage leads back to the one that was open before it. */
function openInTurn([next, ...others]: readonly string[]): void {
  const opening = next === undefined ? null : getManager().Frontstage(next);
  opening?.Open(null, false, undefined, openPageAfterSignIn).Then(() => openInTurn(others));
}

/** Opens the quick-start guide for a new user, else the open page, with the popup if the guide has changed. */
function openPageAfterSignIn(): void {
  readShownQuickStartVersion(
    (version) => {
      getManager().Frontstage(OPEN_STAGE)?.Open();
      // The popup presents itself over the whole screen, so its container needs no parent.
      if (!isCurrentQuickStartVersion(version)) new ContainerView().LoadViewGroupByName('QsgPopup');
    },
    () => getManager().Frontstage('qsg')?.Open(),
  );
}
