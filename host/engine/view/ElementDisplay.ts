import type { OpenModel } from '../model/OpenModel';
import { Signal } from '../Signal';

/** What replaces an element's own look. A member that is left out keeps the element's own value. */
export interface Override {
  /** 0xRRGGBB. */
  color?: number;
  /** From 0, invisible, to 1, opaque. */
  opacity?: number;
}

/** The indices of the elements that a change concerns. */
export type ChangedElements = readonly number[] | 'all';

const GRAYED_OUT: Override = { color: 0xb4b9be, opacity: 0.12 };

/**
 * Which elements of the open model are hidden, isolated or recoloured, in all viewports. Every operation takes element
 * indices, and applies to the descendants of those elements too.
 */
export class ElementDisplay {
  readonly changed = new Signal<[elements: ChangedElements]>();
  readonly #model: OpenModel;
  readonly #hidden = new Set<number>();
  readonly #overrides = new Map<number, Override>();
  #isolated: Set<number> | null = null;
  #graysOutOthers = false;

  constructor(model: OpenModel) {
    this.#model = model;
  }

  get hidden(): ReadonlySet<number> {
    return this.#hidden;
  }

  /** Null while nothing is isolated. */
  get isolated(): ReadonlySet<number> | null {
    return this.#isolated;
  }

  isShown(element: number): boolean {
    return !this.#hidden.has(element) && (this.#graysOutOthers || !this.#isOutsideIsolation(element));
  }

  /** Greyed-out elements are only a backdrop: picks pass through them. */
  isGrayedOut(element: number): boolean {
    return this.#graysOutOthers && this.#isOutsideIsolation(element);
  }

  overrideOf(element: number): Override | undefined {
    return this.isGrayedOut(element) ? GRAYED_OUT : this.#overrides.get(element);
  }

  hide(elements: Iterable<number>): void {
    this.#change(elements, (element) => this.#hidden.add(element));
  }

  /** Without an argument, shows all hidden elements again. */
  unhide(elements: Iterable<number> = this.#hidden): void {
    this.#change(elements, (element) => this.#hidden.delete(element));
  }

  /** Shows only these elements, or greys out all others. Replaces an earlier isolation. */
  isolate(elements: Iterable<number>, { graysOutOthers = false } = {}): void {
    this.#isolated = new Set(this.#model.withDescendants(elements));
    this.#graysOutOthers = graysOutOthers;
    this.changed.emit('all');
  }

  clearIsolation(): void {
    this.#isolated = null;
    this.changed.emit('all');
  }

  override(elements: Iterable<number>, override: Override): void {
    this.#change(elements, (element) => this.#overrides.set(element, override));
  }

  /** Without an argument, clears all overrides. */
  clearOverrides(elements: Iterable<number> = this.#overrides.keys()): void {
    this.#change(elements, (element) => this.#overrides.delete(element));
  }

  #isOutsideIsolation(element: number): boolean {
    return this.#isolated !== null && !this.#isolated.has(element);
  }

  #change(elements: Iterable<number>, apply: (element: number) => void): void {
    const affected = this.#model.withDescendants(elements);
    for (const element of affected) apply(element);
    this.changed.emit(affected);
  }
}
