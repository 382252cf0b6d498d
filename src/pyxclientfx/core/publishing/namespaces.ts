/** A table of names for scripts outside the bundle. */
export type Namespace = Record<string, unknown>;

/** The global that holds the namespaces of the framework and of the features. */
export const vantrel: Namespace = {};

/** `vantrel.pyxclientfx.ui`: every widget class by its name. */
export const ui: Namespace = {};

/** Puts everything that the modules export on a namespace, under the same names. */
export function publish<T extends object>(namespace: T, ...modules: object[]): T {
  for (const module of modules) Object.assign(namespace, module);
  return namespace;
}

/** Publishes names that no script can assign to. */
export function publishConstants(namespace: object, ...modules: object[]): void {
  for (const module of modules) {
    for (const [name, value] of Object.entries(module))
      Object.defineProperty(namespace, name, { value, enumerable: true, configurable: true, writable: false });
  }
}
