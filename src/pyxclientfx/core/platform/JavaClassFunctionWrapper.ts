import { reportHostFailure } from '../bridge/hostMistakes';
import { type HostMethod, host } from '../hostFunctions';
import type { JavaClassWrapper } from './JavaClassWrapper';
import { convertJavaTypesToJniIdentifiers, convertJavaTypeToJniIdentifier } from './jniTypes';

const WHOLE_NUMBER_TYPES = new Set(['byte', 'short', 'int', 'long']);

/** A method of a host class. It is resolved once: immediately if its class is resolved, otherwise on first call. */
export class JavaClassFunctionWrapper {
  private m_class: JavaClassWrapper;
  m_name: string;
  private m_isStatic: boolean;
  private m_inputTypes: string;
  private m_returnType: string;
  private m_resolved: HostMethod | null;
  /** The positions, among the arguments of `Call`, of the parameters that take whole numbers. */
  private readonly m_wholeNumberPositions: number[];

  constructor(classWrapper: JavaClassWrapper, name: string, inputTypes: string, returnType: string, isStatic: boolean) {
    this.m_class = classWrapper;
    this.m_name = name;
    this.m_inputTypes = inputTypes;
    this.m_returnType = returnType;
    this.m_isStatic = isStatic;
    this.m_resolved = null;
    const types = [...(isStatic ? [] : ['target']), ...inputTypes.split(',')];
    this.m_wholeNumberPositions = types.flatMap((type, i) => (WHOLE_NUMBER_TYPES.has(type.trim()) ? i : []));
    if (classWrapper.m_resolved) this._Resolve();
  }

  /** The host's callable object for this method. */
  private get m_platformWrapper(): HostMethod {
    return this._Resolve();
  }

  /**
   * Runs the method and returns its result. For an instance method the first argument is the target object. A fraction
   * is rounded where the method takes a whole number.
   */
  // biome-ignore lint/suspicious/noExplicitAny: the host's methods return whatever their signature says
  Call(...args: unknown[]): any {
    for (const position of this.m_wholeNumberPositions) {
      const value = args[position];
      if (typeof value === 'number') args[position] = Math.round(value);
    }
    const method = this.m_platformWrapper;
    try {
      return method.Call(...args);
    } catch (failure) {
      reportHostFailure(`${this.m_class.m_name}.${this.m_name}`, failure);
      throw failure;
    }
  }

  _Resolve(): HostMethod {
    this.m_resolved ??= this._LookUp();
    return this.m_resolved;
  }

  private _LookUp(): HostMethod {
    const input = convertJavaTypesToJniIdentifiers(this.m_inputTypes);
    const output = convertJavaTypeToJniIdentifier(this.m_returnType);
    return host.createUiContextJavaClassFunctionWrapper(
      this.m_class.m_platformWrapper,
      this.m_name,
      `(${input})${output}`,
      input,
      output,
      this.m_isStatic,
    );
  }
}
