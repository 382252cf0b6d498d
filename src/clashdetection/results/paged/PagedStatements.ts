import type { Binding, InstanceId } from '../../core/messages';

/** The clauses of a statement. Each text includes its keyword. */
export interface QueryInfo {
  select: string;
  /** Names the listed class with its schema, as in "FROM clash.Result". */
  from: string;
  join?: string | null;
  /** Has no effect while a report filter is set. */
  where?: string | null;
  orderBy?: string | null;
  /** For the parameters of `where`. */
  bindings?: Binding[] | null;

  /** Set by the list itself. */
  whereFilter?: string | null;
  /** Set by the list itself. */
  filterBindings?: Binding[] | null;
  /** Set by the list itself. */
  reportIdFilter?: readonly (InstanceId | null)[] | null;
  /** Set by the list itself. */
  reportIdBindings?: Binding[] | null;
}

export interface PagedStatements {
  /** Yields the ids of all matching rows in display order. */
  idQuery: string;
  /** Yields the rows whose ids are bound to :p0, :p1 and so on, in the same order. */
  itemQuery: string;
}

export function buildStatements(query: QueryInfo, pageSize: number): PagedStatements {
  if (!query.from) throw new Error('queryInfo.from needs to be specified!');
  const className = query.from.slice(query.from.indexOf('.') + 1).split(',')[0];
  const idColumn = `${className}.QxInstanceId`;
  const placeholders = Array.from({ length: pageSize }, (_, i) => `:p${i}`);
  const base = query.reportIdBindings ? restrictToReports(query.reportIdBindings) : query.where;
  // Rows are matched to ids by position, so rows with equal sort keys must come in the same order in both statements.
  const order = query.orderBy ? `${query.orderBy}, ${idColumn}` : `ORDER BY ${idColumn}`;
  const statement = (select: string, ...terms: (string | null | undefined)[]) =>
    [select, query.from, query.join ?? '', addTerms(base ?? '', terms), order].join(' ');
  return {
    idQuery: statement(`SELECT ${idColumn}`, query.whereFilter),
    itemQuery: statement(query.select, `${idColumn} IN (${placeholders.join(',')})`, query.whereFilter),
  };
}

/** Returns the bindings that both statements share. */
export function bindingsOf({ bindings, filterBindings, reportIdBindings }: QueryInfo): Binding[] {
  return [...(bindings ?? []), ...(filterBindings ?? []), ...(reportIdBindings ?? [])];
}

/** Returns a condition that compares the columns with the parameter :filter, or an empty text if there are none. */
export function filterCondition(columnNames: readonly string[], exactMatch: boolean): string {
  const terms = columnNames.map((name) => `${name} ${exactMatch ? '=' : 'LIKE'} :filter`);
  return terms.length > 0 ? `(${terms.join(' OR ')})` : '';
}

function restrictToReports(bindings: readonly Binding[]): string {
  if (bindings.length === 0) return 'WHERE (0 = 1) ';
  return `WHERE (${bindings.map(({ name }) => `Report.QxInstanceId = :${name} `).join('OR ')}) `;
}

function addTerms(where: string, terms: readonly (string | null | undefined)[]): string {
  let clause = where;
  for (const term of terms) if (term) clause = clause ? `${clause} AND ${term}` : `WHERE ${term}`;
  return clause;
}
