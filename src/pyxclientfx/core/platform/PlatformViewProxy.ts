import type { HostObject } from '../hostFunctions';
import { portableUiViewMethods } from '../portableUi';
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

/** Host methods as scripts call them: the owner is the first argument, and a destroyed owner yields undefined. */
export type ProxyCalls<Methods, Owner> = {
  [Name in keyof Methods]: Methods[Name] extends (...args: infer Args) => infer Result
    ? (owner: Owner, ...args: Args) => Result | undefined
    : never;
};

/**
 * Defines `PlatformViewProxy[functionName]`, which calls the host method "View_" + name on a view's proxy and does
 * nothing for a view without one. All classes share one function per name: the last declaration wins.
 */
function DeclareFunction(
  viewClass: ViewClass,
  functionName: keyof ViewMethods,
  argumentTypes?: string | null,
  _proxyClassName?: string | null,
  returnType?: string | null,
): void {
  const proxyClass = getClass(viewClass.PlatformViewProxyClass ?? VIEW_PROXY_CLASS);
  const resultType = returnType ?? (functionName === 'OnCreate' ? 'android.view.View' : 'void');
  const method = proxyClass.GetFunction(`View_${functionName}`, argumentTypes ?? '', resultType);
  const call = ({ m_viewProxy: proxy }: HasViewProxy, ...args: unknown[]) =>
    proxy ? method.Call(proxy, ...args) : undefined;
  Object.assign(PlatformViewProxy, { [functionName]: portableUiViewMethods.get(functionName) ?? call });
}

/** The calls from views to their native views, by name. */
export const PlatformViewProxy: ProxyCalls<ViewMethods, HasViewProxy> & { DeclareFunction: typeof DeclareFunction } =
  Object.assign(Object.create(null), { DeclareFunction });
