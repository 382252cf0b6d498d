import type { TreeEntry } from '../../src/app/browser/messages';
import type { ElementRuleSet } from '../engine/presentation/RuleSet';
import { presentationTexts } from '../engine/presentation/strings';

/**
 * The trees of the model browser, by the ids that the scripts ask for. Only "Components" lists assemblies: under a class
 * or a category, their check boxes would also switch elements that other rows stand for.
 */
export const ruleSets: Record<string, ElementRuleSet> = {
  Classification: { elements: 'drawn', groupings: [{ by: 'class' }], hasCheckBoxes: true },
  // This is how the scripts spell the id.
  ModelsCatagories: { elements: 'drawn', groupings: [{ by: 'model' }, { by: 'category' }], hasCheckBoxes: true },
  Components: { elements: 'topLevel', groupings: [], showsParts: true, hasCheckBoxes: true },
  WorkPackages: {
    elements: 'drawn',
    groupings: [
      { by: 'property', name: 'Status', labelWithoutValue: presentationTexts.notScheduled },
      { by: 'model' },
      { by: 'class' },
    ],
    hasCheckBoxes: true,
  },
};

/** What the model browser offers. The list replaces the built-in trees, so it repeats them. */
export const browserTrees: TreeEntry[] = [
  { name: presentationTexts.classification, id: 'Classification', queryDriven: true },
  { name: presentationTexts.modelTree, id: 'ModelsCatagories', queryDriven: true },
  { name: presentationTexts.locations, id: 'Components', queryDriven: true },
];
