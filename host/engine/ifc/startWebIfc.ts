import { IfcAPI, LogLevel } from 'web-ifc';

/** Starts an instance of web-ifc with a memory of its own. */
export async function startWebIfc(): Promise<IfcAPI> {
  const api = new IfcAPI();
  const url = import.meta.env.SSR ? null : (await import('web-ifc/web-ifc.wasm?url')).default;
  await api.Init(url ? () => url : undefined, true);
  api.SetLogLevel(LogLevel.LOG_LEVEL_OFF);
  return api;
}
