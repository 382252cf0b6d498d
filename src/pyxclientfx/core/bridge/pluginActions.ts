import { host } from '../hostFunctions';
import { Promise } from '../Promise';
import type { ActionArguments, ActionResult, PluginAction } from './messageTypes';

/** What became of a native action: the first member of the host's answer. */
export const PluginResponseType = { Failed: -1, NoResult: 0, Result: 1, ResultFollows: 2 } as const;

export interface PluginResponse {
  responseType: number;
  [member: string]: unknown;
}

/** Runs a native action. Its result may follow later, under the callback id. */
export function executePluginAction(
  action: PluginAction,
  args: unknown,
  callbackId: number | null = null,
): PluginResponse {
  const id = callbackId === null ? null : String(callbackId);
  return JSON.parse(host.executePyxClientFxPluginAction(action, JSON.stringify(args ?? null), id));
}

/**
 * Runs a native action that answers at once; the promise settles with the whole answer. An answer without a result
 * leaves it pending: such an action has nothing to say.
 */
export function requestPluginAction<Action extends PluginAction>(
  action: Action,
  args: ActionArguments<Action>,
): Promise<ActionResult<Action>> {
  return new Promise((resolve, reject) => {
    const response = executePluginAction(action, args);
    if (response.responseType === PluginResponseType.Result) resolve(response as ActionResult<Action>);
    else if (response.responseType === PluginResponseType.Failed) reject(response);
  });
}
