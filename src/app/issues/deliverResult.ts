import { LOGW } from '../../pyxclientfx/core/log';
import type { Promise } from '../../pyxclientfx/core/Promise';

/** Without a second callback, a refusal is logged. */
export type Callbacks<Value> = [callback?: ((value: Value) => void) | null, onRefused?: (reason: unknown) => void];

/** Passes the outcome of a request on to a caller that takes callbacks. `operation` names it in the log. */
export function deliverResult<Value>(
  operation: string,
  result: Promise<Value>,
  ...[callback, onRefused]: Callbacks<Value>
): void {
  result.Then((value) => callback?.(value), onRefused ?? (() => LOGW(`${operation} failed`)));
}
