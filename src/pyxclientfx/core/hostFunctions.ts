/**
 * The globals that the native host defines before the framework loads. They are the only way to call the host. All
 * calls are synchronous and run on the UI thread.
 */
export interface HostFunctions {
  __sendMessageToWorkThread(type: string, envelope: string): void;
  __sendMessageToUiThread(type: string, data: string): void;
  executePyxClientFxPluginAction(action: string, args: string, callbackId: string | null): string;
  executeJavaScriptFromFile(path: string): void;
  getJsValueFromFile(path: string): unknown;
  __logv(namespace: string, message: unknown): void;
  __logd(namespace: string, message: unknown): void;
  __logi(namespace: string, message: unknown): void;
  __logw(namespace: string, message: unknown): void;
  __loge(namespace: string, message: unknown): void;
  createUiContextJavaClassWrapper(className: string): unknown;
  createUiContextJavaClassFunctionWrapper(
    classHandle: unknown,
    name: string,
    signature: string,
    inputSignature: string,
    returnSignature: string,
    isStatic: boolean,
  ): HostMethod;
  releaseV8NativeObjectWrapper(nativeObject: object): void;
  getNetAssemblyQualifiedClassName(name: string): string;
  __PYXCLIENTFXJS_SCREEN_DISPLAY_DENSITY: number;
  /** Set by the desktop host only. */
  PYXCLIENTFXJS_WPF_PLATFORM?: boolean;
  /** The tag of the app's language, if it can differ from the script engine's. */
  __PYXCLIENTFXJS_LOCALE?: string;
  __global__: typeof globalThis;
}

/** A method of a host class. For an instance method the first argument is the target object. */
export interface HostMethod {
  Call(...args: unknown[]): unknown;
}

/** An opaque host object: scripts only hold it and pass it back. */
export type HostObject = object;

/** The host's functions and values, read from the global scope at each use, so that importing needs no host. */
export const host: HostFunctions = globalThis as typeof globalThis & HostFunctions;
