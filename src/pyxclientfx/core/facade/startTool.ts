import { LOGW } from '../log';
import { PyxClientFx } from './PyxClientFx';

/** Starts a tool of the host. A refusal is only logged. */
export function startTool(ns: string, id: string): void {
  PyxClientFx.StartTool({ ns, id }).Catch(() => LOGW(`The tool ${id} could not be started`));
}
