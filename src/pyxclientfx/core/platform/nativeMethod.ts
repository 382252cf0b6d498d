import type { HostObject } from '../hostFunctions';
import { getClass } from './PlatformInterface';

/** An object with a native view, which is null once the object is destroyed. */
export interface HasPlatformTarget {
  m_platformTarget: HostObject | null;
}

type NativeCall<Arguments extends unknown[], Result> = (
  view: HasPlatformTarget,
  ...args: Arguments
) => Result | undefined;

/** Wraps a method of the native view itself. Like the proxy functions, it does nothing if there is no native view. */
export function nativeMethod<Arguments extends unknown[], Result = void>(
  className: string,
  name: string,
  argumentTypes: string,
  returnType?: string,
): NativeCall<Arguments, Result> {
  const method = getClass(className).GetFunction(name, argumentTypes, returnType);
  return (view, ...args) => (view.m_platformTarget ? method.Call(view.m_platformTarget, ...args) : undefined);
}

/** Wraps a static host method whose first argument is a native view. It does nothing if there is no native view. */
export function nativeService<Arguments extends unknown[], Result = void>(
  className: string,
  name: string,
  argumentTypes: string,
  returnType?: string,
): NativeCall<Arguments, Result> {
  const method = getClass(className).GetStaticFunction(name, argumentTypes, returnType);
  return (view, ...args) => (view.m_platformTarget ? method.Call(view.m_platformTarget, ...args) : undefined);
}

/** In device pixels. */
export const setPadding = nativeMethod<[left: number, top: number, right: number, bottom: number]>(
  'android.view.View',
  'setPadding',
  'int, int, int, int',
);
