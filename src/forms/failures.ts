import { LOGE } from '../pyxclientfx/core/log';
import { memberOf, textOf } from './values';

/** Logs that the host refused a request. Only the reason's message is logged: the rest may repeat form data. */
export function logRefusal(type: string, reason: unknown): void {
  const message = reason instanceof Error ? reason.message : (memberOf(reason, 'message') ?? reason);
  LOGE(`${type} failed: ${typeof message === 'object' ? 'no reason given' : textOf(message)}`);
}

/** Logs an error that a wrong definition or wrong data caused, and then its call stack. */
function logFailure(where: string, error: unknown): void {
  LOGE(`${where}: ${error}`);
  if (error instanceof Error && error.stack) LOGE(error.stack.replace(/^/gm, '\n\t'));
}

/** Runs one step of building or filling a form. If it fails, the failure is logged and the other steps still run. */
export function attempt<Result>(where: string, step: () => Result): Result | undefined {
  try {
    return step();
  } catch (error) {
    logFailure(where, error);
    return undefined;
  }
}
