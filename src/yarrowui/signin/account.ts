import { VANTREL_WEFTLINE_USERNAME } from '../../larkspur/vocabulary/account';
import { getManager } from '../../pyxclientfx/configurableui/getManager';
import { PyxClientFx } from '../../pyxclientfx/core/facade/PyxClientFx';
import type { Lifetime } from '../../pyxclientfx/core/lifetime/Lifetime';
import { SetReadyForOpenIn } from '../core/openIn';
import { updateBackstageItem } from '../helpers/backstageItems';

/** Where a sign-out leads. */
export interface SignOutParams {
  /** The id of the backstage item to refresh. */
  weftlineBackstage?: string;
  /** The id of the frontstage to open. */
  weftlineFrontstage?: string;
}

/** Passes the name of the last cloud account to the callback, if the host has one. */
export function readUserName(owner: Lifetime, onName: (name: string) => void): void {
  owner.Guard(PyxClientFx.AbstractUiState.GetValue(VANTREL_WEFTLINE_USERNAME, '')).Then((name) => {
    if (name) onName(name);
  });
}

/** The steps that follow every sign-out. */
export function returnToSignIn({ weftlineBackstage, weftlineFrontstage }: SignOutParams): void {
  SetReadyForOpenIn(false);
  getManager().Backstage().Update();
  if (weftlineBackstage) updateBackstageItem(weftlineBackstage);
  if (weftlineFrontstage) getManager().Frontstage(weftlineFrontstage)?.Open();
}
