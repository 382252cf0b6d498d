/** Adds methods to a class, or replaces them. Declare new ones first by augmenting the class's interface. */
export function extend<Instance extends object>(
  target: { prototype: Instance },
  methods: Partial<NoInfer<Instance>> & ThisType<Instance>,
): void {
  for (const [name, value] of Object.entries(methods)) {
    // Not enumerable, like the methods of the class itself.
    Object.defineProperty(target.prototype, name, { value, writable: true, configurable: true });
  }
}
