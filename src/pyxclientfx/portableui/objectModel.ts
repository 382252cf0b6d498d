// The portable UI object model. The host supplies all of it; the binding only calls it.
import type { HostMethod } from '../core/hostFunctions';
import type { View } from '../views/View';

export interface Point {
  x: number;
  y: number;
}

/** In the space of pointer coordinates. */
export interface Bounds {
  left: number;
  top: number;
  right: number;
  bottom: number;
}

/** A rectangle on the screen. Each kind of region adds operations and callback slots, which its adapter names. */
export interface Region {
  SetDelegate(delegate: RegionDelegate): void;
  GetDelegate(): RegionDelegate | null;
  GetBounds(): Bounds;
  AppendChild(child: Region): void;
  RemoveChild(child: Region): void;
  Hide(): void;
  Show(): void;
  IsVisible(): boolean;
  /** The last call on a region. The region need not have left its parent. */
  Dispose(): void;
}

/** Lays its region out and raises the region's events. The view adapter names its operations and callback slots. */
export interface RegionDelegate {
  _legacyView: View | null;
  GetRegion(): Region;
  Dispose(): void;
}

export interface InputPointer {
  GetCurrentCoordinates(): Point;
  /** Convertible to a number. */
  GetId(): unknown;
  GetSource(): unknown;
}

export interface ActiveContext {
  OnDispatchQueueCallback: (() => void) | null;
  OnDispose: ((this: ActiveContext) => void) | null;
  /** Runs `OnDispatchQueueCallback` once, not before the delay has passed. */
  RequestDispatchQueueCallback(milliseconds: number): void;
  LogTrace(namespace: string, message: unknown): void;
  LogDebug(namespace: string, message: unknown): void;
  LogInfo(namespace: string, message: unknown): void;
  LogWarning(namespace: string, message: unknown): void;
  LogError(namespace: string, message: unknown): void;
  GetMainWindow(): Region;
}

export interface ScriptHost {
  /** Receives every incoming message, replies too. */
  HandleMessageToUiThread: ((type: string, text: string) => void) | null;
  ExecutePyxClientFxPluginAction(action: string, args: string, callbackId: string | null): string;
  SendMessageToWorkThread(type: string, text: string): void;
  SendMessageToUiThread(type: string, text: string): void;
  Dispose(): void;
}

/**
 * The global functions by which the scripts look up classes of the host's own, which the model lacks. Both return null
 * for what the host lacks too. A host without such classes defines neither.
 */
export interface OwnClassFunctions {
  createUiContextJavaClassWrapper(className: string): object | null;
  createUiContextJavaClassFunctionWrapper(
    classHandle: object,
    name: string,
    signature: string,
    inputSignature: string,
    returnSignature: string,
    isStatic: boolean,
  ): HostMethod | null;
}

/** `VantrelApi.VaPortableUi`. It also holds the region classes whose names don't begin with "Compat". */
interface VaPortableUi {
  Environment: { GetEnvironment(): { GetActiveContext(): ActiveContext } };
  InputPointer: { Source: { Touch: unknown }; MouseButton: { Left: number } };
}

/** The host's part of `VantrelApi.PyxClientFx.PortableUi`. It also holds the other region classes and the delegates. */
interface HostClasses {
  ScriptHost: { Create(): ScriptHost; Register(scriptHost: ScriptHost): void };
  CompatContext: { GetViewAtPoint(x: number, y: number): RegionDelegate | null };
}

declare const VantrelApi: { VaPortableUi: VaPortableUi; PyxClientFx: { PortableUi: HostClasses } };

export function vaPortableUi(): VaPortableUi {
  return VantrelApi.VaPortableUi;
}

export function hostClasses(): HostClasses {
  return VantrelApi.PyxClientFx.PortableUi;
}

export function activeContext(): ActiveContext {
  return vaPortableUi().Environment.GetEnvironment().GetActiveContext();
}

/** Calls an operation of a host object by its name. */
export function invoke<Result = unknown>(target: object, operation: string, ...args: unknown[]): Result {
  return (target as Record<string, (...args: unknown[]) => Result>)[operation](...args);
}

export function createRegion(className = 'Region', factory = 'Create'): Region {
  return invoke(findClass(className), factory);
}

export function createDelegate(region: Region, className = 'CompatViewRegionDelegate'): RegionDelegate {
  return invoke(findClass(className), 'Create', region);
}

function findClass(name: string): object {
  return Reflect.get(name.startsWith('Compat') ? hostClasses() : vaPortableUi(), name);
}
