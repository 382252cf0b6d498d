import type { SqlValue } from '../model/Database';

/** A piece of a statement with the values of its parameters. */
export interface Sql {
  readonly text: string;
  readonly parameters: SqlValue[];
}

/** A tag for template literals. Texts and numbers become bound parameters, so they cannot change the statement. */
export function sql(literals: TemplateStringsArray, ...inserts: (Sql | string | number)[]): Sql {
  const bound = inserts.map((insert) => (typeof insert === 'object' ? insert : { text: '?', parameters: [insert] }));
  return joinSql(literals.flatMap((text, index) => [{ text, parameters: [] }, ...bound.slice(index, index + 1)]));
}

export function joinSql(pieces: Sql[], separator = ''): Sql {
  return {
    text: pieces.map(({ text }) => text).join(separator),
    parameters: pieces.flatMap(({ parameters }) => parameters),
  };
}

export const NEVER: Sql = { text: '0', parameters: [] };
