import type { Id } from '../model/types';
import type { Scene } from '../scene/Scene';

/** What a view has switched off: the ids of models, categories and sub-categories. */
export interface SwitchedOff {
  readonly hiddenModels: ReadonlySet<Id>;
  readonly hiddenCategories: ReadonlySet<Id>;
  readonly hiddenSubCategories: ReadonlySet<Id>;
  /** The elements that the user has switched on all the same, one by one. */
  readonly exceptions: ReadonlySet<number>;
}

export type SwitchKind = Exclude<keyof SwitchedOff, 'exceptions'>;

const SWITCH_KINDS: readonly SwitchKind[] = ['hiddenModels', 'hiddenCategories', 'hiddenSubCategories'];

/** What was selected, isolated and coloured at one moment. A change replaces the object, so compare by identity. */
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

  /** Uses the switches of some models, categories or sub-categories. Off means off, whatever was asked for before. */
  use(kind: SwitchKind, ids: readonly Id[], isOn: boolean, before: SwitchedOff): Partial<SwitchedOff> {
    const hidden = new Set(before[kind]);
    for (const id of ids) {
      if (isOn) hidden.delete(id);
      else hidden.add(id);
    }
    if (!isOn) this.#overrule(ids);
    const after = { ...before, [kind]: hidden, exceptions: new Set<number>() };
    const remains = (element: number) =>
      this.isOff(element, after) && (isOn || !ids.includes(this.#groupOf(element, kind) ?? ''));
    return { [kind]: hidden, exceptions: new Set([...before.exceptions].filter(remains)) };
  }

  isOff(element: number, off: SwitchedOff): boolean {
    const { model } = this.#scene;
    return (
      !off.exceptions.has(element) &&
      (off.hiddenModels.has(model.models[model.elementModels[element]].id) ||
        off.hiddenCategories.has(model.categories[model.elementCategories[element]].id) ||
        (off.hiddenSubCategories.size > 0 && off.hiddenSubCategories.has(model.subCategoryOf(element)?.id ?? '')))
    );
  }

  /** What a list of switches shows as off. Where each single element is switched on, the whole is. */
  listOff(kind: SwitchKind, off: SwitchedOff): ReadonlySet<Id> {
    const { model } = this.#scene;
    if (off.exceptions.size === 0 || off[kind].size === 0) return off[kind];
    const listed = new Set(off[kind]);
    for (const element of off.exceptions) listed.delete(this.#groupOf(element, kind) ?? '');
    for (const element of model.elements) {
      const id = this.#groupOf(element, kind) ?? '';
      if (off[kind].has(id) && model.hasGeometry(element) && !off.exceptions.has(element)) listed.add(id);
    }
    return listed;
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

  #overrule(ids: readonly Id[]): void {
    const { selection, display, paints } = this.#scene;
    const wishes = { selected: selection.elements, isolated: display.isolated, paints: paints.layers };
    for (const id of ids) this.#outdated.set(id, wishes);
  }

  #groupOf(element: number, kind: SwitchKind): Id | undefined {
    const { model } = this.#scene;
    if (kind === 'hiddenModels') return model.models[model.elementModels[element]].id;
    if (kind === 'hiddenCategories') return model.categories[model.elementCategories[element]].id;
    return model.subCategoryOf(element)?.id;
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
    const groups = SWITCH_KINDS.map((switchKind) => this.#groupOf(element, switchKind));
    return groups.every((id) => id === undefined || this.#outdated.get(id)?.[kind] !== wish);
  }
}
