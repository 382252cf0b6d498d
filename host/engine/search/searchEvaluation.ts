import type { Evaluation } from '../evaluation/Evaluation';
import type { OpenModel } from '../model/OpenModel';
import type { Sql } from './Sql';
import { searchTexts } from './strings';

/** Runs the statement of a search, which the page has compiled, and returns the indices of the elements. */
export const searchEvaluation: Evaluation<Sql, number[]> = {
  name: 'search',
  tooLong: searchTexts.searchTookTooLong,
  // A slow search is no mistake of the user's, but that of a large model on a slow device.
  longestStepSeconds: 15,
  load: async () => findHits,
};

export function findHits({ database }: OpenModel, { text, parameters }: Sql): number[] {
  return JSON.parse(database.column<string>(text, parameters)[0]);
}
