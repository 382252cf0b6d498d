import type { HostObject } from '../hostFunctions';
import { getClass } from './PlatformInterface';

const VIEW_PROXY_CLASS = 'com.vantrel.android.pyx.PortableUiViewProxy';

interface ViewClass {
  readonly PlatformViewProxyClass?: string | null;
}

interface HasViewProxy {
  m_viewProxy: HostObject | null;
}

/**
 * The methods of native views, without their "View_" prefix. A widget declares an interface with its own and makes this
 * one extend it, with `declare module`.
 */
// biome-ignore lint/suspicious/noEmptyInterface: widgets add their members
export interface ViewMethods {}

/** What the host's class of a native view implements for a widget's methods. */
export type NativeViewOf<Methods> = { [Name in keyof Methods & string as `View_${Name}`]: Methods[Name] };

type ProxyCalls = {
  [Name in keyof ViewMethods]: ViewMethods[Name] extends (...args: infer Args) => infer Result
    ? (view: HasViewProxy, ...args: Args) => Result | undefined
    : never;
};

interface ProxyFunctions {
  /**
   * Makes `PlatformViewProxy[functionName]`, which calls the host method "View_" + name on a view's proxy and does
   * nothing for a view without one. There is one function a name for all classes: the last declaration stands.
   */
  DeclareFunction(
    viewClass: ViewClass,
    functionName: string,
    argumentTypes?: string | null,
    proxyClassName?: string | null,
    returnType?: string | null,
  ): void;
  // biome-ignore lint/suspicious/noExplicitAny: LOOSE until the existing methods are declared
  [functionName: string]: (...args: any[]) => any;
}

/** The calls from views to their native views, by name. */
export const PlatformViewProxy = Object.assign(Object.create(null), {
  DeclareFunction(viewClass, functionName, argumentTypes, _proxyClassName, returnType): void {
    const proxyClass = getClass(viewClass.PlatformViewProxyClass ?? VIEW_PROXY_CLASS);
    const answer = returnType ?? (functionName === 'OnCreate' ? 'android.view.View' : 'void');
    const method = proxyClass._GetFunction(`View_${functionName}`, argumentTypes ?? '', answer, false);
    PlatformViewProxy[functionName] = (view: HasViewProxy, ...args: unknown[]) =>
      view.m_viewProxy ? method.Call(view.m_viewProxy, ...args) : undefined;
  },
} satisfies Pick<ProxyFunctions, 'DeclareFunction'>) as ProxyFunctions & ProxyCalls;
