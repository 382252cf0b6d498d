/*
 * Converts what a view shows into plain data and back again. Taking a snapshot turns element
 * numbers into ids and sets into arrays, and restoring reverses both. Restoring covers single
 * elements first, then models and categories, then the front clip. Clearing reuses the first of
 * these steps with empty lists.
 */
import type { Id } from '../model/types';
import type { Override } from '../scene/ElementDisplay';
import type { ModelView } from '../view/ModelView';
import type { DisplayHost } from './DisplayHost';
import { setFrontClip } from './frontClip';

/** What a view shows and in which colours, as data that JSON can hold. */
export interface DisplaySnapshot {
  hidden: Id[];
  isolation: { elements: Id[]; graysOutOthers: boolean } | null;
  /**
   * One entry for each look, with all elements that share it.
   */
  overrides: (Override & { elements: Id[] })[];
  hiddenModels: Id[];
  hiddenCategories: Id[];
  hiddenSubCategories: Id[];
  /** Older views lack this. */
  exceptions?: Id[];
  categoryOpacities: [category: Id, opacity: number][];
  /** In metres; 0 is off. */
  frontClip: number;
}

const EXACTLY = { isExact: true };

export function takeDisplaySnapshot({ scene: { model, display }, state }: ModelView): DisplaySnapshot {
  const idsOf = (elements: Iterable<number>) => Array.from(elements, (element) => model.ids[element]);
  // Sets and maps are spread into arrays because JSON would write them as empty objects. Without
  // an isolation, `&&` passes the null on.
  return {
    hidden: idsOf(display.hidden),
    isolation: display.isolated && { elements: idsOf(display.isolated), graysOutOthers: display.graysOutOthers },
    overrides: [...display.overrideGroups].map(([look, elements]) => ({ ...look, elements: idsOf(elements) })),
    hiddenModels: [...state.hiddenModels],
    hiddenCategories: [...state.hiddenCategories],
    hiddenSubCategories: [...state.hiddenSubCategories],
    exceptions: idsOf(state.exceptions),
    categoryOpacities: [...state.categoryOpacities],
    frontClip: state.frontClip,
  };
}

/** Replaces the whole display state. The legend, the lists of categories and the front clip's popup follow. */
export function restoreDisplaySnapshot(host: DisplayHost, view: ModelView, snapshot: DisplaySnapshot): void {
  restoreElements(view, snapshot);
  // Exceptions are stored as ids but held as element numbers, so they are looked up again in the
  // present scene.
  view.update({
    hiddenModels: new Set(snapshot.hiddenModels),
    hiddenCategories: new Set(snapshot.hiddenCategories),
    hiddenSubCategories: new Set(snapshot.hiddenSubCategories),
    exceptions: new Set(view.scene.elementsOf(snapshot.exceptions ?? [])),
    categoryOpacities: new Map(snapshot.categoryOpacities),
  });
  setFrontClip(host, view, snapshot.frontClip);
}

/** Undoes all hiding, isolation and recolouring of single elements. */
export function clearElementDisplay(view: ModelView): void {
  // Hidden models, categories and the front clip stay as they are, because only the part for
  // single elements runs.
  restoreElements(view, { hidden: [], isolation: null, overrides: [] });
}

function restoreElements(
  { scene }: ModelView,
  { hidden, isolation, overrides }: Pick<DisplaySnapshot, 'hidden' | 'isolation' | 'overrides'>,
): void {
  const { display } = scene;
  // Old looks go first, or elements that the snapshot does not mention would keep theirs.
  display.clearOverrides();
  for (const { elements, ...look } of overrides) display.override(scene.elementsOf(elements), look, EXACTLY);
  // No isolation and an isolation whose ids yield no elements both end up as an empty list, which
  // clears the isolation instead of isolating nothing.
  const isolated = scene.elementsOf(isolation?.elements ?? []);
  if (isolated.length > 0) display.isolate(isolated, { ...EXACTLY, graysOutOthers: isolation?.graysOutOthers });
  else display.clearIsolation();
  // Everything is shown before the recorded elements are hidden, so that nothing hidden earlier
  // remains so by accident.
  display.unhide();
  display.hide(scene.elementsOf(hidden), EXACTLY);
}
