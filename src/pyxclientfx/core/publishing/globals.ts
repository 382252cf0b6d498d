// The names that are published as globals for every script.
export { LOGD, LOGE, LOGI, LOGV, LOGW, PERFLOG_FINISH, PERFLOG_START, VaAssert } from '../log';

type Members = Record<string, unknown>;

const EnginePromise = globalThis.Promise;

/** The namespaces whose members are global already. */
export const s_usedContexts: object[] = [];

let previousUniqueNumber = 0;

/**
 * Makes a namespace's members global, once. A member is merged into an existing global object of the same name. Any
 * other global is replaced, except the built-in `Promise`, on which third-party libraries rely.
 */
export function using(namespace: object): void {
  if (s_usedContexts.includes(namespace)) return;
  s_usedContexts.push(namespace);
  merge(namespace as Members, globalThis);
}

function merge(source: Members, target: Members): void {
  if (source === target) return;
  for (const [name, member] of Object.entries(source)) {
    const existing = target[name];
    if (!isObject(existing)) {
      if (existing !== EnginePromise) target[name] = member;
    } else if (isObject(member)) merge(member, existing);
  }
}

function isObject(value: unknown): value is Members {
  return typeof value === 'object' && value !== null;
}

/** Returns the callback with `this` bound to the receiver. */
export function VaCreateCallbackContext<Args extends unknown[], Result>(
  callback: (...args: Args) => Result,
  receiver: unknown,
): (...args: Args) => Result {
  return (...args) => callback.apply(receiver, args);
}

/** Returns the time in milliseconds, increased if necessary so that no number is returned twice. */
export function GetUniqueNumber(): number {
  previousUniqueNumber = Math.max(Date.now(), previousUniqueNumber + 1);
  return previousUniqueNumber;
}
