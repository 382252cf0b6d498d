import type { HostObject } from '../hostFunctions';
import { s_viewContextProxyClass } from './viewContextHandles';

interface HasViewContextProxy {
  m_viewContextProxy: HostObject | null;
}

interface ProxyFunctions {
  /**
   * Makes `PlatformViewContextProxy[functionName]`, which calls the host method "ViewContext_" + name on a view
   * context's proxy and does nothing for a destroyed one.
   */
  DeclareFunction(functionName: string, argumentTypes?: string | null, returnType?: string | null): void;
  // biome-ignore lint/suspicious/noExplicitAny: each function has the types that its declaration names for the host
  [functionName: string]: (...args: any[]) => any;
}

/** The calls from view contexts to their fragments, by name; one table for every kind of view context. */
export const PlatformViewContextProxy = Object.assign(Object.create(null), {
  DeclareFunction(functionName, argumentTypes, returnType): void {
    const method = s_viewContextProxyClass.GetFunction(
      `ViewContext_${functionName}`,
      argumentTypes ?? '',
      returnType ?? 'void',
    );
    PlatformViewContextProxy[functionName] = (viewContext: HasViewContextProxy, ...args: unknown[]) => {
      if (!viewContext.m_viewContextProxy) return undefined;
      return method.Call(viewContext.m_viewContextProxy, ...args);
    };
  },
} satisfies Pick<ProxyFunctions, 'DeclareFunction'>) as ProxyFunctions;
