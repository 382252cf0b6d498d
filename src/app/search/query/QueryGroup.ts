import { createOperator, type Operator } from './operators';
import { Query, type QueryRecord } from './Query';
import { copyRecord } from './records';

/** A group as it is stored and sent. */
export interface QueryGroupRecord {
  queries: QueryRecord[];
  Condition: Operator;
  m_displayLabel: string;
}

/** Conditions that belong together, as if in parentheses. Its fields, in this order, are its stored form. */
export class QueryGroup implements QueryGroupRecord {
  queries: Query[] = [];
  Condition = createOperator('Or');
  m_displayLabel = '';

  /** The copy shares nothing with the record. */
  constructor(record?: QueryGroupRecord | null) {
    if (!record) return;
    const { queries, Condition } = copyRecord(record);
    this.queries = queries.map((query) => new Query(query));
    this.Condition = Condition;
  }

  /** Returns the group's own list, which callers may change. */
  GetQueries(): Query[] {
    return this.queries;
  }

  AddQuery(query: Query): void {
    this.queries.push(query);
  }

  AddQueries(queries: readonly Query[]): void {
    this.queries.push(...queries);
  }

  public InsertQuery(index: number, query: Query): void {
    this.queries.splice(index, 0, query);
  }

  RemoveQuery(index: number): void {
    this.queries.splice(index, 1);
  }

  /** One line for each condition. */
  GetDisplayLabel(): string {
    if (this.queries.length === 0) return '';
    this.m_displayLabel = toLines(this.queries, (query) => query.GetDisplayLabel());
    return this.m_displayLabel;
  }
}

export function groupOf(...queries: Query[]): QueryGroup {
  const group = new QueryGroup();
  group.AddQueries(queries);
  return group;
}

export function queriesOf(groups: readonly QueryGroup[]): Query[] {
  return groups.flatMap((group) => group.queries);
}

/** Describes a whole search, one condition to a line. A group joins the others as its first condition says. */
export function describeGroups(groups: readonly QueryGroup[]): string {
  const filled = groups.filter((group) => group.queries.length > 0);
  return filled
    .map((group, index) => {
      const label = toLines(group.queries, describeQuery);
      const needsParentheses = filled.length > 1 && group.queries.length > 1;
      return (index > 0 ? joinOnNewLine(group.queries[0]) : '') + (needsParentheses ? `(${label})` : label);
    })
    .join('');
}

/** A condition without a property asks for all elements of its class. */
function describeQuery(query: Query): string {
  return query.QxProperty.DisplayLabel ? query.GetDisplayLabel() : query.QxClass.DisplayLabel;
}

function toLines(queries: Query[], labelOf: (query: Query) => string): string {
  return queries.map((query, index) => (index > 0 ? joinOnNewLine(query) : '') + labelOf(query)).join('');
}

function joinOnNewLine(query: Query): string {
  return ` \n${query.Condition.DisplayLabel} `;
}
