import type { OpenModel } from './OpenModel';

/** The categories of elements that stand for empty room. Views hide them at first, because they cover all else. */
export const VOLUMES = ['Space', 'Spatial Zone', 'External Spatial Element'];

/** Returns a function that tells whether an element of the model is in one of some categories, given by name. */
export function categoryTest(
  { categories, elementCategories }: Pick<OpenModel, 'categories' | 'elementCategories'>,
  names: readonly string[],
): (element: number) => boolean {
  const isMatch = categories.map(({ name }) => names.includes(name));
  return (element) => isMatch[elementCategories[element]];
}
