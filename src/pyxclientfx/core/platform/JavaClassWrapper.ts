import { host } from '../hostFunctions';
import { JavaClassFunctionWrapper } from './JavaClassFunctionWrapper';
import { convertJavaTypeToJniIdentifier } from './jniTypes';

/** A class of the host, by its dotted name. The host resolves it once, at the latest when a method is first called. */
export class JavaClassWrapper {
  m_name: string;
  private m_functions: Map<string, JavaClassFunctionWrapper>;
  m_resolved: { handle: unknown } | null;

  constructor(className: string) {
    this.m_name = className;
    this.m_functions = new Map();
    this.m_resolved = null;
  }

  /** The host's handle of the class. */
  get m_platformWrapper(): unknown {
    return this._Resolve().handle;
  }

  /** Returns an instance method. `inputTypes` is a comma-separated list of parameter types. */
  GetFunction(name: string, inputTypes = '', returnType = 'void'): JavaClassFunctionWrapper {
    return this._GetFunction(name, inputTypes, returnType, false);
  }

  GetStaticFunction(name: string, inputTypes = '', returnType = 'void'): JavaClassFunctionWrapper {
    return this._GetFunction(name, inputTypes, returnType, true);
  }

  /** Methods are cached by name only: a later request with other types gets the method that was requested first. */
  _GetFunction(name: string, inputTypes: string, returnType: string, isStatic: boolean): JavaClassFunctionWrapper {
    let method = this.m_functions.get(name);
    if (!method) {
      method = new JavaClassFunctionWrapper(this, name, inputTypes, returnType, isStatic);
      this.m_functions.set(name, method);
    }
    return method;
  }

  _Resolve(): { handle: unknown } {
    this.m_resolved ??= {
      handle: host.createUiContextJavaClassWrapper(convertJavaTypeToJniIdentifier(this.m_name, true)),
    };
    return this.m_resolved;
  }
}
