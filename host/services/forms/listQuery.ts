import type { ListEntry } from '../../../src/forms/definitions';

/** A row of a list. `Value`, `DisplayLabel` and `UserId` make its option; queries can test all of its columns. */
export interface ListRow {
  Value: string | number;
  DisplayLabel?: string;
  UserId?: string;
  [column: string]: string | number | undefined;
}

export type Lists = Record<string, ListRow[]>;

type Test = (row: ListRow) => boolean;

const QUERY = /^(\w+)(?:\[(.*)\])?$/s;
/** A column, an operator, an operand (in single quotes, in double quotes or bare) and what follows the clause. */
const CLAUSE = /\s*(\w+)\s*(<=|>=|!=|<|>|=)\s*(?:'((?:[^']|'')*)'|"([^"]*)"|([\w.:+-]+))\s*([&|]|$)/y;

const OPERATORS: Record<string, (order: number) => boolean> = {
  '=': (order) => order === 0,
  '!=': (order) => order !== 0,
  '<': (order) => order < 0,
  '>': (order) => order > 0,
  '<=': (order) => order <= 0,
  '>=': (order) => order >= 0,
};

/**
 * Answers a query such as `People[Trade='Piping'&Grade>=2|Trade='Any']`, where "&" binds tighter than "|". The query is
 * parsed, never executed, so a quoted text is only ever compared. Throws if it is malformed or names an unknown list.
 */
export function runListQuery(lists: Lists, query: string): ListEntry[] {
  const [, name, conditions] = QUERY.exec(query.trim()) ?? [];
  if (!name || !Object.hasOwn(lists, name)) throw new Error('The query names no known list');
  const alternatives = conditions ? parseConditions(conditions) : [[]];
  return lists[name]
    .filter((row) => alternatives.some((tests) => tests.every((test) => test(row))))
    .map(({ Value, DisplayLabel, UserId }) => ({ Value, DisplayLabel, UserId }));
}

function parseConditions(text: string): Test[][] {
  const alternatives: Test[][] = [[]];
  const clause = new RegExp(CLAUSE);
  for (;;) {
    const match = clause.exec(text);
    if (!match) throw new Error('The query has a malformed condition');
    const [, column, operator, singleQuoted, doubleQuoted, bare, joiner] = match;
    const operand = singleQuoted?.replaceAll("''", "'") ?? doubleQuoted ?? bare;
    alternatives
      .at(-1)
      ?.push((row) => Object.hasOwn(row, column) && OPERATORS[operator](compare(row[column], operand)));
    if (joiner === '') return alternatives;
    if (joiner === '|') alternatives.push([]);
  }
}

/** The form builder writes the number 0 as an empty text, which `Number` reads back as 0. */
function compare(cell: ListRow[string], operand: string): number {
  if (typeof cell === 'number') return cell - Number(operand);
  const text = cell ?? '';
  return text === operand ? 0 : text < operand ? -1 : 1;
}
