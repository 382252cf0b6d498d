import type { OpenModel } from './OpenModel';

/** The categories of elements that stand for empty room. Views hide them at first, because they cover all else. */
export const VOLUMES = ['Space', 'Spatial Zone', 'External Spatial Element'];

/** Returns a function that tells whether an element of the model stands for empty room. */
export function volumeTest({
  categories,
  elementCategories,
}: Pick<OpenModel, 'categories' | 'elementCategories'>): (element: number) => boolean {
  const isVolume = categories.map(({ name }) => VOLUMES.includes(name));
  return (element) => isVolume[elementCategories[element]];
}
