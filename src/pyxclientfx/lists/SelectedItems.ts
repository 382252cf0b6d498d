/** Identifies one item of a list view. Index -1 means the section's header. */
export interface IndexDescriptor {
  index: number;
  sectionIndex: number;
}

/** A set of item identifiers in insertion order. Adding, removing and looking up take constant time. */
export class SelectedItems {
  #identifiers = new Set<string>();
  /** A cache for `last`: cleared when that identifier is removed, and recomputed on the next read. */
  #last: string | undefined;

  get count(): number {
    return this.#identifiers.size;
  }

  /** The identifier that was added last, if any. */
  get last(): string | undefined {
    if (this.#last === undefined) for (const identifier of this.#identifiers) this.#last = identifier;
    return this.#last;
  }

  has(identifier: string): boolean {
    return this.#identifiers.has(identifier);
  }

  add(identifier: string): void {
    this.#identifiers.add(identifier);
    this.#last = identifier;
  }

  /** Returns whether the identifier was in the set. */
  remove(identifier: string): boolean {
    if (identifier === this.#last) this.#last = undefined;
    return this.#identifiers.delete(identifier);
  }

  /** Replaces each identifier and keeps the order. The callback is called from the last to the first. */
  replace(replacementOf: (identifier: string) => string): void {
    this.#identifiers = new Set(this.latestFirst().map(replacementOf).reverse());
    this.#last = undefined;
  }

  latestFirst(): string[] {
    return [...this.#identifiers].reverse();
  }
}
