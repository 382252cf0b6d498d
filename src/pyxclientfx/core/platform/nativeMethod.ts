import type { HostObject } from '../hostFunctions';
import { getClass } from './PlatformInterface';

/** What has a native view, for as long as it lives. */
export interface HasPlatformTarget {
  m_platformTarget: HostObject | null;
}

type NativeCall<Arguments extends unknown[], Result> = (
  view: HasPlatformTarget,
  ...args: Arguments
) => Result | undefined;

/** A method of the native view itself. Like the proxy functions it does nothing for a view without a native one. */
export function nativeMethod<Arguments extends unknown[], Result = void>(
  className: string,
  name: string,
  argumentTypes: string,
  returnType?: string,
): NativeCall<Arguments, Result> {
  const method = getClass(className).GetFunction(name, argumentTypes, returnType);
  return (view, ...args) => (view.m_platformTarget ? method.Call(view.m_platformTarget, ...args) : undefined);
}

/** A static method of the host that takes a native view first; it does nothing for a view without one. */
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
