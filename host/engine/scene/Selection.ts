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
    if (after.size === before.size && [...after].every((element) => before.has(element))) return;
    const wasHighlighted = this.#highlighted;
    this.#elements = after;
    this.#highlighted = new Set(this.#model.withDescendants(after));
    this.changed.emit([...wasHighlighted, ...this.#highlighted], origin);
  }

  clear(origin: SelectionOrigin = 'engine'): void {
    this.change('replace', [], origin);
  }
}
