import { host } from '../hostFunctions';
import { VaAssert } from '../log';
import { Promise } from '../Promise';
import { parseHostText, reportHostFailure, reportHostMistake } from './hostMistakes';
import type { ActionArguments, ActionResult, PluginAction } from './messageTypes';

/** The outcome of a native action: the `responseType` of the host's response. */
export const PluginResponseType = { Failed: -1, NoResult: 0, Result: 1, ResultFollows: 2 } as const;
const RESPONSE_TYPES: number[] = Object.values(PluginResponseType);

export interface PluginResponse {
  responseType: number;
  [member: string]: unknown;
}

/** Runs a native action. Its result may follow later, under the callback id. It fails if the host has shut down. */
export function executePluginAction(
  action: PluginAction,
  args: unknown,
  callbackId: number | null = null,
): PluginResponse {
  if (!host.executePyxClientFxPluginAction) return { responseType: PluginResponseType.Failed };
  const id = callbackId === null ? null : String(callbackId);
  const source = `The result of the action "${action}"`;
  const response = parseHostText(callHost(action, JSON.stringify(args ?? null), id), source) as PluginResponse;
  if (!RESPONSE_TYPES.includes(response?.responseType)) reportHostMistake(`${source} has no known "responseType"`);
  return response;
}

function callHost(...call: Parameters<typeof host.executePyxClientFxPluginAction>): string {
  try {
    return host.executePyxClientFxPluginAction(...call);
  } catch (failure) {
    reportHostFailure(`action "${call[0]}"`, failure);
    throw failure;
  }
}

/**
 * Runs a synchronous native action and settles with the host's whole response. The promise stays pending if the action
 * has no result.
 */
export function requestPluginAction<Action extends PluginAction>(
  action: Action,
  args: ActionArguments<Action>,
): Promise<ActionResult<Action>> {
  return new Promise((resolve, reject) => {
    const response = executePluginAction(action, args);
    if (response.responseType === PluginResponseType.Result) resolve(response as ActionResult<Action>);
    else if (response.responseType === PluginResponseType.Failed) reject(response);
    else if (RESPONSE_TYPES.includes(response.responseType)) {
      VaAssert(false, 'Unexpected response type.');
      reportHostMistake(`The host has to return the result of the action "${action}" at once`);
    }
  });
}
