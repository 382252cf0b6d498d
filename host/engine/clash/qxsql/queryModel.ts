import type { SqlValue } from '../../model/Database';
import type { OpenModel } from '../../model/OpenModel';
import { ModelCatalog } from './ModelCatalog';
import { type Query, runQxSql } from './runQxSql';

const catalogs = new WeakMap<OpenModel, ModelCatalog>();

/** Runs a statement of the scripts' dialect on a model's own database. Ids are returned as text. */
export function queryModel(model: OpenModel, query: Query): SqlValue[][] {
  if (!catalogs.has(model)) catalogs.set(model, new ModelCatalog(model));
  return runQxSql(model.database, catalogs.get(model)!, query).rows;
}

/** The indices of the elements whose ids a statement selects in its first column. The empty text selects none. */
export function selectElements(model: OpenModel, qxSql: string | null | undefined): number[] {
  if (!qxSql?.trim()) return [];
  const elements = queryModel(model, { qxSql }).map(([id]) => model.indexOf(String(id)));
  return [...new Set(elements)].filter((element) => element >= 0);
}
