import type { FindSimilarRequest } from './messages';

/** The part of the colour coding that paints the results of the last find similar. */
interface TemporaryColorCoding {
  TempDataViz: unknown;
  CreateTempDataViz(request: FindSimilarRequest): void;
}

/** The colour coding's installer fills it. Searches work without it. */
export const colorCodingSlot: { DataVizUi?: TemporaryColorCoding } = {};

export function dropTemporaryColorCoding(): void {
  if (colorCodingSlot.DataVizUi) colorCodingSlot.DataVizUi.TempDataViz = null;
}
