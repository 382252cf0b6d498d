import type { QueryGroupRecord } from '../../../src/app/search/query/QueryGroup';
import type { SqlValue } from '../model/Database';
import type { OpenModel } from '../model/OpenModel';
import type { Id } from '../model/types';
import { compileSearch } from '../search/compileSearch';
import { quoteText } from './qxsql/Catalog';
import { clashTexts } from './strings';

/** What a job stores of the elements that were chosen for one of its sets. */
export interface Criteria {
  categoryIds: Id[];
  modelIds: Id[];
  /** A statement of its own, or the empty text. */
  search: string;
  /** The query groups from which that statement was made, as JSON. */
  searchMetaData: string;
}

/** Selects what the criteria describe. Without any it is the empty text, which selects nothing. */
export function setStatement({ modelIds, categoryIds, search }: Pick<Criteria, 'modelIds' | 'categoryIds' | 'search'>) {
  const groups =
    modelIds.length + categoryIds.length > 0 &&
    `SELECT QxInstanceId, GetQxClassId() FROM pyx.SpatialElement WHERE ModelId IN (${modelIds}) OR CategoryId IN (${categoryIds})`;
  return [groups, search].filter(Boolean).join(' UNION ');
}

/** The statement of an advanced search as it is stored. */
export function searchStatement(model: OpenModel, groups: QueryGroupRecord[]): string {
  const { text, parameters } = compileSearch(model, groups);
  // The job keeps the statement as text, so its values have to become literals.
  let next = 0;
  const test = text.replaceAll('?', () => toLiteral(parameters[next++]));
  return `SELECT id, classId FROM element WHERE ${test}`;
}

function toLiteral(value: SqlValue): string {
  if (typeof value === 'string') return quoteText(value);
  if (!Number.isFinite(value)) throw new Error(clashTexts.searchValueIsOutOfRange);
  return `(${value})`;
}
