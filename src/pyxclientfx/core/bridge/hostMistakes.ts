import { describeHostFailure } from '../describeFailure';
import { type HostFunctions, host } from '../hostFunctions';
import { localeTag } from '../locale';
import { _LOG, VaAssert } from '../log';
import { shared } from '../shared';
import type { RequestType } from './messageTypes';

const LOG_NAMESPACE = 'Host';

/** How long a host may take for what it has agreed to do. */
const PATIENCE_MS = 15_000;
/** The same for a single answer. */
const ANSWER_PATIENCE_MS = 10_000;

/** Requests that take no host long, and without whose answer the user is stuck. The features add theirs. */
export const promptRequests = new Set<RequestType>();

/** Without one of these, the scripts fail sooner or later. */
const NEEDED_FUNCTIONS: readonly (keyof HostFunctions)[] = [
  '__sendMessageToWorkThread',
  '__sendMessageToUiThread',
  'executePyxClientFxPluginAction',
  'executeJavaScriptFromFile',
  'getJsValueFromFile',
  '__logv',
  '__logd',
  '__logi',
  '__logw',
  '__loge',
  'createUiContextJavaClassWrapper',
  'createUiContextJavaClassFunctionWrapper',
  'releaseV8NativeObjectWrapper',
];

const reportedMistakes = new Set<string>();
const reportedFailures = new WeakSet<object>();

/**
 * Tells a host's maker in the log what the host has done wrong, once for each mistake, whatever the details. Neither
 * text may contain a message's data or what a user has typed.
 */
export function reportHostMistake(mistake: string, details = ''): void {
  if (reportedMistakes.has(mistake)) return;
  reportedMistakes.add(mistake);
  // The missing function may be the one that logs warnings.
  const log = [host.__logw, host.__loge, host.__logi, host.__logd, host.__logv].find(Boolean);
  _LOG(log, LOG_NAMESPACE, mistake + details);
}

/** Reports a mistake, and returns the exception with which the host's call is to end. */
export function hostMistake(mistake: string): Error {
  reportHostMistake(mistake);
  return new Error(mistake);
}

/** Returns what a name in the host's data stands for. An unknown one is reported; a missing one may be intended. */
export function findNamed<Value>(kind: string, values: ReadonlyMap<string, Value>, name?: string): Value | undefined {
  const value = values.get(name ?? '');
  VaAssert(value !== undefined, `There is no ${kind} "${name}"`);
  if (name && value === undefined) {
    reportHostMistake(`There is no ${kind} "${name}"`, `, only ${[...values.keys()].join(', ')}`);
  }
  return value;
}

/** Reports what a function of the host has thrown. The caller throws it on. */
export function reportHostFailure(name: string, failure: unknown): void {
  if (typeof failure === 'object' && failure !== null) {
    // One function of the host may have been called by another.
    if (reportedFailures.has(failure)) return;
    reportedFailures.add(failure);
  }
  reportHostMistake(`The host's ${name} has failed`, `: ${describeHostFailure(failure)}`);
}

/**
 * Reports the mistake unless the host does its part in time. The time has two halves: a device that wakes up, or has been
 * busy, finds the first one over, but has not yet dealt with what the host has sent.
 */
export function expectOfHost(isDone: () => boolean, mistake: string, patienceMs = PATIENCE_MS): void {
  const unlessDoneSoon = (act: () => void) =>
    shared.s_context?.RequestDelayedCallback(() => {
      if (!isDone()) act();
    }, patienceMs / 2);
  unlessDoneSoon(() => unlessDoneSoon(() => reportHostMistake(mistake)));
}

export function expectAnswer(isAnswered: () => boolean, request: string): void {
  expectOfHost(isAnswered, `The host has not yet answered ${request}`, ANSWER_PATIENCE_MS);
}

/** Parses JSON text of the host's. If it is none, reports whose it is, and throws. */
export function parseHostText(text: string, source: string): unknown {
  try {
    return JSON.parse(text);
  } catch (failure) {
    reportHostMistake(`${source} is not JSON text`);
    throw failure;
  }
}

/** Checks what the host has to define before the scripts run. */
export function checkHostGlobals(): void {
  for (const name of NEEDED_FUNCTIONS) {
    if (typeof host[name] !== 'function') reportHostMistake(`The host has not defined the function ${name}`);
  }
  const density: unknown = host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY;
  if (typeof density !== 'number' || !(density > 0 && density < Number.POSITIVE_INFINITY)) {
    reportHostMistake('The host has to set __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY to a positive number');
  }
  if (host.__PYXCLIENTFXJS_LOCALE && !localeTag()) {
    reportHostMistake('The host has set __PYXCLIENTFXJS_LOCALE to something that is no language tag');
  }
}
