import { type ModelArrays, toGeometry } from '../model/modelFile';
import type { ViewCamera } from '../model/types';
import { renderThumbnail } from './renderThumbnail';

/** The views of a model that are to be drawn, as data for a worker. */
export interface DrawingJob {
  arrays: ModelArrays;
  views: {
    camera: ViewCamera;
    /** As indices, like those of the next line. */
    hiddenCategories: number[];
    hiddenModels: number[];
  }[];
}

/** Returns a PNG file for each view. */
export async function drawViews({ arrays, views }: DrawingJob): Promise<Uint8Array[]> {
  const geometry = toGeometry(arrays);
  const pictures: Uint8Array[] = [];
  for (const { camera, hiddenCategories, hiddenModels } of views) {
    const [categories, models] = [new Set(hiddenCategories), new Set(hiddenModels)];
    const isShown = (element: number) =>
      !categories.has(arrays.elementCategories[element]) && !models.has(arrays.elementModels[element]);
    pictures.push(await renderThumbnail(geometry, camera, { isShown }));
  }
  return pictures;
}
