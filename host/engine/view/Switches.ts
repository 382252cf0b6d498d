import type { Id } from '../model/types';
import type { Scene } from '../scene/Scene';

/** The ids of the models, categories and sub-categories that a view has switched off. */
export interface SwitchedOff {
  readonly hiddenModels: ReadonlySet<Id>;
  readonly hiddenCategories: ReadonlySet<Id>;
  readonly hiddenSubCategories: ReadonlySet<Id>;
}

/** What the user saw to at one moment. Each change replaces the members, so they can be compared by identity. */
interface Wishes {
  readonly selected: ReadonlySet<number>;
  readonly isolated: ReadonlySet<number> | null;
  readonly paints: object;
}

/**
 * The switches of a view's models and categories. Rooms, for instance, are switched off at first. Elements that the user
 * selects, isolates or colours are shown all the same, while that lasts or until the switch is used again.
 */
export class Switches {
  readonly #scene: Scene;
  /** What the user had asked for when switching something off, which no longer counts for it. */
  readonly #outdated = new Map<Id, Wishes>();

  constructor(scene: Scene) {
    this.#scene = scene;
  }

  /** Call this when the user switches something off. */
  overrule(ids: readonly Id[]): void {
    const { selection, display, paints } = this.#scene;
    const wishes = { selected: selection.elements, isolated: display.isolated, paints: paints.layers };
    for (const id of ids) this.#outdated.set(id, wishes);
  }

  isOff(element: number, off: SwitchedOff): boolean {
    const { model } = this.#scene;
    return (
      off.hiddenModels.has(model.models[model.elementModels[element]].id) ||
      off.hiddenCategories.has(model.categories[model.elementCategories[element]].id) ||
      (off.hiddenSubCategories.size > 0 && off.hiddenSubCategories.has(model.subCategoryOf(element)?.id ?? ''))
    );
  }

  /** Whether the user has asked for an element that is switched off. */
  isAskedFor(element: number, off: SwitchedOff): boolean {
    return this.isSelected(element, off) || this.#isIsolated(element, off) || this.#isColored(element);
  }

  /** An assembly brings only those parts along that are not switched off. */
  isSelected(element: number, off: SwitchedOff): boolean {
    const { elements } = this.#scene.selection;
    return this.#isMeant(element, off, (each) => elements.has(each) && this.#isNew(each, 'selected', elements));
  }

  #isIsolated(element: number, off: SwitchedOff): boolean {
    const { model, display } = this.#scene;
    const { isolated } = display;
    if (!isolated?.has(element)) return false;
    return this.#isMeant(
      element,
      off,
      (each) => isolated.has(each) && !isolated.has(model.parents[each]) && this.#isNew(each, 'isolated', isolated),
    );
  }

  #isColored(element: number): boolean {
    const { paints } = this.#scene;
    return paints.lookOf(element)?.isAskedFor === true && this.#isNew(element, 'paints', paints.layers);
  }

  /** Whether a condition holds for the element, or for what it is a part of and is switched off as well. */
  #isMeant(element: number, off: SwitchedOff, condition: (element: number) => boolean): boolean {
    const { parents } = this.#scene.model;
    let each = element;
    while (!condition(each)) {
      each = parents[each];
      if (each < 0 || !this.isOff(each, off)) return false;
    }
    return true;
  }

  #isNew(element: number, kind: keyof Wishes, wish: object): boolean {
    if (this.#outdated.size === 0) return true;
    const { model } = this.#scene;
    const groups = [
      model.models[model.elementModels[element]],
      model.categories[model.elementCategories[element]],
      model.subCategoryOf(element),
    ];
    return groups.every((group) => !group || this.#outdated.get(group.id)?.[kind] !== wish);
  }
}
