import type { SearchResults } from '../../../src/app/search/messages';
import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import { IdKind, idAt } from '../model/ids';
import type { OpenModel } from '../model/OpenModel';
import type { LengthUnit } from '../model/types';
import { instanceKeyOf } from '../presentation/instanceKeyOf';
import { compileSearch } from './compileSearch';
import { type Sql, sql } from './Sql';
import { toStoredSearch } from './typedValues';

const HIT_LIMIT = 5000;

/**
 * Returns a statement for the first elements that match, in the model's order. If there are more than the limit, it finds
 * one too many. Its one value is a JSON list of indices, which crosses from SQLite much faster than a row for each hit.
 */
export function selectHits(
  model: OpenModel,
  groups: QueryGroupRecord[],
  chosenUnit: LengthUnit | null,
  limit = HIT_LIMIT,
): Sql {
  return sql`
    SELECT json_group_array(id - CAST(${idAt(IdKind.element, 0)} AS INTEGER))
    FROM (SELECT id FROM element WHERE ${compileSearch(model, toStoredSearch(model, groups, chosenUnit))} ORDER BY id LIMIT ${limit + 1})`;
}

/** Describes the elements that the statement has found, by index, for the same limit. */
export function describeHits(
  model: OpenModel,
  groups: QueryGroupRecord[],
  found: readonly number[],
  limit = HIT_LIMIT,
): SearchResults {
  const QxInstances = found.slice(0, limit).map((element) => ({
    ...instanceKeyOf(model, element),
    ElementId: model.ids[element],
    QxInstanceLabel: model.labels[element],
  }));
  return { HitFetchLimit: found.length > limit, QxClassGroups: [{ QxInstances }], QueryGroups: groups };
}
