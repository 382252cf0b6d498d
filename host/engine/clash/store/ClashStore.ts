import type { Change } from '../../../storage/RecordStore';
import type { Collection, Storage } from '../../../storage/Storage';
import { Database, type SqlValue } from '../../model/Database';
import type { ClashHost } from '../ClashHost';
import { clashTexts } from '../strings';
import {
  BOOLEAN_COLUMNS,
  columnsOf,
  EMBEDDINGS,
  type Fields,
  LISTED_ROWS,
  type Row,
  SCHEMA,
  TABLE_NAMES,
  type Table,
} from './schema';

/** Scripts send the ids of the store as numbers or as decimal text. */
type StoreId = number | string;

export type RowChange = {
  [T in Table]:
    | { kind: 'add' | 'update'; table: T; id: number; fields: Fields<T> }
    | { kind: 'delete'; table: T; id: number };
}[Table];

/** Another tab has written since the copy was read. The work can be done again from what is stored now. */
export class OutdatedError extends Error {
  constructor() {
    super(clashTexts.anotherTabIsWriting);
  }
}

type StoreHost = Pick<ClashHost, 'attachments' | 'clock' | 'storage'>;

interface RowKey {
  table: Table;
  id: number;
}

interface StoredRow extends RowKey {
  fields: Record<string, string | number | boolean | null | undefined>;
}

/** How many rows are read or written before the page gets a turn. */
const BATCH_SIZE = 500;
/** The counter of the writes of all tabs. */
const REVISION = 'revision';
/** The counter of the numbers by which people know clashes. */
export const ID_NUMBER = 'IdNumber';
/** Takes a JSON list as its parameter. */
const LISTED_IDS = '(SELECT value FROM json_each(?))';

/** Returns a stored row as it reads in the open model. */
export type Localize = (table: Table, fields: Fields<Table>) => Fields<Table>;

/**
 * The clash jobs of one model with their rules and results. Each row is a record of the storage, and is written there
 * first; `database` is a copy for statements to read. Only one operation may be under way at a time.
 */
export class ClashStore {
  readonly #host: StoreHost;
  readonly #rows: Collection<StoredRow>;
  readonly #counters: Collection<number>;
  /** The revision that the copy shows, or null while the copy is incomplete. */
  #revision: number | null = null;
  #counted: { revision: number | null; count: number } = { revision: null, count: 0 };
  /** Count this tab's changes of what the jobs list shows, which are jobs and their reports, and of results. */
  jobChangeCount = 0;
  resultChangeCount = 0;

  private constructor(
    host: StoreHost,
    /** The path of the model for which the store was begun. */
    readonly home: string,
    readonly database: Database,
    private readonly localize: Localize,
  ) {
    this.#host = host;
    this.#rows = rowsAt(host.storage, home);
    this.#counters = host.storage.collection(`clashCounters:${home}`);
  }

  static async open(host: StoreHost, home: string, localize: Localize = (_, fields) => fields): Promise<ClashStore> {
    const store = new ClashStore(host, home, await Database.open(), localize);
    try {
      store.database.run(SCHEMA);
      await store.refresh();
    } catch (error) {
      store.close();
      throw error;
    }
    return store;
  }

  static async hasRows(storage: Storage, home: string): Promise<boolean> {
    return (await rowsAt(storage, home).entries()).length > 0;
  }

  /** Counts only after a change, because that takes a while if there are many. */
  get resultCount(): number {
    if (this.#counted.revision !== this.#revision) {
      const [count] = this.database.column<number>(`SELECT count(*) FROM Result WHERE ${LISTED_ROWS.Result}`);
      this.#counted = { revision: this.#revision, count };
    }
    return this.#counted.count;
  }

  /** Whether nothing has ever been added, not even something that was deleted later. */
  async isUnused(): Promise<boolean> {
    // Older versions of the app counted no revisions, and left this mark instead.
    return this.#revision === 0 && (await this.#counters.get('used')) === undefined;
  }

