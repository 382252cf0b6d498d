/** Each method states its own parameters; the scripts pass what the signature that they looked up says. */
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
 * The host's classes as the scripts see them: static methods by class name; a method of an object is the method of
 * that name on the object. A call that nothing answers gives a neutral value and is noted, so that tests can see it.
 */
export class ClassCalls {
  /** Each method that was called and is missing, once, as "class.method". */
  readonly unknown = new Set<string>();
  #classes = new Map<string, PlatformMethods>();

  /** `createObject` makes native views and screens, which each come from a static method of their class. */
  constructor(readonly createObject: (lookup: MethodLookup) => object) {}

  /** Adds static methods to a class; a method of the same name is replaced. */
  define(className: string, methods: PlatformMethods): void {
    this.#classes.set(className, { ...this.#classes.get(className), ...methods });
  }

  callStatic(lookup: MethodLookup, args: unknown[]): unknown {
    const method = this.#classes.get(lookup.className)?.[lookup.name];
    if (method) return method(...(args as never[]));
    if (FACTORIES.has(lookup.name)) return this.createObject(lookup);
    return this.#answerUnknown(lookup);
  }

  callMethod(lookup: MethodLookup, object: unknown, args: unknown[]): unknown {
    const target = object as PlatformMethods | null;
    if (!target) throw new Error(`${lookup.className}.${lookup.name} was called on nothing`);
    if (typeof target[lookup.name] === 'function') return target[lookup.name](...(args as never[]));
    return this.#answerUnknown(lookup);
  }

  #answerUnknown({ className, name, returnSignature }: MethodLookup): unknown {
    this.unknown.add(`${className}.${name}`);
    if (returnSignature === 'V') return undefined;
    if (returnSignature === 'Z') return false;
    if (returnSignature === 'Ljava/lang/String;' || returnSignature === 'Ljava/lang/CharSequence;') return '';
    return returnSignature.length === 1 ? 0 : null;
  }
}
