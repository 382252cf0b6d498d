/** Names one item of an item view. Index -1 stands for the section's header. */
export interface IndexDescriptor {
  index: number;
  sectionIndex: number;
}

/** Item identifiers in the order in which they were added. Adding, removing and asking take no longer for many of them. */
export class SelectedItems {
  #identifiers = new Set<string>();
  /** Undefined once the last one was removed, until somebody asks. */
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

  /** Answers whether the identifier was there. */
  remove(identifier: string): boolean {
    if (identifier === this.#last) this.#last = undefined;
    return this.#identifiers.delete(identifier);
  }

  /** Puts other identifiers in the places of these, going from the last to the first. */
  replace(replacementOf: (identifier: string) => string): void {
    this.#identifiers = new Set(this.latestFirst().map(replacementOf).reverse());
    this.#last = undefined;
  }

  latestFirst(): string[] {
    return [...this.#identifiers].reverse();
  }
}
