import { VaAssert } from '../log';
import { type ObjectInterface, shared, uid } from '../shared';
import { JavaClassWrapper } from './JavaClassWrapper';

/** What the Android host expects as the argument of a static function that declares none. */
export const NO_ARGUMENT = -100;

/**
 * Gives the scripts access to the host's classes, and the host access to script functions. The host calls a registered
 * function by its identifier, through the typed getters in `objectInterfaceEntryPoints`.
 */
export class PlatformInterface {
  private m_classes: Map<string, JavaClassWrapper>;
  private m_enums: Map<string, unknown>;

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

  /** Registers a function that returns a string. If no identifier is given, it gets a new negative one. */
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

  private static _RegisterObjectInterface(func: ObjectInterface, identifier?: number | null): number {
    const id = identifier ?? -uid();
    shared.s_objectInterfaces.set(Number(id), func);
    return id;
  }

  /** Returns the cached wrapper of a class and resolves it now. Its methods are then resolved when requested. */
  GetClass(className: string): JavaClassWrapper {
    const wrapper = this._NameClass(className);
    wrapper._Resolve();
    return wrapper;
  }

  /** Like `GetClass`, but safe while modules load: the class is resolved only when one of its methods is called. */
  _NameClass(className: string): JavaClassWrapper {
    let wrapper = this.m_classes.get(className);
    if (!wrapper) {
      wrapper = new JavaClassWrapper(className);
      this.m_classes.set(className, wrapper);
    }
    return wrapper;
  }

  /** This host has no enumerations of its own. */
  public GetEnum(enumName: string): unknown {
    if (!this.m_enums.has(enumName)) VaAssert(false, 'Not implemented for this platform.');
    return this.m_enums.get(enumName);
  }
}

export const platformInterface = new PlatformInterface();

/** Returns a host class by its dotted name, without resolving it yet. It also works after shutdown. */
export function getClass(className: string): JavaClassWrapper {
  return platformInterface._NameClass(className);
}
