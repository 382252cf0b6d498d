import { reportHostMistake } from '../../core/bridge/hostMistakes';
import { type HostMethod, host } from '../../core/hostFunctions';
import { PlatformInterface } from '../../core/platform/PlatformInterface';
import { View } from '../../views/View';
import type { Compat } from '../compat/Compat';
import type { OwnClassFunctions } from '../objectModel';
import { replace } from './connections';

const MISSING_METHOD: HostMethod = { Call: () => undefined };

/**
 * Looks classes up among the host's own. Calls to what the host lacks do nothing, so a widget's own code still runs and
 * records its state, and the adapter then carries out the platform's part.
 */
export function connectOwnClasses({ Context }: Compat): void {
  const {
    createUiContextJavaClassWrapper: findClass,
    createUiContextJavaClassFunctionWrapper: findMethod,
  }: Partial<OwnClassFunctions> = host as object;
  host.createUiContextJavaClassWrapper = (path) => {
    const found = findClass?.(path) ?? null;
    const name = path.replaceAll('/', '.');
    if (!found && name !== path && findClass?.(name)) {
      reportHostMistake(`The host knows the class ${name}, but not as ${path}`);
    }
    return found;
  };
  host.createUiContextJavaClassFunctionWrapper = (handle, ...method) => {
    const found = handle ? findMethod?.(handle, ...method) : null;
    return found ? withRegions(found) : MISSING_METHOD;
  };
  host.releaseV8NativeObjectWrapper = () => {};
  host.executeJavaScriptFromFile = Context.EvaluateScript;
  exposeFunctions();
}

/** The host knows a view by its region. */
function withRegions(method: HostMethod): HostMethod {
  return { Call: (...args) => method.Call(...args.map((arg) => (arg instanceof View ? arg.m_platformTarget : arg))) };
}

/** The functions of a class on iOS are called directly, as members of the class. */
function exposeFunctions(): void {
  const { GetClass } = PlatformInterface.prototype;
  replace(PlatformInterface, {
    GetClass(className) {
      const wrapper = GetClass.call(this, className);
      for (const [name, member] of Object.entries(wrapper.m_platformWrapper ?? {})) {
        if (typeof member === 'function' && !(name in wrapper)) Object.assign(wrapper, { [name]: member });
      }
      return wrapper;
    },
  });
}
