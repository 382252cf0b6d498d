/** A class of the dialect, as SQLite reads it. */
export interface ClassSource {
  /** A statement with the columns `QxInstanceId` and `QxClassId`, and one for each property. */
  select: string;
  /** Classes of one kind can stand at the same end of a relationship. */
  kind: string;
}

/** What `JOIN … USING` needs to know of a relationship. */
export interface Relationship {
  sourceKind: string;
  targetKind: string;
  /** Returns the join's condition for the aliases of the two ends. */
  condition(source: string, target: string): string;
}

/** The classes of one database. Names are passed in lower case. */
export interface Catalog {
  /**
   * The empty schema stands for the database's own tables. `words` holds all names in the statement, so that properties
   * which it does not use can be left out.
   */
  findClass(schema: string, name: string, words: ReadonlySet<string>): ClassSource | undefined;
  findRelationship(schema: string, name: string): Relationship | undefined;
  /** Properties whose members are columns named `Struct_Member`. */
  structs?: ReadonlySet<string>;
  /** The columns that take the place of others behind ORDER BY, by the names of the others in lower case. */
  orderColumns?: ReadonlyMap<string, string>;
}

export function quoteName(name: string): string {
  return `"${name.replaceAll('"', '""')}"`;
}

/** For statements that are stored as text. Wherever possible, bind the value instead. */
export function quoteText(text: string): string {
  // SQLite would take a NUL character for the end of the statement.
  const pieces = text.split('\0').map((piece) => `'${piece.replaceAll("'", "''")}'`);
  return pieces.length > 1 ? `(${pieces.join(' || char(0) || ')})` : pieces[0];
}
