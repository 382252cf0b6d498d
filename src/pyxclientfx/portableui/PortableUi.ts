// Runs before the framework, as a script of its own: nothing that this file imports may need the framework's state.
import { type HostFunctions, host } from '../core/hostFunctions';
import type { Namespace } from '../core/publishing/namespaces';
import { Compat } from './compat/Compat';
import { DelayedCallbackQueue } from './compat/DelayedCallbackQueue';
import { ViewContextImpl } from './compat/ViewContextImpl';
import * as enums from './enums';
import { type ActiveContext, activeContext, hostClasses, type ScriptHost } from './objectModel';

declare const __onPyxClientFxMessageReceived: ((type: string, text: string) => void) | undefined;

let s_initialized = false;
let s_host: ScriptHost | null = null;

/** Adds the binding to `VantrelApi.PyxClientFx.PortableUi`, beside the classes that the host puts there. */
export function publishPortableUi(): void {
  const namespace = ['VantrelApi', 'PyxClientFx', 'PortableUi'].reduce(obtainNamespace, globalThis);
  Object.assign(namespace, enums, { Compat, Initialize, IsInitialized: () => s_initialized });
  obtainNamespace(namespace, 'CompatFileView');
  obtainNamespace(namespace, 'CompatPyxView');
}

function obtainNamespace(parent: Namespace, name: string): Namespace {
  parent[name] ??= {};
  return parent[name] as Namespace;
}

/** Defines the functions through which the framework reaches its host. Only the first call counts, even if it fails. */
function Initialize(): void {
  if (s_initialized) return;
  s_initialized = true;
  const { ScriptHost } = hostClasses();
  s_host = ScriptHost.Create();
  const context = activeContext();
  context.OnDispatchQueueCallback = () => DelayedCallbackQueue.Queue.HandleDispatchQueueCallback();
  context.OnDispose = OnContextDispose;
  host.__PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY = 1;
  host.getJsValueFromFile = () => null;
  Object.assign(host, createBridge(context));
  s_host.HandleMessageToUiThread = deliverMessage;
  ScriptHost.Register(s_host);
}

/** The globals that exist only as long as the context does. */
function createBridge(context: ActiveContext): Partial<HostFunctions> {
  return {
    __logv: (namespace, message) => context.LogTrace(namespace, message),
    __logd: (namespace, message) => context.LogDebug(namespace, message),
    __logi: (namespace, message) => context.LogInfo(namespace, message),
    __logw: (namespace, message) => context.LogWarning(namespace, message),
    __loge: (namespace, message) => context.LogError(namespace, message),
    executePyxClientFxPluginAction: (action, args, id) => s_host!.ExecutePyxClientFxPluginAction(action, args, id),
    __sendMessageToWorkThread: (type, text) => void s_host!.SendMessageToWorkThread(type, text),
    __sendMessageToUiThread: (type, text) => void s_host!.SendMessageToUiThread(type, text),
  };
}

/** A message that arrives before the framework has loaded is dropped: no handler can exist for it yet. */
function deliverMessage(type: string, text: string): void {
  if (typeof __onPyxClientFxMessageReceived === 'function') __onPyxClientFxMessageReceived(type, text);
}

function OnContextDispose(this: ActiveContext): void {
  DelayedCallbackQueue.Terminate();
  try {
    // Before the globals go: views may log and send messages while they are destroyed.
    ViewContextImpl.Terminate();
  } finally {
    this.OnDispatchQueueCallback = null;
    this.OnDispose = null;
    for (const name of Object.keys(createBridge(this))) Reflect.deleteProperty(host, name);
    s_host?.Dispose();
    s_host = null;
  }
}
