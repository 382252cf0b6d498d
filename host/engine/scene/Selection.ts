import type { OpenModel } from '../model/OpenModel';
import type { Id } from '../model/types';
import { Signal } from '../Signal';

export type SelectionMode = 'replace' | 'add' | 'remove' | 'toggle';

/** What changed the selection, which decides who is notified. */
export type SelectionOrigin = 'engine' | 'scripts' | 'silent';

/** The selected elements of the open model, by index. Selecting an element highlights its descendants too. */
export class Selection {
  /** Carries the elements whose highlight may have changed. */
  readonly changed = new Signal<[elements: readonly number[], origin: SelectionOrigin]>();
  readonly #model: OpenModel;
  #elements = new Set<number>();
  #highlighted = new Set<number>();
  #ghost: number | null = null;

  constructor(model: OpenModel) {
    this.#model = model;
  }

  /** In the order in which they were selected. */
  get elements(): ReadonlySet<number> {
    return this.#elements;
  }

  get ids(): Id[] {
    return [...this.#elements].map((element) => this.#model.ids[element]);
  }

  /** The index of the selected ghost of the paint layers. A ghost is never selected together with elements. */
  get ghost(): number | null {
    return this.#ghost;
  }

  /** How many elements are selected, or 1 for a ghost, which has properties to show too. */
  get count(): number {
    return this.#ghost === null ? this.#elements.size : 1;
  }

  get highlighted(): ReadonlySet<number> {
    return this.#highlighted;
  }

  /** Notifies nobody if the selection stays the same. */
  change(mode: SelectionMode, elements: Iterable<number>, origin: SelectionOrigin = 'engine'): void {
    const before = this.#elements;
    const after = new Set(mode === 'replace' ? [] : before);
    for (const element of elements) {
      if (mode === 'remove' || (mode === 'toggle' && before.has(element))) after.delete(element);
      else after.add(element);
    }
    if (this.#ghost === null && after.size === before.size && [...after].every((element) => before.has(element)))
      return;
    this.#replace(after, null, origin);
  }

  selectGhost(ghost: number): void {
    if (ghost !== this.#ghost) this.#replace(new Set(), ghost, 'engine');
  }

  clear(origin: SelectionOrigin = 'engine'): void {
    this.change('replace', [], origin);
  }

  #replace(elements: Set<number>, ghost: number | null, origin: SelectionOrigin): void {
    const wasHighlighted = this.#highlighted;
    this.#elements = elements;
    this.#ghost = ghost;
    this.#highlighted = new Set(this.#model.withDescendants(elements));
    this.changed.emit([...wasHighlighted, ...this.#highlighted], origin);
  }
}
