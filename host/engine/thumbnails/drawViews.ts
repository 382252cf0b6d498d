import type { OpenModel } from '../model/OpenModel';
import { renderThumbnail } from './renderThumbnail';

/** Returns a picture of each saved view of a model, as a PNG file. */
export async function drawViews(model: OpenModel): Promise<Uint8Array[]> {
  const { geometry, savedViews, categories, models, elementCategories, elementModels } = model;
  const pictures: Uint8Array[] = [];
  for (const { camera, hiddenCategories, hiddenModels } of savedViews) {
    const isShown = (element: number) =>
      !hiddenCategories.includes(categories[elementCategories[element]].id) &&
      !hiddenModels.includes(models[elementModels[element]].id);
    pictures.push(await renderThumbnail(geometry, camera, { isShown }));
  }
  return pictures;
}
