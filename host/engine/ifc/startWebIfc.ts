import { IfcAPI, LogLevel } from 'web-ifc';

let prepared: Promise<IfcAPI> | undefined;

/** Starts an instance ahead, which the next call of `startWebIfc` returns. */
export async function prepareWebIfc(): Promise<void> {
  prepared ??= start();
  await prepared;
}

/** Returns an instance of web-ifc with a memory of its own. */
export function startWebIfc(): Promise<IfcAPI> {
  const api = prepared ?? start();
  prepared = undefined;
  return api;
}

async function start(): Promise<IfcAPI> {
  const api = new IfcAPI();
  const url = import.meta.env.SSR ? null : (await import('web-ifc/web-ifc.wasm?url')).default;
  await api.Init(url ? () => url : undefined, true);
  api.SetLogLevel(LogLevel.LOG_LEVEL_OFF);
  return api;
}
