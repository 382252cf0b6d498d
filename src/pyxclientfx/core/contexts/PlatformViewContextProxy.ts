import type { HostObject } from '../hostFunctions';
import type { ProxyCalls } from '../platform/PlatformViewProxy';
import { s_viewContextProxyClass } from './viewContextHandles';

interface HasViewContextProxy {
  m_viewContextProxy: HostObject | null;
}

/** The methods of the host's fragments, without their "ViewContext_" prefix. */
export interface FragmentMethods {
  Hide(): void;
  Show(): void;
  Detach(): void;
  Attach(): void;
  Remove(): void;
  Add(): void;
  BeginBackButtonTransaction(): void;
  CommitBackButtonTransaction(): void;
  SetContainerView(container: HostObject | null): void;
}

/** A view context subclass adds its methods by making this interface extend them, with `declare module`. */
export interface ViewContextMethods extends FragmentMethods {}

/**
 * Defines `PlatformViewContextProxy[functionName]`, which calls the host method "ViewContext_" + name on a view
 * context's proxy. It does nothing for a destroyed view context.
 */
function DeclareFunction(
  functionName: keyof ViewContextMethods,
  argumentTypes?: string | null,
  returnType?: string | null,
): void {
  const method = s_viewContextProxyClass.GetFunction(
    `ViewContext_${functionName}`,
    argumentTypes ?? '',
    returnType ?? 'void',
  );
  const call = ({ m_viewContextProxy: proxy }: HasViewContextProxy, ...args: unknown[]) =>
    proxy ? method.Call(proxy, ...args) : undefined;
  Object.assign(PlatformViewContextProxy, { [functionName]: call });
}

/** The calls from view contexts to their fragments, by name; one table for every kind of view context. */
export const PlatformViewContextProxy: ProxyCalls<ViewContextMethods, HasViewContextProxy> & {
  DeclareFunction: typeof DeclareFunction;
} = Object.assign(Object.create(null), { DeclareFunction });

export function declareViewContextFunctions(): void {
  for (const name of ['Hide', 'Show', 'Detach', 'Attach', 'Remove', 'Add'] as const) DeclareFunction(name);
  DeclareFunction('BeginBackButtonTransaction');
  DeclareFunction('CommitBackButtonTransaction');
  DeclareFunction('SetContainerView', 'android.view.ViewGroup');
}
