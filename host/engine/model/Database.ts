import type { Database as SqlJsDatabase, SqlJsStatic, Statement } from 'sql.js';

export type SqlValue = string | number | Uint8Array | null;
type SqlParameters = SqlValue[] | Record<string, SqlValue>;

/** The part of a statement that the package's type declarations leave out. */
interface ExactStatement extends Statement {
  get(parameters?: null, options?: { useBigInt: boolean }): SqlValue[];
}

let sqlJs: Promise<SqlJsStatic> | undefined;

/**
 * An SQLite database in memory. Values reach statements only as bound parameters. Whole numbers too large for a script
 * number are returned as text; all ids of models, categories and elements are that large.
 */
export class Database {
  #sqlite: SqlJsDatabase;
  #isOpen = true;

  private constructor(sqlite: SqlJsDatabase) {
    this.#sqlite = sqlite;
  }

  /** Opens a copy of a database file, or an empty database. SQLite itself is loaded on first use. */
  static async open(file?: Uint8Array): Promise<Database> {
    return new Database(new (await Database.#load()).Database(file));
  }

  /** Loads SQLite ahead. A thread that cannot fetch its binary file is given it. */
  static async prepare(binary?: ArrayBuffer): Promise<void> {
    await Database.#load(binary);
  }

  static #load(binary?: ArrayBuffer): Promise<SqlJsStatic> {
    sqlJs ??= loadSqlJs(binary).catch((error) => {
      sqlJs = undefined;
      throw error;
    });
    return sqlJs;
  }

  /** The rows of a query, each as a record by column name. */
  all<Row>(sql: string, parameters: SqlParameters = []): Row[] {
    return this.#prepared(sql, (statement) => {
      const names = statement.getColumnNames();
      const toRecord = (row: SqlValue[]) => Object.fromEntries(names.map((name, i) => [name, row[i]]));
      return readRows(statement, parameters).map(toRecord) as Row[];
    });
  }

  /** The rows of a query, each as an array. */
  rows(sql: string, parameters: SqlParameters = []): SqlValue[][] {
    return this.#prepared(sql, (statement) => readRows(statement, parameters));
  }

  /** The first column of a query. */
  column<Value extends SqlValue>(sql: string, parameters: SqlParameters = []): Value[] {
    return this.rows(sql, parameters).map((row) => row[0] as Value);
  }

  /** For a query from outside: it cannot write, and at most `limit` rows are read. With 0 it is only prepared. */
  read(sql: string, parameters: SqlParameters, limit = Infinity): { names: string[]; rows: SqlValue[][] } {
    this.run('PRAGMA query_only = ON');
    try {
      return this.#prepared(sql, (statement) => ({
        names: statement.getColumnNames(),
        rows: readRows(statement, parameters, limit),
      }));
    } finally {
      this.run('PRAGMA query_only = OFF');
    }
  }

  /** Makes a function available to statements, with as many arguments as it declares. */
  define(name: string, compute: (...values: SqlValue[]) => SqlValue): void {
    this.#sqlite.create_function(name, compute);
  }

  /** Runs one statement with parameters, or several without. */
  run(sql: string, parameters?: SqlParameters): void {
    this.#sqlite.run(sql, parameters);
  }

  /** Runs one statement once for each row of parameters. */
  runForEach(sql: string, rows: Iterable<SqlValue[]>): void {
    this.#prepared(sql, (statement) => {
      for (const row of rows) statement.run(row);
    });
  }

  export(): Uint8Array {
    return this.#sqlite.export();
  }

  get isOpen(): boolean {
    return this.#isOpen;
  }

  close(): void {
    this.#isOpen = false;
    this.#sqlite.close();
  }

  #prepared<T>(sql: string, use: (statement: Statement) => T): T {
    const statement = this.#sqlite.prepare(sql);
    try {
      return use(statement);
    } finally {
      statement.free();
    }
  }
}

function readRows(statement: Statement, parameters: SqlParameters, limit = Infinity): SqlValue[][] {
  const rows: SqlValue[][] = [];
  statement.bind(parameters);
  while (rows.length < limit && statement.step())
    rows.push((statement as ExactStatement).get(null, { useBigInt: true }).map(withoutBigInt));
  return rows;
}

function withoutBigInt(value: SqlValue | bigint): SqlValue {
  if (typeof value !== 'bigint') return value;
  return Number.isSafeInteger(Number(value)) ? Number(value) : String(value);
}

async function loadSqlJs(wasmBinary?: ArrayBuffer): Promise<SqlJsStatic> {
  const { default: initialize } = await import('sql.js');
  if (wasmBinary) return initialize({ wasmBinary });
  if (import.meta.env.SSR) return initialize();
  const { default: url } = await import('sql.js/dist/sql-wasm-browser.wasm?url&no-inline');
  return initialize({ locateFile: () => url });
}
