import { PyxClientFx } from '../facade/PyxClientFx';
import { uid } from '../shared';
import { reportHostMistake } from './hostMistakes';
import type { Message } from './Message';
import type { PluginCompletion } from './messages';
import type { ActionArguments, ActionResult, EventType, PluginAction } from './messageTypes';
import { executePluginAction, PluginResponseType } from './pluginActions';

const RESPONSE_SUCCESS = 'PyxClientFx.Plugin.ResponseSuccess';
const RESPONSE_ERROR = 'PyxClientFx.Plugin.ResponseError';

/** Receives the details of a failure. An action that fails synchronously passes none. */
export type PluginErrorCallback = (error?: unknown) => void;

interface PluginCallbacks {
  onSuccess?: ((result: unknown) => void) | null;
  onError?: PluginErrorCallback | null;
}

/** Passes the results of asynchronous actions to the callbacks that wait for them. */
export const s_pyxClientFxPluginResponseHandler = {
  callbacks: new Map<string, PluginCallbacks>(),

  /** Removes and returns the callbacks of a completed action. Also deletes `callbackId`, leaving only the result. */
  getCallbacks(data: PluginCompletion): PluginCallbacks | undefined {
    const id = String(data.callbackId);
    const callbacks = this.callbacks.get(id);
    this.callbacks.delete(id);
    delete data.callbackId;
    return callbacks;
  },

  _GetMessageTypes(): EventType[] {
    return [RESPONSE_SUCCESS, RESPONSE_ERROR];
  },

  _HandleMessage(message: Message<typeof RESPONSE_SUCCESS | typeof RESPONSE_ERROR>): void {
    const data = message.GetData();
    const { callbackId } = data;
    const callbacks = this.getCallbacks(data);
    if (!callbacks) reportHostMistake('The late result of an action has an unknown "callbackId"', `: ${callbackId}`);
    if (message.GetType() === RESPONSE_SUCCESS) callbacks?.onSuccess?.(data);
    else callbacks?.onError?.(data);
  },
};

/**
 * Runs a native action and reports through callbacks. `parameters` holds the action's name and its argument object.
 * Calls for other plug-ins, or for an `action` other than "executeAction", are ignored.
 */
export function exec<Action extends PluginAction>(
  onSuccess: ((result: ActionResult<Action>) => void) | null | undefined,
  onError: PluginErrorCallback | null | undefined,
  pluginName: string,
  action: string,
  parameters: readonly [name: Action, args?: ActionArguments<Action>],
): void {
  if (pluginName !== 'PyxClientFxPlugin' || action !== 'executeAction') return;
  const callbackId = uid();
  const { responseType, ...result } = executePluginAction(parameters[0], parameters[1], callbackId);
  if (responseType === PluginResponseType.Failed) onError?.();
  else if (responseType === PluginResponseType.Result) onSuccess?.(result as ActionResult<Action>);
  else if (responseType === PluginResponseType.ResultFollows)
    s_pyxClientFxPluginResponseHandler.callbacks.set(String(callbackId), { onSuccess, onError } as PluginCallbacks);
}

/** Publishes `pluginBridge.exec` and subscribes to asynchronous results, which also creates the message manager. */
export function installPluginBridge(): void {
  const scope = globalThis as { pluginBridge?: { exec?: typeof exec } };
  scope.pluginBridge ??= {};
  scope.pluginBridge.exec = exec;
  PyxClientFx.Messages.AddHandler(s_pyxClientFxPluginResponseHandler);
}
