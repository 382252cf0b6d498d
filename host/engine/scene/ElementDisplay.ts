import type { OpenModel } from '../model/OpenModel';
import { Signal } from '../Signal';

/** What replaces an element's own look. A member that is left out keeps the element's own value. */
export interface Override {
  /** 0xRRGGBB. */
  color?: number;
  /** From 0, invisible, to 1, opaque. */
  opacity?: number;
  /** The opacity is the highest one: what is more translucent without the override stays so. */
  isOpacityLimit?: boolean;
}

/** How opaque something looks under an override. Its own opacity is from 0 to 1 too. */
export function opacityUnder({ opacity, isOpacityLimit }: Override, own: number): number {
  if (opacity === undefined) return own;
  return isOpacityLimit ? Math.min(opacity, own) : opacity;
}

/** The indices of the elements that a change concerns. */
export type ChangedElements = readonly number[] | 'all';

/** One change, as the legend lists or forgets it. */
export type DisplayStep =
  | { kind: 'hidden' | 'unhidden' | 'unisolated'; elements: readonly number[] }
  | { kind: 'isolated'; elements: readonly number[]; graysOutOthers: boolean }
  | { kind: 'overridden'; elements: readonly number[]; override: Override }
  | { kind: 'allUnhidden' | 'isolationCleared' | 'overridesCleared' };

export interface Scope {
  /** Leaves the descendants of the elements alone. */
  isExact?: boolean;
}

export const GRAYED_OUT: Override = { color: 0xb4b9be, opacity: 0.12 };

/**
 * Which elements of the open model are hidden, isolated or recoloured, in all viewports. Every operation takes element
 * indices, and applies to the descendants of those elements too.
 */
export class ElementDisplay {
  /** These elements have to be drawn anew. */
  readonly changed = new Signal<[elements: ChangedElements]>();
  readonly stepped = new Signal<[step: DisplayStep]>();
  readonly #model: OpenModel;
  readonly #hidden = new Set<number>();
  readonly #overrides = new Map<number, Override>();
  #isolated: Set<number> | null = null;
  #graysOutOthers = false;
  #previewed = new Set<number>();
  #previewLook: Override = {};

  constructor(model: OpenModel) {
    this.#model = model;
  }

  // Queries

  get hidden(): ReadonlySet<number> {
    return this.#hidden;
  }

  /** Null while nothing is isolated. */
  get isolated(): ReadonlySet<number> | null {
    return this.#isolated;
  }

  get graysOutOthers(): boolean {
    return this.#graysOutOthers;
  }

  /** The recoloured elements by the step that recoloured them, each with its override. */
  get overrideGroups(): Map<Override, number[]> {
    const groups = new Map<Override, number[]>();
    for (const [element, override] of this.#overrides) {
      if (!groups.get(override)?.push(element)) groups.set(override, [element]);
    }
    return groups;
  }

  /** A preview does not count. */
  isShown(element: number): boolean {
    return !this.#hidden.has(element) && (this.#graysOutOthers || !this.#isOutsideIsolation(element));
  }

  /** Greyed-out elements are only a backdrop: picks pass through them. */
  isGrayedOut(element: number): boolean {
    return this.#graysOutOthers && this.#isOutsideIsolation(element);
  }

  isPreviewed(element: number): boolean {
    return this.#previewed.has(element);
  }

