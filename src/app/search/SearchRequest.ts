import { QueryGroup, type QueryGroupRecord } from './query/QueryGroup';

/** The conditions of one search. It shares nothing with the list from which it is made. */
export class SearchRequest {
  queryGroups: QueryGroup[];

  constructor(groups?: readonly QueryGroupRecord[] | null) {
    this.queryGroups = (groups ?? []).map((group) => new QueryGroup(group));
  }
}
