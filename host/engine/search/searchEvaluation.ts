import type { SearchResults } from '../../../src/app/search/messages';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { Evaluation } from '../evaluation/Evaluation';
import type { LengthUnit } from '../model/types';
import { runSearch } from './runSearch';

interface SearchRequest {
  groups: QueryGroupRecord[];
  /** The unit in which the user reads lengths, if it is not each property's own. */
  chosenUnit: LengthUnit | null;
}

export const searchEvaluation: Evaluation<SearchRequest, SearchResults> = {
  name: 'search',
  tooLong: 'The search was stopped because it took too long.',
  // A slow search is no mistake of the user's, but that of a large model on a slow device.
  longestStepSeconds: 15,
  load:
    async () =>
    (model, { groups, chosenUnit }) =>
      runSearch(model, groups, chosenUnit),
};
