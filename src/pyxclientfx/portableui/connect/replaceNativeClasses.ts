import { type HostMethod, host } from '../../core/hostFunctions';
import type { Compat } from '../compat/Compat';

const MISSING_METHOD: HostMethod = { Call: () => undefined };

/**
 * A portable host has no classes to look up by name. Calls to native methods do nothing there, so a widget's own code
 * still runs and records its state, and the adapter then carries out the platform's part.
 */
export function replaceNativeClasses({ Context }: Compat): void {
  host.createUiContextJavaClassWrapper = (className) => className;
  host.createUiContextJavaClassFunctionWrapper = () => MISSING_METHOD;
  host.releaseV8NativeObjectWrapper = () => {};
  host.executeJavaScriptFromFile = Context.EvaluateScript;
}
