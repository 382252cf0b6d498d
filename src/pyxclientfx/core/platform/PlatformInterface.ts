import { VaAssert } from '../log';
import { type ObjectInterface, shared, uid } from '../shared';
import { JavaClassWrapper } from './JavaClassWrapper';

/**
 * The road to the host's classes, and the host's road back to script functions: it calls those that are registered
 * here by their identifier, through the typed getters of the entry points.
 */
export class PlatformInterface {
  m_classes: Map<string, JavaClassWrapper>;
  m_enums: Map<string, unknown>;

  constructor() {
    this.m_classes = new Map();
    this.m_enums = new Map();
  }

  static GetAndroidInterface(): PlatformInterface | null {
    return shared.s_platformInterface;
  }

  static GetIosInterface(): PlatformInterface | null {
    return shared.s_platformInterface;
  }

  static GetWpfInterface(): PlatformInterface | null {
    return shared.s_platformInterface;
  }

  /** Registers a function that answers text. Without an identifier it gets a fresh negative one. */
  static RegisterStringObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    return PlatformInterface._RegisterObjectInterface(func, identifier);
  }

  static RegisterIntegerObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    return PlatformInterface._RegisterObjectInterface(func, identifier);
  }

  static RegisterDoubleObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    return PlatformInterface._RegisterObjectInterface(func, identifier);
  }

  static RegisterBooleanObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    return PlatformInterface._RegisterObjectInterface(func, identifier);
  }

  static RegisterPlatformObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    return PlatformInterface._RegisterObjectInterface(func, identifier);
  }

  static UnregisterObjectInterface(identifier: number): void {
    shared.s_objectInterfaces.delete(Number(identifier));
  }

  static _RegisterObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    const id = identifier ?? -uid();
    shared.s_objectInterfaces.set(Number(id), func);
    return id;
  }

  /** The class under its dotted name, one wrapper a name. The host resolves it, and its methods as they are named. */
  GetClass(className: string): JavaClassWrapper {
    const wrapper = this._NameClass(className);
    wrapper._Resolve();
    return wrapper;
  }

  /** The same class for modules that are only just loading: the host is asked when one of its methods is called. */
  _NameClass(className: string): JavaClassWrapper {
    let wrapper = this.m_classes.get(className);
    if (!wrapper) {
      wrapper = new JavaClassWrapper(className);
      this.m_classes.set(className, wrapper);
    }
    return wrapper;
  }

  /** This host has no enumerations of its own. */
  GetEnum(enumName: string): unknown {
    if (!this.m_enums.has(enumName)) VaAssert(false, 'Not implemented for this platform.');
    return this.m_enums.get(enumName);
  }
}

export const platformInterface = new PlatformInterface();

/** The host's class under a dotted name; it answers for the whole run, also after the framework was taken down. */
export function getClass(className: string): JavaClassWrapper {
  return platformInterface._NameClass(className);
}
