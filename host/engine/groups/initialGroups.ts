/*
 * Makes the tree of groups that a model starts with. For samples that have recipes, these are
 * carried out recursively, with labels of classes and properties resolved against the model. Other
 * models get the groups found in their file and, if there are none, the usual ones.
 */
import { plantGroups } from '../../assets/plantGroups';
import { sampleAt } from '../cache/ModelLibrary';
import type { OpenModel } from '../model/OpenModel';
import type { SampleId } from '../samples/catalog';
import { type Entry, GroupTree } from './GroupTree';
import { ANY_CLASS, offeredProperties } from './groupingProperties';
import { addImportedGroups } from './importedGroups';
import { addUsualGroups } from './usualGroups';

/** Describes a folder or a group by the labels of classes and properties. */
export type GroupRecipe =
  | { type: 'folder'; label: string; content: GroupRecipe[] }
  | { type: 'manualUDG'; label: string; classes?: string[]; content?: GroupRecipe[] }
  /** Without classes, it takes any element that has one of the properties. */
  | { type: 'generatedUDG'; label: string; classes?: string[]; by: string[] };

/**
 * A sample that is missing here is treated like a user's model.
 */
const RECIPES: Partial<Record<SampleId, GroupRecipe[]>> = {
  plant: plantGroups,
  plantRevised: plantGroups,
  largePlant: plantGroups,
};

/** The groups that a model has until the user changes them. */
export function initialGroups(model: OpenModel, srcPath: string): GroupTree {
  const tree = new GroupTree();
  const sample = sampleAt(srcPath);
  const recipes = sample && RECIPES[sample];
  if (!recipes) {
    addImportedGroups(tree, model);
    // Looks at the root's children to learn whether the import has added anything, so it must run
    // after it.
    if (tree.root.children.length === 0) addUsualGroups(tree, model);
    return tree;
  }
  // Gathered once for all recipes, as it goes through each class of the model.
  const offer = offeredProperties(model);
  const add = (parent: Entry, recipe: GroupRecipe) => {
    const entry = tree.add(parent, recipe.type, recipe.label);
    if (recipe.type === 'generatedUDG') {
      const classes = recipe.classes ?? [ANY_CLASS.label];
      // The order of the wanted labels decides the levels, and the priority is numbered across all
      // matches: two labels that two classes each offer get 0 to 3. A label that nothing matches
      // is dropped silently.
      entry.properties = recipe.by
        .flatMap((wanted) =>
          offer.filter(({ label, displayLabel }) => displayLabel === wanted && classes.includes(label)),
        )
        .map((property, priority) => ({ ...property, priority }));
      return;
    }
    if (recipe.type === 'manualUDG')
      entry.elements = (recipe.classes ?? []).flatMap((label) => idsOfClass(model, label));
    // Reached by folders and manual groups, whose content is added beneath the new entry.
    for (const child of recipe.content ?? []) add(entry, child);
  };
  for (const recipe of recipes) add(tree.root, recipe);
  return tree;
}

/**
 * Several classes can share a label; the elements of all of them are taken.
 */
function idsOfClass({ database }: OpenModel, label: string): string[] {
  return database.column('SELECT id FROM element WHERE classId IN (SELECT id FROM class WHERE label = ?)', [label]);
}
