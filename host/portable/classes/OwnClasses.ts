import type { HostMethod } from '../../../src/pyxclientfx/core/hostFunctions';
import type { OwnClassFunctions } from '../../../src/pyxclientfx/portableui/objectModel';
import type { PlatformMethods } from '../../platform/ClassCalls';
import type { RegionHost } from '../RegionHost';
import type { NativeRegion, NativeViewClass } from '../regions/NativeRegion';
import { OwnRegion } from './OwnRegion';

/** Classes that the scripts call by name, which the object model does not have. */
export interface ClassTable {
  /** Static methods by class. */
  services: Record<string, PlatformMethods>;
  /** Native views by the class that script views name. */
  views: Record<string, NativeViewClass>;
}

const PROXY = 'Proxy';

/** The host's own classes. A lookup returns null for a class or a static method that the host lacks. */
export class OwnClasses {
  readonly #classes = new Map<string, PlatformMethods>();
  /** What the scripts looked up in vain, as a class or as "class.method". */
  readonly missing = new Set<string>();

  constructor(owner: RegionHost, { services, views }: ClassTable) {
    for (const [name, methods] of Object.entries(services)) this.#classes.set(name, methods);
    for (const [name, nativeClass] of Object.entries(views)) {
      this.#classes.set(name, { createPortableUiView: () => new OwnRegion(owner, nativeClass) });
      this.#classes.set(name + PROXY, {});
    }
  }

  /** The functions by which the scripts look up classes and methods. */
  get functions(): OwnClassFunctions {
    return {
      createUiContextJavaClassWrapper: (path) => {
        const name = path.replaceAll('/', '.');
        return this.#classes.get(name) ?? this.#miss(name);
      },
      createUiContextJavaClassFunctionWrapper: (handle, name, _signature, _inputs, _returns, isStatic) =>
        isStatic ? this.#findStatic(handle as PlatformMethods, name) : callOn(name),
    };
  }

  #findStatic(methods: PlatformMethods, name: string): HostMethod | null {
    if (!Object.hasOwn(methods, name)) return this.#miss(name);
    return { Call: (...args) => methods[name](...(args as never[])) };
  }

  #miss(name: string): null {
    this.missing.add(name);
    return null;
  }
}

/** A method of a region, or of the native view behind it. */
function callOn(name: string): HostMethod {
  return {
    Call(region, ...args) {
      const target = (name in (region as object) ? region : (region as NativeRegion).native) as PlatformMethods;
      return target[name](...(args as never[]));
    },
  };
}
