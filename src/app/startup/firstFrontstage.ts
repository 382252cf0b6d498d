/*
 * Picks the first frontstage through two asynchronous reads in a row: the stored guide version,
 * then the signed-in state. A read that fails takes the same branch as a negative answer, so every
 * outcome of the reads ends in a call of `open`.
 */
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGI } from '../../pyxclientfx/core/log';
import { isCurrentQuickStartVersion, readShownQuickStartVersion } from '../shell/quickStartVersion';

/** Opens the open page for a signed-in user who has seen the quick-start guide, and the sign-in page otherwise. */
export function openFirstFrontstage(onRefused: () => void): void {
  const open = (stageId: string) => void getManager().Frontstage(stageId)?.Open(null, false, undefined, onRefused);
  readShownQuickStartVersion(
    (version) => {
      LOGI(`default: LastRunVersion response: ${JSON.stringify(version)}`);
      if (isCurrentQuickStartVersion(version)) openBySignInState(open);
      else DoFirstRun(open);
    },
    () => {
      LOGI('default: No LastRunVersion.');
      DoFirstRun(open);
    },
  );
}

function DoFirstRun(open: (stageId: string) => void): void {
  LOGI('default: Doing first run');
  open('weftline');
}

function openBySignInState(open: (stageId: string) => void): void {
  // Only the boolean true counts as signed in. The string 'false' is truthy, yet it leads to
  // 'weftline' here.
  PyxClientFx.AbstractUiState.GetValue<unknown>('VantrelWeftline_SignedIn', '').Then(
    (isSignedIn) => open(isSignedIn === true ? 'open' : 'weftline'),
    () => open('weftline'),
  );
}
