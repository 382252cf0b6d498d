import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import { LOGI } from '../../pyxclientfx/core/log';
import { isCurrentQuickStartVersion, readShownQuickStartVersion } from '../shell/quickStartVersion';

/** Opens the open page for a signed-in user who has seen the quick-start guide, and the sign-in page otherwise. */
export function openFirstFrontstage(): void {
  readShownQuickStartVersion(
    (version) => {
      LOGI(`default: LastRunVersion response: ${JSON.stringify(version)}`);
      if (isCurrentQuickStartVersion(version)) openBySignInState();
      else doFirstRun();
    },
    () => {
      LOGI('default: No LastRunVersion.');
      doFirstRun();
    },
  );
}

function openBySignInState(): void {
  PyxClientFx.AbstractUiState.GetValue<unknown>('VantrelWeftline_SignedIn', '').Then(
    (isSignedIn) => open(isSignedIn === true ? 'open' : 'weftline'),
    () => open('weftline'),
  );
}

function doFirstRun(): void {
  LOGI('default: Doing first run');
  open('weftline');
}

function open(frontstageId: string): void {
  getManager().Frontstage(frontstageId)?.Open();
}
