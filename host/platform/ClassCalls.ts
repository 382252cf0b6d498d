/** Each method declares its own parameters; the scripts pass arguments by the signature that they looked up. */
type PlatformMethod = (...args: never[]) => unknown;
export type PlatformMethods = Record<string, PlatformMethod>;

/** A method as the scripts looked it up. */
export interface MethodLookup {
  className: string;
  name: string;
  returnSignature: string;
}

const FACTORIES = new Set(['createPortableUiView', 'createPortableUiViewContext']);

/**
 * The host's classes as the scripts see them. Static methods are found by class name, instance methods by name on the
 * object. A call to a missing method returns a neutral value and is recorded, so that tests can see it.
 */
export class ClassCalls {
  /** The missing methods that were called, as "class.method". */
  readonly unknown = new Set<string>();
  #classes = new Map<string, PlatformMethods>();

  /**
   * `createObject` creates native views and screens, which the scripts request through a static method of the class.
   */
  constructor(private readonly createObject: (lookup: MethodLookup) => object) {}

  /** Adds static methods to a class; a method of the same name is replaced. */
  define(className: string, methods: PlatformMethods): void {
    this.#classes.set(className, { ...this.#classes.get(className), ...methods });
  }

  callStatic(lookup: MethodLookup, args: unknown[]): unknown {
    const method = this.#classes.get(lookup.className)?.[lookup.name];
    if (method) return method(...(args as never[]));
    if (FACTORIES.has(lookup.name)) return this.createObject(lookup);
    return this.#handleUnknown(lookup);
  }

  callMethod(lookup: MethodLookup, object: unknown, args: unknown[]): unknown {
    const target = object as PlatformMethods | null;
    if (!target) throw new Error(`${lookup.className}.${lookup.name} was called without a target object`);
    if (typeof target[lookup.name] === 'function') return target[lookup.name](...(args as never[]));
    return this.#handleUnknown(lookup);
  }

  #handleUnknown({ className, name, returnSignature }: MethodLookup): unknown {
    this.unknown.add(`${className}.${name}`);
    if (returnSignature === 'V') return undefined;
    if (returnSignature === 'Z') return false;
    if (returnSignature === 'Ljava/lang/String;' || returnSignature === 'Ljava/lang/CharSequence;') return '';
    return returnSignature.length === 1 ? 0 : null;
  }
}
