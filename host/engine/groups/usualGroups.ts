import type { OpenModel } from '../model/OpenModel';
import type { Id } from '../model/types';
import type { GroupTree } from './GroupTree';
import { CLASS_PROPERTY } from './groupingProperties';
import { groupTexts } from './strings';

/** Adds groups that suit any model: its storeys, and its elements by class. */
export function addUsualGroups(tree: GroupTree, model: OpenModel): void {
  const storeys = storeysOf(model);
  if (storeys.length > 0) tree.add(tree.root, 'manualUDG', groupTexts.elementsByStorey).elements = storeys;
  tree.add(tree.root, 'generatedUDG', groupTexts.elementsByClass).properties = [CLASS_PROPERTY];
}

/** A model that doesn't tell its storeys has an assembly for each, perhaps within one for the whole building. */
function storeysOf(model: OpenModel): Id[] {
  const { storeyHeights } = model.facts;
  if (storeyHeights) return Object.keys(storeyHeights);
  const assembliesIn = (parent: number) =>
    model.childrenOf(parent).filter((child) => !model.hasGeometry(child) && model.childrenOf(child).length > 0);
  let assemblies = assembliesIn(-1);
  while (assemblies.length === 1) assemblies = assembliesIn(assemblies[0]);
  return assemblies.map((element) => model.ids[element]);
}