  overrideOf(element: number): Override | undefined {
    if (this.#previewed.has(element)) return this.#previewLook;
    return this.isGrayedOut(element) ? GRAYED_OUT : this.#overrides.get(element);
  }

  // Hiding

  hide(elements: Iterable<number>, scope?: Scope): void {
    const affected = this.#expand(elements, scope).filter((element) => !this.#hidden.has(element));
    for (const element of affected) this.#hidden.add(element);
    if (affected.length > 0) this.#notify(affected, { kind: 'hidden', elements: affected });
  }

  /** Without an argument, shows all hidden elements again. */
  unhide(elements?: Iterable<number>, scope?: Scope): void {
    const wanted = elements ? this.#expand(elements, scope) : [...this.#hidden];
    const affected = wanted.filter((element) => this.#hidden.delete(element));
    for (const element of affected) this.#previewed.delete(element);
    if (!elements) this.#notify(affected, { kind: 'allUnhidden' });
    else if (affected.length > 0) this.#notify(affected, { kind: 'unhidden', elements: affected });
  }

  // Isolating

  /** Shows only these elements, or greys out all others. Replaces an earlier isolation. */
  isolate(elements: Iterable<number>, options: Scope & { graysOutOthers?: boolean } = {}): void {
    const { graysOutOthers = false } = options;
    const isolated = this.#expand(elements, options);
    this.#isolated = new Set(isolated);
    this.#graysOutOthers = graysOutOthers;
    this.#notify('all', { kind: 'isolated', elements: isolated, graysOutOthers });
  }

  /** The isolation ends with its last element. */
  unisolate(elements: Iterable<number>): void {
    const affected = this.#expand(elements).filter((element) => this.#isolated?.delete(element));
    if (this.#isolated?.size === 0) this.#isolated = null;
    if (affected.length > 0) this.#notify('all', { kind: 'unisolated', elements: affected });
  }

  /** The elements outside the isolation disappear. */
  removeGrayOut(): void {
    this.#graysOutOthers = false;
    this.changed.emit('all');
  }

  clearIsolation(): void {
    this.#isolated = null;
    this.#notify('all', { kind: 'isolationCleared' });
  }

  // Recolouring

  override(elements: Iterable<number>, look: Override, scope?: Scope): void {
    // The copy is what tells this step's elements from those of another step with the same look.
    const override = { ...look };
    const affected = this.#expand(elements, scope);
    for (const element of affected) this.#overrides.set(element, override);
    if (affected.length > 0) this.#notify(affected, { kind: 'overridden', elements: affected, override });
  }

  /** Without an argument, clears all overrides. Clearing only some is no step: the legend itself asks for that. */
  clearOverrides(elements?: Iterable<number>, scope?: Scope): void {
    const affected = elements ? this.#expand(elements, scope) : [...this.#overrides.keys()];
    for (const element of affected) this.#overrides.delete(element);
    this.changed.emit(affected);
    if (!elements) this.stepped.emit({ kind: 'overridesCleared' });
  }

  // Previews

  /** Shows elements in a look for the time being, even hidden ones, and without highlight. Replaces the last preview. */
  preview(elements: Iterable<number>, look: Override, scope?: Scope): void {
    const before = this.#previewed;
    this.#previewed = new Set(this.#expand(elements, scope));
    this.#previewLook = look;
    if (before.size + this.#previewed.size > 0) this.changed.emit([...before, ...this.#previewed]);
  }

  endPreview(): void {
    this.preview([], {});
  }

  /** Repeats the present state as steps, for a listener that has lost track of it. */
  retell(): void {
    const tell = (step: DisplayStep) => this.stepped.emit(step);
    for (const kind of ['allUnhidden', 'isolationCleared', 'overridesCleared'] as const) tell({ kind });
    for (const [override, elements] of this.overrideGroups) tell({ kind: 'overridden', elements, override });
    if (this.#isolated) tell({ kind: 'isolated', elements: [...this.#isolated], graysOutOthers: this.#graysOutOthers });
    if (this.#hidden.size > 0) tell({ kind: 'hidden', elements: [...this.#hidden] });
  }

  #isOutsideIsolation(element: number): boolean {
    return this.#isolated !== null && !this.#isolated.has(element);
  }

  #expand(elements: Iterable<number>, { isExact }: Scope = {}): number[] {
    return isExact ? [...elements] : this.#model.withDescendants(elements);
  }

  #notify(elements: ChangedElements, step: DisplayStep): void {
    this.changed.emit(elements);
    this.stepped.emit(step);
  }
}
