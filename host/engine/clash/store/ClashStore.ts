import type { Collection, Storage } from '../../../storage/Storage';
import { Database, type SqlValue } from '../../model/Database';
import { BOOLEAN_COLUMNS, columnsOf, EMBEDDINGS, type Fields, type Row, SCHEMA, type Table } from './schema';

/** Scripts send the ids of the store as numbers or as decimal text. */
export type StoreId = number | string;

export type RowChange = {
  [T in Table]:
    | { kind: 'add' | 'update'; table: T; id: number; fields: Fields<T> }
    | { kind: 'delete'; table: T; id: number };
}[Table];

interface StoredRow {
  table: Table;
  id: number;
  fields: Record<string, string | number | boolean | null | undefined>;
}

/**
 * The clash jobs of one model with their rules and results. Each row is a record of the storage, and is written there
 * first; `database` is a copy for statements to read.
 */
export class ClashStore {
  readonly #rows: Collection<StoredRow>;
  readonly #counters: Collection<number>;

  private constructor(
    readonly storage: Storage,
    srcPath: string,
    readonly database: Database,
  ) {
    this.#rows = storage.collection(`clashRows:${srcPath}`);
    this.#counters = storage.collection(`clashCounters:${srcPath}`);
  }

  static async open(storage: Storage, srcPath: string): Promise<ClashStore> {
    const store = new ClashStore(storage, srcPath, await Database.open());
    try {
      store.database.run(SCHEMA);
      store.#copy(await store.#rows.values(), []);
    } catch (error) {
      store.close();
      throw error;
    }
    return store;
  }

  /** Whether nothing has ever been added, not even something that was deleted later. */
  async isUnused(): Promise<boolean> {
    return (await this.#counters.get('used')) === undefined;
  }

  get<T extends Table>(table: T, id: StoreId): Row<T> | undefined {
    return this.#select(table, 'WHERE QxInstanceId = ?', [String(id)])[0];
  }

  /** Throws if there is no such row. */
  require<T extends Table>(table: T, id: StoreId): Row<T> {
    return this.get(table, id) ?? failAsMissing(table);
  }

  /** The rows that have the given values, such as `{ JobId: 3 }`, the oldest first. */
  list<T extends Table>(table: T, values: Fields<T> = {}): Row<T>[] {
    const given = values as StoredRow['fields'];
    const columns = columnsOf(table).filter((column) => column in given);
    const tests = ['1', ...columns.map((column) => `${column} IS ?`)].join(' AND ');
    const parameters = columns.map((column) => toSql(given[column]));
    return this.#select(table, `WHERE ${tests} ORDER BY QxInstanceId`, parameters);
  }

  /** Returns the id of the new row. */
  async add<T extends Table>(table: T, fields: Fields<T>): Promise<number> {
    const id = await this.reserve(1);
    await this.write([{ kind: 'add', table, id, fields } as RowChange]);
    return id;
  }

  /** Changes only the columns that are given and not undefined. */
  async update<T extends Table>(table: T, id: StoreId, fields: Fields<T>): Promise<void> {
    await this.write([{ kind: 'update', table, id: this.require(table, id).QxInstanceId, fields } as RowChange]);
  }

  async delete(table: Table, id: StoreId): Promise<void> {
    await this.write([{ kind: 'delete', table, id: this.require(table, id).QxInstanceId }]);
  }

  /** Returns the first of some consecutive numbers that no tab has been given yet. Rows are numbered by "id". */
  async reserve(count: number, counter = 'id'): Promise<number> {
    let first = 1;
    await this.#counters.update(counter, (next = 1) => {
      first = next;
      return next + count;
    });
    return first;
  }

  /** Makes all the changes, each to another row, or none. A deletion includes the rows that are embedded in the row. */
  async write(changes: RowChange[]): Promise<void> {
    const written: StoredRow[] = [];
    const deleted = changes.flatMap(({ kind, table, id }) => (kind === 'delete' ? this.#withEmbedded(table, id) : []));
    const writes = changes.flatMap((change) => {
      if (change.kind === 'delete') return [];
      const { kind, table, id, fields } = change;
      return this.#rows.change(String(id), (stored) => {
        // Another tab may have changed other columns, or deleted the row.
        if (kind === 'update' && !stored) failAsMissing(table);
        const given = Object.entries(fields).filter(([, value]) => value !== undefined);
        const row = { table, id, fields: { ...stored?.fields, ...Object.fromEntries(given) } };
        written.push(row);
        return row;
      });
    });
    const deletions = deleted.map(({ id }) => this.#rows.change(String(id), () => undefined));
    await this.storage.writeAll([...writes, ...deletions, this.#counters.change('used', () => 1)]);
    if (this.database.isOpen) this.#copy(written, deleted);
  }

  close(): void {
    this.database.close();
  }

  #select<T extends Table>(table: T, clauses: string, parameters: SqlValue[]): Row<T>[] {
    const flags = columnsOf(table).filter((column) => BOOLEAN_COLUMNS.has(column));
    const rows = this.database.all<Record<string, unknown>>(`SELECT * FROM ${table} ${clauses}`, parameters);
    for (const row of rows) for (const flag of flags) row[flag] = row[flag] === 1;
    return rows as Row<T>[];
  }

  #withEmbedded(table: Table, id: number): Omit<StoredRow, 'fields'>[] {
    const embedded = Object.values(EMBEDDINGS)
      .filter(({ source }) => source === table)
      .flatMap(({ target, column }) =>
        this.database
          .column<number>(`SELECT QxInstanceId FROM ${target} WHERE ${column} = ?`, [id])
          .flatMap((child) => this.#withEmbedded(target, child)),
      );
    return [{ table, id }, ...embedded];
  }

  #copy(written: StoredRow[], deleted: Omit<StoredRow, 'fields'>[]): void {
    this.database.run('BEGIN');
    try {
      for (const table of new Set([...written, ...deleted].map((row) => row.table))) {
        const columns = columnsOf(table);
        this.database.runForEach(
          `INSERT OR REPLACE INTO ${table} VALUES (?${', ?'.repeat(columns.length)})`,
          written
            .filter((row) => row.table === table)
            .map(({ id, fields }) => [id, ...columns.map((column) => toSql(fields[column]))]),
        );
        this.database.runForEach(
          `DELETE FROM ${table} WHERE QxInstanceId = ?`,
          deleted.filter((row) => row.table === table).map(({ id }) => [id]),
        );
      }
    } finally {
      this.database.run('COMMIT');
    }
  }
}

function toSql(value: StoredRow['fields'][string]): SqlValue {
  return typeof value === 'boolean' ? Number(value) : (value ?? null);
}

function failAsMissing(table: Table): never {
  throw new Error(`This ${table.toLowerCase()} no longer exists.`);
}
