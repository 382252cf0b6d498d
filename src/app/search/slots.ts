import type { FindSimilarRequest, SearchHit } from './messages';
import type { SearchRequest } from './SearchRequest';

/** What other features use of the search, through `TessivaneUi.SearchRequestManager`. */
export interface SearchRequests {
  /** True while the active request is one that the editor ran. */
  readonly FromAdvancedSearch: boolean;
  /** Null before the first search. */
  GetSearchRequest(): SearchRequest | null;
  GetSearchResults(): SearchHit[];
  ClearSearchRequest(): void;
  /** Adds a condition for the property's value to the active request, and runs it. */
  FindSimilar(request: FindSimilarRequest): void;
}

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
