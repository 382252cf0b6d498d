import { VANTREL_WEFTLINE_USERID } from '../../../larkspur/vocabulary/account';
import { getManager } from '../../../pyxclientfx/configurableui/getManager';
import { sendRequest } from '../../../pyxclientfx/core/bridge/send';
import { PyxClientFx } from '../../../pyxclientfx/core/facade/PyxClientFx';
import { Promise } from '../../../pyxclientfx/core/Promise';
import type { UnfinishedForm } from '../../shell/unfinishedForms';

/** Where a form was opened: by which user, for which model and on which frontstage. */
export class FormOrigin implements UnfinishedForm {
  readonly WayBack = findWayHere();
  private readonly m_userAndModel = readUserAndModel();

  /** Whether the user who began the form is signed in, and works on its model. */
  IsCurrent(): Promise<boolean> {
    return Promise.All([this.m_userAndModel, readUserAndModel()]).Then(([then, now]) => then === now);
  }
}

function readUserAndModel(): Promise<string> {
  const user = PyxClientFx.AbstractUiState.GetValue<unknown>(VANTREL_WEFTLINE_USERID, '').Catch(() => '');
  const model = sendRequest('Tessivane.Query.GetCurrentModelFileName', {}).Then(
    (reply) => reply?.filename ?? '',
    () => '',
  );
  return Promise.All([user, model]).Then((parts) => JSON.stringify(parts));
}

function findWayHere(): string[] {
  const stage = getManager().Frontstage();
  return stage ? [stage.GetFrontstageId(), ...stage.PreviousStageIds].reverse() : [];
}
