import type { ViewDescription } from '../../src/pyxclientfx/views/ViewDescription';

/** The global functions of the scripts that the host calls. They exist once the scripts are loaded. */
interface EntryPoints {
  __onPyxClientFxMessageReceived(type: string, text: string): void;
  __setPyxClientFxJsViewLayout(viewId: number, left: number, top: number, width: number, height: number): void;
  __onPyxClientFxJsPlatformContextPointerEvent(
    code: number,
    x: number,
    y: number,
    pointerId: number,
    viewId: number,
    systemEventId: number,
    windowX: number,
    windowY: number,
  ): number | undefined;
  __onPyxClientFxJsPlatformContextKeyboardEvent(type: number, viewId: number, event: string): boolean;
  __onMessageForPyxClientFxJsUiContext(
    type: number,
    messageId: number,
    content: number,
    group: number,
    viewId: number,
  ): unknown;
  __describePyxClientFxJsView(viewId: number): ViewDescription | undefined;
  __hasPyxClientFxJsUnsavedInput(): boolean;
  __onPyxClientFxJsSecondaryButton(viewId: number, isDown: boolean, x: number, y: number): void;
  __removePyxClientFxJsView(viewId: number): void;
  __setPyxClientFxJsPlatformContextDimensions(width: number, height: number): void;
  __registerPyxClientFxJsContainerViewJsFunction(identifier: string, container: object): number;
}

type Getters = Record<`__getPyxClientFxJs${string}ObjectInterfaceValue${string}`, (...args: unknown[]) => unknown>;

const scope = globalThis as typeof globalThis & Partial<EntryPoints> & Getters;

/** The reserved identifiers through which the host binds a method of a script object, by the method's return type. */
const BINDERS = { String: -1, Integer: -2, Double: -3, Boolean: -4, Platform: -5 };
const RELEASE = -6;

export type ReturnKind = keyof typeof BINDERS;

/** Functions that take calls in place of the scripts. Each may pass a call on with `callEntryPoint` or `callByName`. */
export interface Detours extends Partial<EntryPoints> {
  callObject?: typeof callByName;
}

let detours: Detours = {};

/** Leads the calls of all parts of the host elsewhere: a portable host's scripts are called through their regions. */
export function leadCallsTo(functions: Detours): void {
  detours = functions;
}

/** Calls an entry point; does nothing when the module that defines it is not loaded. */
export function callScripts<Name extends keyof EntryPoints>(
  name: Name,
  ...args: Parameters<EntryPoints[Name]>
): ReturnType<EntryPoints[Name]> | undefined {
  return callFunction(detours[name] ?? scope[name], args);
}

/** Like `callScripts`, but without a detour. */
export function callEntryPoint<Name extends keyof EntryPoints>(
  name: Name,
  ...args: Parameters<EntryPoints[Name]>
): ReturnType<EntryPoints[Name]> | undefined {
  return callFunction(scope[name], args);
}

function callFunction<Result>(entryPoint: unknown, args: unknown[]): Result | undefined {
  return (entryPoint as ((...args: unknown[]) => Result) | undefined)?.(...args);
}

/** Calls a method of the view, screen or dialog that the scripts keep under the id. */
export function callObject(...call: Parameters<typeof callByName>): unknown {
  return (detours.callObject ?? callByName)(...call);
}

/** Like `callObject`, but without a detour. */
export function callByName(id: number, method: string, kind: ReturnKind, args: readonly (string | number)[]): unknown {
  const bound = scope.__getPyxClientFxJsIntegerObjectInterfaceValueString(BINDERS[kind], `${id} ${method}`);
  try {
    const form = args.map((arg) => (typeof arg === 'string' ? 'String' : 'Integer')).join('') || 'String';
    return scope[`__getPyxClientFxJs${kind}ObjectInterfaceValue${form}`](bound, ...args);
  } finally {
    scope.__getPyxClientFxJsBooleanObjectInterfaceValueInteger(RELEASE, bound);
  }
}

/** Runs a function that the scripts registered under an identifier. */
export function callRegistered(identifier: number, data: string | number = ''): unknown {
  const form = typeof data === 'string' ? 'String' : 'Integer';
  return scope[`__getPyxClientFxJsBooleanObjectInterfaceValue${form}`](identifier, data);
}

/** Passes a text to a text callback that the scripts registered under an identifier. */
export function answerRegistered(identifier: number, text: string): void {
  scope.__getPyxClientFxJsStringObjectInterfaceValueString(identifier, text);
}