  /** Reads the rows anew if another tab has changed any. */
  async refresh(): Promise<void> {
    const revision = (await this.#counters.get(REVISION)) ?? 0;
    this.#requireOpen();
    if (revision === this.#revision) return;
    this.#revision = null;
    for (const table of TABLE_NAMES) this.database.run(`DELETE FROM ${table}`);
    await this.inBatches(await this.#rows.values(), (rows) => this.#copy(rows, []));
    this.#revision = revision;
  }

  /** Works through a long list, and gives the page a turn between batches. Rejects if the store is closed meanwhile. */
  async inBatches<T>(items: readonly T[], work: (batch: T[], start: number) => void | Promise<void>): Promise<void> {
    for (let start = 0; start < items.length; start += BATCH_SIZE) {
      if (start > 0) await this.#host.clock.nextTurn();
      this.#requireOpen();
      await work(items.slice(start, start + BATCH_SIZE), start);
    }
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
    return this.#select(table, ...filterBy(table, values));
  }

  /** Like `list`, for rows that may be too many to read at once. */
  async forEach<T extends Table>(table: T, values: Fields<T>, visit: (row: Row<T>) => void): Promise<void> {
    const [clauses, parameters] = filterBy(table, values);
    const ids = this.database.column<number>(`SELECT QxInstanceId FROM ${table} ${clauses}`, parameters);
    await this.inBatches(ids, (batch) => {
      for (const row of this.#select(table, `WHERE QxInstanceId IN ${LISTED_IDS}`, [JSON.stringify(batch)])) visit(row);
    });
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

  /** Deletes the embedded rows first, in batches, so that a failure leaves no row without its owner. */
  async delete(table: Table, ...ids: StoreId[]): Promise<void> {
    const owners = ids.map((id) => this.require(table, id).QxInstanceId);
    await this.inBatches(this.#withEmbedded(table, owners), (rows) => this.#commit([], rows));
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
    this.#requireOpen();
    const deletions = changes.filter(({ kind }) => kind === 'delete');
    const idsIn = (table: Table) => deletions.filter((change) => change.table === table).map(({ id }) => id);
    await this.#commit(
      changes.filter((change) => change.kind !== 'delete'),
      TABLE_NAMES.flatMap((table) => this.#withEmbedded(table, idsIn(table))),
    );
  }

  /** Moves all rows of another store here. They get new ids, but clashes keep the numbers by which people know them. */
  async takeFrom(other: ClashStore): Promise<void> {
    const rows = await other.#rows.values();
    const shift = (await this.reserve(rows.reduce((highest, { id }) => Math.max(highest, id), 0))) - 1;
    const moved = rows.map(({ table, id, fields }): StoredRow => {
      const column = Object.values(EMBEDDINGS).find(({ target }) => target === table)?.column;
      const owner = column && Number(fields[column]);
      return { table, id: id + shift, fields: owner ? { ...fields, [column]: owner + shift } : fields };
    });
    const nextNumber = (await other.#counters.get(ID_NUMBER)) ?? 1;
    await this.#host.storage.writeAll([
      this.#nextRevision(),
      other.#nextRevision(),
      this.#counters.change(ID_NUMBER, (next = 1) => Math.max(next, nextNumber)),
      ...moved.map((row) => this.#rows.replacement(String(row.id), row)),
      ...rows.map(({ id }) => other.#rows.replacement(String(id), undefined)),
    ]);
    this.#revision!++;
    this.#copy(moved, []);
  }

  close(): void {
    this.database.close();
  }

  /** The changes were worked out from the copy, so they hold only while the copy is current. */
  #nextRevision(): Change {
    return this.#counters.change(REVISION, (revision = 0) => {
      if (revision !== this.#revision) throw new OutdatedError();
      return revision + 1;
    });
  }

  async #commit(changes: Exclude<RowChange, { kind: 'delete' }>[], deleted: RowKey[]): Promise<void> {
    const { storage, attachments } = this.#host;
    const written: StoredRow[] = [];
    const writes = changes.map(({ kind, table, id, fields }) =>
      this.#rows.change(String(id), (stored) => {
        if (kind === 'update' && !stored) failAsMissing(table);
        const given = Object.entries(fields).filter(([, value]) => value !== undefined);
        const row = { table, id, fields: { ...stored?.fields, ...Object.fromEntries(given) } };
        written.push(row);
        return row;
      }),
    );
    const deletions = deleted.map(({ id }) => this.#rows.change(String(id), () => undefined));
    const pictures = deleted
      .filter(({ table }) => table === 'Attachment')
      .map(({ id }) => attachments.deletionOf(this.require('Attachment', id).FileName ?? ''));
    await storage.writeAll([this.#nextRevision(), ...writes, ...deletions, ...pictures]);
    const changed = new Set([...changes, ...deleted].map(({ table }) => table));
    if (changed.has('Job') || changed.has('Report')) this.jobChangeCount++;
    if (changed.has('Result')) this.resultChangeCount++;
    if (!this.database.isOpen) return;
    this.#copy(written, deleted);
    this.#revision!++;
  }

  #requireOpen(): void {
    if (!this.database.isOpen) throw new Error(clashTexts.modelWasClosed);
  }

  #select<T extends Table>(table: T, clauses: string, parameters: SqlValue[]): Row<T>[] {
    const flags = columnsOf(table).filter((column) => BOOLEAN_COLUMNS.has(column));
    const rows = this.database.all<Record<string, unknown>>(`SELECT * FROM ${table} ${clauses}`, parameters);
    for (const row of rows) for (const flag of flags) row[flag] = row[flag] === 1;
    return rows as Row<T>[];
  }

  /** Each row comes after those that are embedded in it. */
  #withEmbedded(table: Table, ids: number[]): RowKey[] {
    if (ids.length === 0) return [];
    const embedded = Object.values(EMBEDDINGS)
      .filter(({ source }) => source === table)
      .flatMap(({ target, column }) => {
        const sql = `SELECT QxInstanceId FROM ${target} WHERE ${column} IN ${LISTED_IDS}`;
        return this.#withEmbedded(target, this.database.column<number>(sql, [JSON.stringify(ids)]));
      });
    return [...embedded, ...ids.map((id) => ({ table, id }))];
  }

  #copy(written: StoredRow[], deleted: RowKey[]): void {
    this.database.run('BEGIN');
    try {
      for (const table of new Set([...written, ...deleted].map((row) => row.table))) {
        const columns = columnsOf(table);
        this.database.runForEach(
          `INSERT OR REPLACE INTO ${table} VALUES (?${', ?'.repeat(columns.length)})`,
          written
            .filter((row) => row.table === table)
            .map(({ id, fields }) => {
              const local: StoredRow['fields'] = this.localize(table, fields);
              return [id, ...columns.map((column) => toSql(local[column]))];
            }),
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

function rowsAt(storage: Storage, home: string): Collection<StoredRow> {
  return storage.collection(`clashRows:${home}`);
}

function filterBy(table: Table, values: StoredRow['fields']): [clauses: string, parameters: SqlValue[]] {
  const columns = columnsOf(table).filter((column) => column in values);
  const tests = ['1', ...columns.map((column) => `${column} IS ?`)].join(' AND ');
  return [`WHERE ${tests} ORDER BY QxInstanceId`, columns.map((column) => toSql(values[column]))];
}

function toSql(value: StoredRow['fields'][string]): SqlValue {
  return typeof value === 'boolean' ? Number(value) : (value ?? null);
}

function failAsMissing(table: Table): never {
  const texts: Record<string, string> = clashTexts;
  throw new Error(texts[`no${table}`] ?? clashTexts.noRecord);
}
