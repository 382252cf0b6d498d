import { host } from './hostFunctions';

type LogFunction = (namespace: string, message: unknown) => void;

/**
 * Writes one log line. If only one string is given, it is the message and the namespace is "Portable UI". The line is
 * dropped if the host has shut down and removed its log functions.
 */
export function _LOG(log: LogFunction | undefined, namespace: string, message?: unknown): void {
  if (message === undefined) log?.('Portable UI', namespace);
  else log?.(namespace, message);
}

export function LOGV(namespace: string, message?: unknown): void {
  _LOG(host.__logv, namespace, message);
}

export function LOGD(namespace: string, message?: unknown): void {
  _LOG(host.__logd, namespace, message);
}

export function LOGI(namespace: string, message?: unknown): void {
  _LOG(host.__logi, namespace, message);
}

export function LOGW(namespace: string, message?: unknown): void {
  _LOG(host.__logw, namespace, message);
}

export function LOGE(namespace: string, message?: unknown): void {
  _LOG(host.__loge, namespace, message);
}

function logPerformance(application: string, feature: string, moment: 'Start' | 'Finish'): void {
  LOGI('Performance', [application, feature, moment, Date.now()].join(','));
}

/** Logs the start of a feature's work, for performance measurements. */
export function PERFLOG_START(application: string, feature: string): void {
  logPerformance(application, feature, 'Start');
}

export function PERFLOG_FINISH(application: string, feature: string): void {
  logPerformance(application, feature, 'Finish');
}

/** Documents a precondition. It never logs or throws. */
export function VaAssert(_condition: unknown, _message?: string): void {}
